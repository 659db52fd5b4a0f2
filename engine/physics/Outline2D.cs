namespace Vantor.Engine;

/// <summary>The geometry of a line through some corners.</summary>
public static class Outline2D
{
    /// <summary>The distance from a point to the line. It is negative inside a closed one.</summary>
    public static float Distance(ReadOnlySpan<Vector2> corners, bool closed, Vector2 point)
    {
        float nearest = float.PositiveInfinity;
        bool inside = false;
        for (int i = 0; i < corners.Length; i++)
        {
            Vector2 from = corners[i], to = i + 1 < corners.Length ? corners[i + 1] : closed ? corners[0] : from;
            Vector2 edge = to - from, offset = point - from;
            float along = edge == Vector2.Zero ? 0 : Math.Clamp(Vector2.Dot(offset, edge) / edge.LengthSquared(), 0, 1);
            nearest = MathF.Min(nearest, (offset - edge * along).LengthSquared());
            if (closed && from.Y > point.Y != to.Y > point.Y && offset.X < edge.X * offset.Y / edge.Y)
                inside = !inside;
        }
        return inside ? -MathF.Sqrt(nearest) : MathF.Sqrt(nearest);
    }
}
