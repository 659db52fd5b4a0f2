/*
 * Combines boxes through componentwise minima and maxima, and leaves inverted corners as they are.
 */
namespace Vantor.Engine;

/// <summary>An axis-aligned box in the plane of a canvas.</summary>
readonly struct Box(Vector2 min, Vector2 max)
{
    /// <summary>
    /// Inverted corners make it overlap nothing and let With return the other box unchanged.
    /// </summary>
    public static readonly Box Nothing = new(new(float.MaxValue), new(float.MinValue));
    public static readonly Box Everything = new(new(float.MinValue), new(float.MaxValue));

    public readonly Vector2 Min = min, Max = max;

    public bool Overlaps(in Box other) => other.Max.X > Min.X && other.Min.X < Max.X && other.Max.Y > Min.Y && other.Min.Y < Max.Y;
    /// <summary>
    /// Boxes that lie apart come out inverted: 0 to 1 and 2 to 3 give 2 to 1.
    /// </summary>
    public Box And(in Box other) => new(Vector2.Max(Min, other.Min), Vector2.Min(Max, other.Max));
    public Box With(in Box other) => new(Vector2.Min(Min, other.Min), Vector2.Max(Max, other.Max));

    /// <summary>The box around a rectangle of another space.</summary>
    public static Box Around(in Rect rect, in Matrix4x4 matrix)
    {
        Vector2 centre = Vector2.Transform(rect.Center, matrix), half = rect.Size / 2;
        // A 4 by 2 rectangle turned by 90 degrees gets the half extents 1 and 2.
        Vector2 extent = Vector2.Abs(new Vector2(matrix.M11, matrix.M12) * half.X) + Vector2.Abs(new Vector2(matrix.M21, matrix.M22) * half.Y);
        return new(centre - extent, centre + extent);
    }
}
