using System.Runtime.Intrinsics;

namespace Cloverfold;

/// <summary>A rectangle of pixels. The right and top edges do not belong to it.</summary>
readonly record struct PixelBox(int Left, int Bottom, int Right, int Top)
{
    public PixelBox(RectInt rect) : this(rect.X, rect.Y, rect.XMax, rect.YMax) { }

    public bool IsEmpty => Left >= Right || Bottom >= Top;
    public int Area => (Right - Left) * (Top - Bottom);
    public RectInt Rect => new(Left, Bottom, Right - Left, Top - Bottom);

    /// <summary>The pixels that a rectangle touches.</summary>
    public static PixelBox Around(Vector2 low, Vector2 high)
    {
        // The limit keeps far corners within the range of an int.
        const int Far = 1 << 14;
        var corners = Vector4.ClampNative(new(low.X, low.Y, high.X, high.Y), new(-Far), new(Far));
        var pixels = Vector128.ConvertToInt32Native(Vector128.Floor(corners.AsVector128()));
        return new(pixels[0], pixels[1], pixels[2] + 1, pixels[3] + 1);
    }

    public static PixelBox Around(Vector2 a, Vector2 b, Vector2 c) =>
        Around(Vector2.MinNative(a, Vector2.MinNative(b, c)), Vector2.MaxNative(a, Vector2.MaxNative(b, c)));

    public PixelBox Moved(int x, int y) => new(Left + x, Bottom + y, Right + x, Top + y);

    public PixelBox Within(PixelBox other) =>
        new(Math.Max(Left, other.Left), Math.Max(Bottom, other.Bottom), Math.Min(Right, other.Right), Math.Min(Top, other.Top));

    public PixelBox With(PixelBox other) =>
        new(Math.Min(Left, other.Left), Math.Min(Bottom, other.Bottom), Math.Max(Right, other.Right), Math.Max(Top, other.Top));

    /// <summary>The cells that it touches, in a grid whose cells are 2 to the power of <paramref name="shift"/> pixels wide.</summary>
    public PixelBox InCells(int shift) => new(Left >> shift, Bottom >> shift, (Right - 1 >> shift) + 1, (Top - 1 >> shift) + 1);
}
