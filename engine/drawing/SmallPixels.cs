using SkiaSharp;

namespace Vantor.Engine;

/// <summary>Stores a sprite's pixels as a WebP picture, which is some thirty times smaller and loses what the eye does not see.</summary>
static class SmallPixels
{
    const int Quality = 94;

    /// <summary>Only the first level of the pixels is kept.</summary>
    public static byte[] Encode(byte[] pixels, Int2 size)
    {
        using var image = SKImage.FromPixelCopy(InfoOf(size), pixels.AsSpan(0, size.X * size.Y * 4));
        using var pixmap = image.PeekPixels();
        using var data = pixmap.Encode(new SKWebpEncoderOptions(SKWebpEncoderCompression.Lossy, Quality));
        return data!.ToArray();
    }

    /// <summary>Fills all levels of the pixels.</summary>
    public static void Decode(byte[] encoded, Int2 size, Span<byte> pixels)
    {
        using var bitmap = SKBitmap.Decode(encoded, InfoOf(size)) ?? throw new System.IO.InvalidDataException("a sprite's picture is damaged");
        bitmap.GetPixelSpan().CopyTo(pixels);
        PictureMath.FillLevels(pixels, size.X, size.Y, SpritePage.Levels);
    }

    static SKImageInfo InfoOf(Int2 size) => new(size.X, size.Y, SKColorType.Rgba8888, SKAlphaType.Premul);
}
