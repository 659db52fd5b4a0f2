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

    EntityWindowBase window;
    EntityBase shown;
    Vector3 designedPosition;
    bool isFirstFrame, fitsOnlyBelow;

    /// <summary>The faces of the neighbours and their buttons end here. What comes or goes there moves no panel that is open.</summary>
    float left;

    /// <summary>How much lower it stands, so that the player's name does not push it far aside.</summary>
    float lowered;

    /// <summary>A narrower page stays where the wide one stood, so that the button for the next page does not leave the finger.</summary>
    float widest;

    protected override void WhenCreated() => (window, designedPosition) = (SceneObject.GetAbove<EntityWindowBase>(), Transform.LocalPosition);

    protected override void WhenEnabled()
    {
        (isFirstFrame, fitsOnlyBelow, widest) = (true, false, 0);
        // A window that opens late in a frame is drawn before it has been given its place.
        Transform.LocalScale = Vector3.Zero;
    }

    protected override void AfterFrame()
    {
        var entity = window.currentEntity;
        // After a sweep the panel goes on to the next field.
        isFirstFrame |= entity != shown;
        shown = entity;
        // Animals walk about, so their windows stay with the yard. The tray stands above it, and the timer hangs below.
        var yard = (entity as IYardAnimal)?.Yard;
        if (yard != null)
            entity = yard;
        // A window that has just opened has not been laid out yet.
        if (isFirstFrame)
        {
            Layout.RebuildNow();
            Transform.LocalScale = Vector3.One;
        }
        var place = (RectTransform)Transform;
        var (screen, area) = (((RectTransform)place.Parent).Rect, panel.Rect);
        var offset = new Vector2(panel.LocalPosition.X, panel.LocalPosition.Y);
        widest = Math.Max(widest, area.Width);
        var spare = new Vector2((widest - area.Width) / 2, 0);
        var lowest = screen.Min + new Vector2(Edge, bottom) - area.Min + spare - offset;
        var sideWidth = side != null && side.SceneObject.ActiveInTree ? side.Rect.Width : 0;
        var highest = screen.Max - new Vector2(Edge + sideWidth, top) - area.Max - spare - offset;
        var isTimer = window is UIProgressInterface;
        // Rather than push the map down, the timer of a thing at the upper edge hangs below it, too.
        if (isFirstFrame && isTimer && entity != null)
            fitsOnlyBelow = Above().Y - highest.Y > MostOverlap && Below().Y >= lowest.Y;
        var hangsBelow = isTimer && (fitsOnlyBelow || yard != null);
        var wanted = entity == null ? new Vector2(designedPosition.X, designedPosition.Y) : hangsBelow ? Below() : Above();
        tip.SceneObject.SetActive(entity != null && !hangsBelow);
        var position = Vector2.Max(Vector2.Min(wanted, highest), lowest);
        if (isFirstFrame)
        {
            var (end, endBelow) = (EndOfLeft(0), EndOfLeft(MostOverlap));
            var isLower = endBelow < end && position.X + offset.X + area.Min.X - spare.X < end;
            (lowered, left) = isLower ? (MostOverlap, endBelow) : (0, end);
        }
        position.Y = Math.Max(position.Y - lowered, lowest.Y);
        position.X = Math.Max(position.X, left - area.Min.X + spare.X - offset.X);
        place.LocalPosition = new(position, 0);
        if (isFirstFrame && entity != null)
        {
            // What stands above is pushed down onto its entity, where it may cover the roof, and what hangs below is pushed up.
            var pushed = hangsBelow ? Math.Min(wanted.Y - position.Y, 0) : Math.Max(wanted.Y - position.Y - RoofHeight(), 0);
            MakeRoom(entity, pushed / screen.Height, bottom / screen.Height);
        }
        isFirstFrame = false;
        var reach = Math.Max(area.Width / 2 - tip.Rect.Width * 1.5f, 0);
        tip.AnchoredPosition = tip.AnchoredPosition with { X = Math.Clamp(wanted.X - position.X, -reach, reach) };

        float EndOfLeft(float down)
        {
            var end = CoversMap.FindEndOfLeft(ToScreen(area.Min.Y + MostOverlap - down), ToScreen(area.Max.Y - MostOverlap - down));
            return GUIManager.PositionConvert(new(end, 0, 0), CoordSpace.ScreenSpace, place).X;
        }

        float ToScreen(float height) =>
            GUIManager.PositionConvert(place.Parent.ToWorld(new(0, position.Y + offset.Y + height, 0)), CoordSpace.UISpace, CoordSpace.ScreenSpace).Y;

        // All animals of a yard must be seen.
        float RoofHeight() => entity is EntityYard ? MostOverlap
            : Math.Max(MostOverlap, (Above().Y - GUIManager.PositionConvert(entity.Position, CoordSpace.WorldSpace, place).Y) / 2);

        Vector2 Above() => GUIManager.PositionConvert(entity.Position + new Vector3(0, entity.Size.Y, 0), CoordSpace.WorldSpace, place);

        Vector2 Below() => GUIManager.PositionConvert(entity.Position + entity.Size.SetY(0) / -2, CoordSpace.WorldSpace, place)
            - new Vector2(0, offset.Y + area.Max.Y + Gap);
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
        // The player must reach all animals of a yard, also where the faces would hide them.
        var faces = entity is EntityYard ? CoversMap.FindMargins().X : 0;
        // Fields and plants are served in strokes, under which the map must not move.
        if (entity is not (EntityFarm or EntityCollectable)
            && GameCamera.Instance.GetVisibleObjectCameraPosition(entity.Position, entity.Size, out var whole, new(faces, taken, 0, 0))
            && GameCamera.Camera.WorldToViewport(whole) is var there)
            middle = new(there.X, there.Y);
        if (covered != 0)
            middle.Y = 0.5f + covered;
        if (middle != new Vector2(0.5f))
            GameCamera.Instance.Show(GameCamera.PointViewport2World(middle));
    }
}
