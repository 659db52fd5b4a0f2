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
    bool isFirstFrame, hangsBelow;

    /// <summary>The faces of the neighbours and their buttons end here. What comes or goes there moves no panel that is open.</summary>
    float left;

    /// <summary>How much lower it stands, so that the player's name does not push it far aside.</summary>
    float lowered;

    /// <summary>A narrower page stays where the wide one stood, so that the button for the next page does not leave the finger.</summary>
    float widest;

    protected override void WhenCreated() => (window, designedPosition) = (SceneObject.GetAbove<EntityWindowBase>(), Transform.LocalPosition);

    protected override void WhenEnabled()
    {
        (isFirstFrame, widest) = (true, 0);
        // A window that opens late in a frame is drawn before it has been given its place.
        Transform.LocalScale = Vector3.Zero;
    }

    protected override void AfterFrame()
    {
        // After a sweep the panel goes on to the next field.
        isFirstFrame |= window.currentEntity != shown;
        shown = window.currentEntity;
        var entity = shown == null ? null : shown.Anchor;
        // A window that has just opened has not been laid out yet.
        if (isFirstFrame)
        {
            Layout.RebuildNow();
            Transform.LocalScale = Vector3.One;
        }
        var place = (RectTransform)Transform;
        var (screen, shape, pivot) = (((RectTransform)place.Parent).Rect, panel.Rect, panel.LocalPosition);
        widest = Math.Max(widest, shape.Width);
        var area = new Rect(pivot.X + shape.Center.X - widest / 2, pivot.Y + shape.YMin, widest, shape.Height);
        var sideWidth = side != null && side.SceneObject.ActiveInTree ? side.Rect.Width : 0;
        var (lowest, highest) = (screen.Min + new Vector2(Edge, bottom) - area.Min, screen.Max - new Vector2(Edge + sideWidth, top) - area.Max);
        if (isFirstFrame)
            hangsBelow = mayHang && entity != null && (entity != shown || (Above().Y - highest.Y > MostOverlap && Below().Y >= lowest.Y));
        var wanted = entity == null ? new Vector2(designedPosition.X, designedPosition.Y) : hangsBelow ? Below() : Above();
        tip.SceneObject.SetActive(entity != null && !hangsBelow);
        var position = Vector2.Max(Vector2.Min(wanted, highest), lowest);
        if (isFirstFrame)
        {
            var (end, endBelow) = (EndOfLeft(0), EndOfLeft(MostOverlap));
            var isLower = endBelow < end && position.X + area.XMin < end;
            (lowered, left) = isLower ? (MostOverlap, endBelow) : (0, end);
        }
        position.Y = Math.Max(position.Y - lowered, lowest.Y);
        position.X = Math.Max(position.X, left - area.XMin);
        place.LocalPosition = new(position, 0);
        if (isFirstFrame && entity != null)
        {
            // What stands above is pushed down onto its entity, where it may cover the roof, and what hangs below is pushed up.
            var pushed = hangsBelow ? Math.Min(wanted.Y - position.Y, 0) : Math.Max(wanted.Y - position.Y - RoofHeight(), 0);
            MakeRoom(entity, pushed / screen.Height, bottom / screen.Height);
        }
        isFirstFrame = false;
        var reach = Math.Max(shape.Width / 2 - tip.Rect.Width * 1.5f, 0);
        tip.AnchoredPosition = tip.AnchoredPosition with { X = Math.Clamp(wanted.X - position.X, -reach, reach) };

        float EndOfLeft(float down)
        {
            var end = CoversMap.FindEndOfLeft(ToScreen(area.YMin + MostOverlap - down), ToScreen(area.YMax - MostOverlap - down));
            return GUIManager.PositionConvert(new(end, 0, 0), CoordSpace.ScreenSpace, place).X;
        }

        float ToScreen(float height) =>
            GUIManager.PositionConvert(place.Parent.ToWorld(new(0, position.Y + height, 0)), CoordSpace.UISpace, CoordSpace.ScreenSpace).Y;

        float RoofHeight() => entity.IsServedInParts ? MostOverlap
            : Math.Max(MostOverlap, (Above().Y - GUIManager.PositionConvert(entity.Position, CoordSpace.WorldSpace, place).Y) / 2);

        Vector2 Above() => GUIManager.PositionConvert(entity.Position + new Vector3(0, entity.Size.Y, 0), CoordSpace.WorldSpace, place);

        Vector2 Below() => GUIManager.PositionConvert(entity.Position + entity.Size.SetY(0) / -2, CoordSpace.WorldSpace, place) - new Vector2(0, area.YMax + Gap);
    }

    /// <summary>The map glides only as far as it must: when the panel covers its entity, or when the entity is partly out of view.</summary>
    /// <param name="covered">How much the panel covers of the entity, as a share of the screen's height; negative for one that hangs below.</param>
    /// <param name="taken">How much other panels take at the bottom, as such a share.</param>
    static void MakeRoom(EntityBase entity, float covered, float taken)
    {
        // The view may already be on its way for the tray, which needs less room.
        if (GameCamera.Instance.IsShowing && covered >= 0)
            return;
        var middle = new Vector2(0.5f);
        // Faces at the left may hide a part that the player must reach.
        var faces = entity.IsServedInParts ? CoversMap.FindMargins().X : 0;
        if (!entity.IsServedInStrokes
            && GameCamera.Instance.GetVisibleObjectCameraPosition(entity.Position, entity.Size, out var whole, new(faces, taken, 0, 0))
            && GameCamera.Camera.WorldToViewport(whole) is var there)
            middle = new(there.X, there.Y);
        if (covered != 0)
            middle.Y = 0.5f + covered;
        if (middle != new Vector2(0.5f))
            GameCamera.Instance.Show(GameCamera.PointViewport2World(middle));
    }
}
