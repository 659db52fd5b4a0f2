/*
 * Gives every frame a cell that reaches as far from the pivot on each side as any frame needs,
 * then copies the pixels row by row so that all pivots meet.
 */
namespace Cloverfold.Pictures;

/// <summary>Puts frames side by side, all as large as the largest needs, and with one pivot.</summary>
static class Strip
{
    public static Drawn Join(IReadOnlyList<Drawn> frames)
    {
        int left = 0, top = 0, right = 0, bottom = 0;
        foreach (var (picture, pivot) in frames)
            (left, top, right, bottom) = (Math.Max(left, pivot.X), Math.Max(top, pivot.Y), Math.Max(right, picture.Width - pivot.X), Math.Max(bottom, picture.Height - pivot.Y));
        var strip = new SKBitmap(new SKImageInfo((left + right) * frames.Count, top + bottom, SKColorType.Rgba8888, SKAlphaType.Unpremul));
        strip.Erase(SKColors.Transparent);
        var target = strip.GetPixelSpan();
        for (int i = 0; i < frames.Count; i++)
        {
            var (picture, pivot) = frames[i];
            var pixels = picture.GetPixelSpan();
            // Frames need four bytes a pixel and unpadded rows. Two frames 10 wide with pivots 4
            // and 6 get cells of 12; they start at 2 and 12.
            int row = picture.Width * 4, at = (i * (left + right) + left - pivot.X) * 4;
            for (int y = 0; y < picture.Height; y++)
                pixels.Slice(y * row, row).CopyTo(Writable(target)[((top - pivot.Y + y) * strip.RowBytes + at)..]);
        }
        return new Drawn(strip, new Int2(left, top));
    }

    /// <summary>
    /// Gives the same memory, not a copy, so writing here changes the bitmap.
    /// </summary>
    static unsafe Span<byte> Writable(ReadOnlySpan<byte> pixels)
    {
        fixed (byte* start = pixels)
            return new Span<byte>(start, pixels.Length);
    }
}
