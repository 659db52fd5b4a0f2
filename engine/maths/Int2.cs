/*
 * Pairs two ints with arithmetic by component and exact equality, and converts implicitly to
 * Vector2 but not back.
 */
namespace Vantor.Engine;

/// <summary>A pair of whole numbers.</summary>
public struct Int2(int x, int y) : IEquatable<Int2>
{
    public int X = x, Y = y;

    public static Int2 Zero => default;
    public static Int2 One => new(1, 1);

    public static Int2 operator +(Int2 a, Int2 b) => new(a.X + b.X, a.Y + b.Y);
    public static Int2 operator -(Int2 a, Int2 b) => new(a.X - b.X, a.Y - b.Y);
    public static Int2 operator -(Int2 a) => new(-a.X, -a.Y);
    public static Int2 operator *(Int2 a, int b) => new(a.X * b, a.Y * b);
    public static bool operator ==(Int2 a, Int2 b) => a.Equals(b);
    public static bool operator !=(Int2 a, Int2 b) => !a.Equals(b);
    /// <summary>
    /// A float holds whole numbers exactly only up to 16777216; larger parts may be rounded.
    /// </summary>
    public static implicit operator Vector2(Int2 v) => new(v.X, v.Y);

    public readonly bool Equals(Int2 other) => X == other.X && Y == other.Y;
    public override readonly bool Equals(object? other) => other is Int2 pair && Equals(pair);
    /// <summary>
    /// HashCode.Combine is seeded anew in each process, so this must not be saved; Maths.Hash is
    /// stable.
    /// </summary>
    public override readonly int GetHashCode() => HashCode.Combine(X, Y);
    public override readonly string ToString() => $"({X}, {Y})";
}
