namespace Vantor.Game;

/// <summary>A piece of the interface that covers the map. Bubbles (see <see cref="KeepsClear"/>), panels and what the view shows stand beside it.</summary>
public class CoversMap : SceneComponent
{
    /// <summary>The height of an arrow or a sign, in units of the interface.</summary>
    const float SignHeight = 90;

    /// <summary>How far a badge on a button's corner stands out.</summary>
    const float BadgeRoom = 10;

    static readonly List<CoversMap> pieces = [];

    static bool isListChanged;

    /// <summary>The piece on the screen.</summary>
    Rect box;

    /// <summary>Follows the pieces. Returns whether any has come, gone or moved since the last call.</summary>
    internal static bool Follow()
    {
        var isChanged = isListChanged;
        isListChanged = false;
        foreach (var piece in pieces)
            if (piece.Transform.Changed)
            {
                isChanged = true;
                (piece.box, piece.Transform.Changed) = (piece.Measure(), false);
            }
        return isChanged;
    }

    /// <summary>The share of its size at which a bubble touches no piece. It shrinks towards its place.</summary>
    /// <param name="around">The room that the whole bubble needs around its place.</param>
    internal static float FindShare(Vector2 place, Padding around)
    {
        var share = 1f;
        foreach (var piece in pieces)
            share = Math.Min(share, Math.Max(
                Along(place.X, around.Left, around.Right, piece.box.XMin, piece.box.XMax),
                Along(place.Y, around.Bottom, around.Top, piece.box.YMin, piece.box.YMax)));
        return share;

        static float Along(float place, float before, float after, float min, float max) =>
            place < min ? (min - place) / after : place > max ? (place - max) / before : 0;
    }

    /// <summary>The height below which a bubble is clear of the pieces at the top. It rises evenly beside them, so that no bubble jumps at a corner.</summary>
    internal static float FindCeiling(float x, float side)
    {
        var ceiling = (float)GameLoop.ScreenSize.Y;
        foreach (var piece in pieces)
            if (GameLoop.ScreenSize.Y - piece.box.YMax < piece.box.Height / 2)
                ceiling = Math.Min(ceiling, piece.box.YMin + Math.Max(0, Math.Max(piece.box.XMin - x, x - piece.box.XMax) - side));
        return ceiling;
    }

    /// <summary>Between which places a bubble is clear of the pieces at both edges. They give way evenly above and below, for the same reason.</summary>
    internal static (float Left, float Right) FindWalls(float low, float high)
    {
        var (left, right, edge) = (float.MinValue, float.MaxValue, GameLoop.ScreenSize.X / 4f);
        foreach (var piece in pieces)
        {
            // The counters below the first ones come and go.
            if (piece.box.YMin > GameLoop.ScreenSize.Y * 0.8f)
                continue;
            var away = Math.Max(0, Math.Max(piece.box.YMin - high, low - piece.box.YMax));
            if (piece.box.XMax < edge)
                left = Math.Max(left, piece.box.XMax - away);
            else if (piece.box.XMin > GameLoop.ScreenSize.X - edge)
                right = Math.Min(right, piece.box.XMin + away);
        }
        return (left, right);
    }

    /// <summary>How far the pieces beside a panel reach into the screen from the left.</summary>
    /// <param name="overlap">In units of the interface, what they may cover of its upper and its lower edge.</param>
    internal static float FindEndOfLeft(RectTransform panel, float overlap)
    {
        var (end, beside) = (0f, Measure(panel, overlap) with { X = 0, Width = GameLoop.ScreenSize.X / 2f });
        foreach (var piece in pieces)
            if (piece.box.Overlaps(beside))
                end = Math.Max(end, piece.box.XMax);
        return end;
    }

    /// <summary>Whether any piece covers a part of a thing on the map.</summary>
    internal static bool IsOver(EntityBase thing)
    {
        var (camera, size) = (GameCamera.Camera, thing.Size);
        var (place, roof) = (camera.WorldToScreen(thing.Position), camera.WorldToScreen(thing.Position + new Vector3(0, size.Y, 0)));
        var side = size.xz().Length() / 2 * GameLoop.ScreenSize.Y / (2 * camera.Size);
        return FindShare(new(place.X, place.Y), new(side, side / 2, side, roof.Y - place.Y)) < 1;
    }

    /// <summary>
    /// What the main interface covers at the left, bottom, right and top, as fractions of the screen. It may be hidden now, and comes back to its place.
    /// </summary>
    /// <param name="hasSign">Also leaves room for an arrow or a sign above what is shown there.</param>
    internal static Vector4 FindMargins(bool hasSign = false)
    {
        var (margins, scale, screen) = (Vector4.Zero, GUIManager.Canvas.Scale, new Vector2(GameLoop.ScreenSize.X, GameLoop.ScreenSize.Y));
        foreach (var piece in pieces)
        {
            if (UIMainInterface.FindSlide(piece.Transform) is not { } slide)
                continue;
            var box = piece.Measure();
            var (low, high) = ((box.Min - slide * scale) / screen, (box.Max - slide * scale) / screen);
            var (reach, edge) = (new Vector4(high.X, high.Y, 1 - low.X, 1 - low.Y), 0);
            // What stands in a corner counts at the edge where it takes less.
            for (var other = 1; other < 4; other++)
                edge = reach[other] < reach[edge] ? other : edge;
            margins[edge] = Math.Max(margins[edge], reach[edge]);
        }
        return hasSign ? margins with { W = margins.W + SignHeight * scale / screen.Y } : margins;
    }

    protected override void WhenEnabled()
    {
        pieces.Add(this);
        isListChanged = Transform.Changed = true;
    }

    protected override void WhenDisabled() => isListChanged = pieces.Remove(this);

    Rect Measure() => Measure((RectTransform)Transform, -BadgeRoom);

    static Rect Measure(RectTransform part, float padding)
    {
        var shape = part.Rect.Padding(padding);
        var (low, high) = (ToScreen(shape.Min), ToScreen(shape.Max));
        return Rect.FromCorners(low.X, low.Y, high.X, high.Y);

        // A piece that jumps for a moment, as a counter does for each coin, takes no more room than at rest.
        Vector3 ToScreen(Vector2 point) =>
            GUIManager.PositionConvert(part.Parent.ToWorld(part.LocalPosition + new Vector3(point, 0)), CoordSpace.UISpace, CoordSpace.ScreenSpace);
    }
}
