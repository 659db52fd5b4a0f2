namespace Vantor.Game;

/// <summary>Keeps a panel above the entity of its window and inside the screen. Without an entity it stands where it was designed.</summary>
[UpdateOrder(GameCamera.ExecutionOrder + 1)]
public class PinnedToEntity : SceneComponent
{
    const float Edge = 16, Gap = 8, MostOverlap = 24;

    [Stored, Description("the child that must stay inside the screen")]
    RectTransform panel;

    [Stored, Description("stands to the right of that child; while it is seen, it must stay inside, too")]
    RectTransform side;

    [Stored, Description("the tail of the panel, which points at the entity")]
    RectTransform tip;

    [Stored, Description("the least distance from the upper and from the lower edge of the screen")]
    float top = 16, bottom = 16;

    [Stored, Description("it hangs below an animal's yard, and below a thing at the upper edge, rather than push the map down")]
    bool mayHang;

    EntityWindowBase window;
    EntityBase shown;
    Vector3 designedPosition;
    bool isNew, hangsBelow;

    /// <summary>Where the faces of the neighbours end, and how far it gives way below them. What comes or goes there moves no panel that is open.</summary>
    float left, lowered;

    /// <summary>A narrower page stays where the wide one stood, so that the button for the next page does not leave the finger.</summary>
    float widest;

    protected override void WhenCreated() => (window, designedPosition) = (SceneObject.GetAbove<EntityWindowBase>(), Transform.LocalPosition);

    protected override void WhenEnabled()
    {
        (isNew, widest) = (true, 0);
        // A window that opens late in a frame is drawn before it has been given its place.
        Transform.LocalScale = Vector3.Zero;
    }

    protected override void AfterFrame()
    {
        // After a sweep the panel goes on to the next field.
        isNew |= window.currentEntity != shown;
        shown = window.currentEntity;
        // A window that has just opened has not been laid out yet.
        if (isNew)
        {
            Layout.RebuildNow();
            Transform.LocalScale = Vector3.One;
        }
        if (shown != null)
            Follow(shown.Anchor);
        else
            Transform.LocalPosition = designedPosition;
        tip.SceneObject.SetActive(shown != null && !hangsBelow);
        isNew = false;
    }

    void Follow(EntityBase entity)
    {
        var place = (RectTransform)Transform;
        var (screen, shape) = (((RectTransform)place.Parent).Rect, panel.Rect);

        // Where it may stand.
        widest = Math.Max(widest, shape.Width);
        var area = new Rect(panel.AnchoredPosition + new Vector2(shape.Center.X - widest / 2, shape.YMin), new(widest, shape.Height));
        var sideWidth = side != null && side.SceneObject.ActiveInTree ? side.Rect.Width : 0;
        var (lowest, highest) = (screen.Min + new Vector2(Edge, bottom) - area.Min, screen.Max - new Vector2(Edge + sideWidth, top) - area.Max);

        // Where it wants to stand.
        var (above, below) = (ToPlace(new(0, entity.Size.Y, 0)), ToPlace(entity.Size.SetY(0) / -2) - new Vector2(0, area.YMax + Gap));
        if (isNew)
            hangsBelow = mayHang && (entity != shown || (above.Y - highest.Y > MostOverlap && below.Y >= lowest.Y));
        var wanted = hangsBelow ? below : above;
        var position = Vector2.Max(Vector2.Min(wanted, highest), lowest);

        if (isNew)
        {
            (left, lowered) = (EndOfLeft(0), 0);
            if (position.X + area.XMin < left && EndOfLeft(MostOverlap) is var end && end < left)
                (left, lowered) = (end, MostOverlap);
            // What stands above is pushed down onto its entity, where it may cover the roof, and what hangs below is pushed up.
            var roof = entity.IsServedInParts ? MostOverlap : Math.Max(MostOverlap, (above.Y - ToPlace(Vector3.Zero).Y) / 2);
            var pushed = wanted.Y - position.Y + lowered;
            MakeRoom(entity, (hangsBelow ? Math.Min(pushed, 0) : Math.Max(pushed - roof, 0)) / screen.Height, bottom / screen.Height);
        }
        position = new(Math.Max(position.X, left - area.XMin), Math.Max(position.Y - lowered, lowest.Y));
        place.LocalPosition = new(position, 0);
        var reach = Math.Max(shape.Width / 2 - tip.Rect.Width * 1.5f, 0);
        tip.AnchoredPosition = tip.AnchoredPosition with { X = Math.Clamp(wanted.X - position.X, -reach, reach) };

        float EndOfLeft(float down)
        {
            place.LocalPosition = new(position.X, position.Y - down, 0);
            return GUIManager.PositionConvert(new(CoversMap.FindEndOfLeft(panel, MostOverlap), 0, 0), CoordSpace.ScreenSpace, place).X;
        }

        Vector2 ToPlace(Vector3 part) => GUIManager.PositionConvert(entity.Position + part, CoordSpace.WorldSpace, place);
    }

    /// <summary>The map glides only as far as it must: when the panel covers its entity, or when the entity is partly out of view.</summary>
    /// <param name="pushed">How far the panel was pushed onto its entity, as a share of the screen's height; negative for one that hangs below.</param>
    /// <param name="taken">How much other panels take at the bottom, as such a share.</param>
    static void MakeRoom(EntityBase entity, float pushed, float taken)
    {
        var camera = GameCamera.Instance;
        // The view may already be on its way for the tray, which needs less room.
        if (camera.IsShowing && pushed >= 0)
            return;
        // Faces at the left may hide a part that the player must reach.
        var faces = entity.IsServedInParts ? CoversMap.FindMargins().X : 0;
        var isCut = camera.GetVisibleObjectCameraPosition(entity.Position, entity.Size, out var whole, new(faces, taken, 0, 0)) && !entity.IsServedInStrokes;
        var middle = isCut ? GameCamera.Camera.WorldToViewport(whole) : new(0.5f);
        if (isCut || pushed != 0)
            camera.Show(GameCamera.PointViewport2World(new(middle.X, pushed != 0 ? 0.5f + pushed : middle.Y)));
    }
}
