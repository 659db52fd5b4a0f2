using SkiaSharp;

namespace Vantor.Engine;

/// <summary>Stores a sprite's pixels as a WebP picture, which is some thirty times smaller and loses what the eye does not see.</summary>
sealed class SmallPixels
{
    const int Quality = 94;

    // The memory is native, because the collector would keep such large arrays for long.
    readonly SKData decoded;

    SmallPixels(SKData decoded) => this.decoded = decoded;

    /// <summary>Only the first level of the pixels is kept.</summary>
    public static byte[] Encode(byte[] pixels, Int2 size)
    {
        using var image = SKImage.FromPixelCopy(InfoOf(size), pixels.AsSpan(0, size.X * size.Y * 4));
        using var pixmap = image.PeekPixels();
        using var data = pixmap.Encode(new SKWebpEncoderOptions(SKWebpEncoderCompression.Lossy, Quality));
        return data!.ToArray();
    }

    /// <summary>Decodes the picture and makes its mipmaps. Any thread may call it.</summary>
    public static SmallPixels Decode(byte[] encoded, Int2 size)
    {
        var decoded = SKData.Create(PictureMath.SizeWithLevels(size.X, size.Y, SpritePage.Levels));
        using var data = SKData.CreateCopy(encoded);
        using var codec = SKCodec.Create(data);
        if (codec?.GetPixels(InfoOf(size), decoded.Data) != SKCodecResult.Success)
            throw new System.IO.InvalidDataException("a sprite's picture is damaged");
        PictureMath.FillLevels(decoded.Span, size.X, size.Y, SpritePage.Levels);
        return new SmallPixels(decoded);
    }

    /// <summary>Copies the decoded pixels with their mipmaps, or as many of the last mipmaps as there is room for, and frees them.</summary>
    public void MoveTo(Span<byte> pixels)
    {
        using (decoded)
            decoded.Span[^pixels.Length..].CopyTo(pixels);
    }

    static SKImageInfo InfoOf(Int2 size) => new(size.X, size.Y, SKColorType.Rgba8888, SKAlphaType.Premul);
}
