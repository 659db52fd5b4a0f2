/*
 * Stores a position and a size in whole cells and works out the edges from them on each read, so a
 * changed field needs no other update. Contains and Overlaps both test against these edges. The
 * implicit conversion hands the same four numbers to code that takes a Rect.
 */
namespace Vantor.Engine;

/// <summary>A rectangle of whole cells. The right and top edges are exclusive.</summary>
public struct RectInt(int x, int y, int width, int height) : IEquatable<RectInt>
{
    public int X = x, Y = y, Width = width, Height = height;

    public RectInt(Int2 position, Int2 size) : this(position.X, position.Y, size.X, size.Y) { }

    public readonly int XMin => X;
    public readonly int YMin => Y;
    public readonly int XMax => X + Width;
    public readonly int YMax => Y + Height;
    public readonly Int2 Min => new(X, Y);
    public readonly Int2 Max => new(XMax, YMax);
    public Int2 Position { readonly get => new(X, Y); set => (X, Y) = (value.X, value.Y); }
    public Int2 Size { readonly get => new(Width, Height); set => (Width, Height) = (value.X, value.Y); }
    /// <summary>
    /// Dividing by 2f keeps the half cell: X = 0 and Width = 3 give 1.5, where whole-number
    /// division would give 1.
    /// </summary>
    public readonly Vector2 Center => new(X + Width / 2f, Y + Height / 2f);

    public readonly bool Contains(Int2 p) => p.X >= X && p.X < XMax && p.Y >= Y && p.Y < YMax;
    /// <summary>
    /// With X = 0 and Width = 2, a neighbour at X = 2 fails `other.X &lt; XMax` because 2 &lt; 2 is
    /// false.
    /// </summary>
    public readonly bool Overlaps(RectInt other) => other.XMax > X && other.X < XMax && other.YMax > Y && other.Y < YMax;

    public static implicit operator Rect(RectInt r) => new(r.X, r.Y, r.Width, r.Height);
    public static bool operator ==(RectInt a, RectInt b) => a.Equals(b);
    public static bool operator !=(RectInt a, RectInt b) => !a.Equals(b);
    public readonly bool Equals(RectInt other) => X == other.X && Y == other.Y && Width == other.Width && Height == other.Height;
    public override readonly bool Equals(object? other) => other is RectInt rect && Equals(rect);
    public override readonly int GetHashCode() => HashCode.Combine(X, Y, Width, Height);
    public override readonly string ToString() => $"({X}, {Y}, {Width} x {Height})";
}
