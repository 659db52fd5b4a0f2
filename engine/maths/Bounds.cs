/*
 * Stores an axis-aligned box as a centre and half its size, and works out corners and full size
 * from these whenever they are asked for. The methods that grow it take the outermost corners and
 * go back through FromCorners. The overlap test relies on extents that are not negative. A default
 * box is a point at the origin, so growing one keeps the origin inside.
 */
namespace Vantor.Engine;

/// <summary>An axis-aligned box. Its faces belong to it, so boxes that touch overlap.</summary>
public struct Bounds(Vector3 center, Vector3 size) : IEquatable<Bounds>
{
    public Vector3 Center = center;

    /// <summary>Half its size.</summary>
    public Vector3 Extents = size / 2;

    public static Bounds FromCorners(Vector3 min, Vector3 max) => new((min + max) / 2, max - min);

    /// <summary>
    /// Setting the size keeps the centre, so opposite faces move by equal amounts.
    /// </summary>
    public Vector3 Size { readonly get => Extents * 2; set => Extents = value / 2; }
    public readonly Vector3 Min => Center - Extents;
    public readonly Vector3 Max => Center + Extents;

    /// <summary>
    /// The point becomes a box of size zero, so the inclusive comparisons in Overlaps count a point
    /// on a face as inside.
    /// </summary>
    public readonly bool Contains(Vector3 p) => Overlaps(new(p, Vector3.Zero));

    public readonly bool Overlaps(Bounds other)
    {
        Vector3 min = Min, max = Max, otherMin = other.Min, otherMax = other.Max;
        return min.X <= otherMax.X && max.X >= otherMin.X && min.Y <= otherMax.Y && max.Y >= otherMin.Y
            && min.Z <= otherMax.Z && max.Z >= otherMin.Z;
    }

    /// <summary>Grows it to hold a point.</summary>
    public void Include(Vector3 p) => this = FromCorners(Vector3.Min(Min, p), Vector3.Max(Max, p));

    /// <summary>Grows it to hold another box.</summary>
    public void Include(Bounds other) => this = FromCorners(Vector3.Min(Min, other.Min), Vector3.Max(Max, other.Max));

    /// <summary>The box around this one after a matrix moved, turned or scaled it.</summary>
    public readonly Bounds Through(in Matrix4x4 m)
    {
        // Each half axis is transformed as a direction, without the translation. The sum of their
        // absolute parts is how far the turned box reaches from its centre: extents (1, 1, 1)
        // turned 45 degrees about z reach about (1.41, 1.41, 1).
        var x = Vector3.Abs(Vector3.TransformNormal(new(Extents.X, 0, 0), m));
        var y = Vector3.Abs(Vector3.TransformNormal(new(0, Extents.Y, 0), m));
        var z = Vector3.Abs(Vector3.TransformNormal(new(0, 0, Extents.Z), m));
        // Doubled because the constructor takes the full size and halves it.
        return new(Vector3.Transform(Center, m), (x + y + z) * 2);
    }

    public static bool operator ==(Bounds a, Bounds b) => a.Equals(b);
    public static bool operator !=(Bounds a, Bounds b) => !a.Equals(b);
    public readonly bool Equals(Bounds other) => Center == other.Center && Extents == other.Extents;
    public override readonly bool Equals(object? other) => other is Bounds bounds && Equals(bounds);
    public override readonly int GetHashCode() => HashCode.Combine(Center, Extents);
    public override readonly string ToString() => FormattableString.Invariant($"({Center}, size {Size})");
}
