/*
 * Does for three ints what Int2 does for two, with arithmetic by component, exact equality and an
 * implicit conversion to Vector3.
 */
namespace Vantor.Engine;

/// <summary>Three whole numbers.</summary>
public struct Int3(int x, int y, int z) : IEquatable<Int3>
{
    public int X = x, Y = y, Z = z;

    public static Int3 Zero => default;
    public static Int3 One => new(1, 1, 1);

    public static Int3 operator +(Int3 a, Int3 b) => new(a.X + b.X, a.Y + b.Y, a.Z + b.Z);
    public static Int3 operator -(Int3 a, Int3 b) => new(a.X - b.X, a.Y - b.Y, a.Z - b.Z);
    public static Int3 operator -(Int3 a) => new(-a.X, -a.Y, -a.Z);
    /// <summary>
    /// The factor is whole; to scale by a fraction, convert to Vector3 first.
    /// </summary>
    public static Int3 operator *(Int3 a, int b) => new(a.X * b, a.Y * b, a.Z * b);
    public static bool operator ==(Int3 a, Int3 b) => a.Equals(b);
    public static bool operator !=(Int3 a, Int3 b) => !a.Equals(b);
    /// <summary>
    /// This also lets an Int3 be added to a Vector3, with a Vector3 as the result. Parts beyond
    /// 16777216 may be rounded.
    /// </summary>
    public static implicit operator Vector3(Int3 v) => new(v.X, v.Y, v.Z);

    public readonly bool Equals(Int3 other) => X == other.X && Y == other.Y && Z == other.Z;
    public override readonly bool Equals(object? other) => other is Int3 triple && Equals(triple);
    public override readonly int GetHashCode() => HashCode.Combine(X, Y, Z);
    public override readonly string ToString() => $"({X}, {Y}, {Z})";
}
