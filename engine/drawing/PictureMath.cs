using System.Runtime.InteropServices;

namespace Vantor.Engine;

/// <summary>Helper methods for pixel data.</summary>
static class PictureMath
{
    /// <summary>Reverses the order of the rows.</summary>
    public static void FlipRows(Span<byte> pixels, int rowBytes)
    {
        Span<byte> row = new byte[rowBytes];
        for (int low = 0, high = pixels.Length - rowBytes; low < high; low += rowBytes, high -= rowBytes)
        {
            pixels.Slice(low, rowBytes).CopyTo(row);
            pixels.Slice(high, rowBytes).CopyTo(pixels.Slice(low, rowBytes));
            row.CopyTo(pixels.Slice(high, rowBytes));
        }
    }

    /// <summary>Converts RGB or straight RGBA pixels to premultiplied RGBA.</summary>
    public static void Premultiply(ReadOnlySpan<byte> pixels, int pixelSize, Span<byte> result)
    {
        for (int from = 0, to = 0; from < pixels.Length; from += pixelSize, to += 4)
        {
            int alpha = pixelSize == 4 ? pixels[from + 3] : 255;
            if (alpha == 255)
            {
                (result[to], result[to + 1], result[to + 2], result[to + 3]) = (pixels[from], pixels[from + 1], pixels[from + 2], 255);
                continue;
            }
            for (int i = 0; i < 3; i++)
                result[to + i] = (byte)((pixels[from + i] * alpha + 127) / 255);
            result[to + 3] = (byte)alpha;
        }
    }

    /// <summary>Converts premultiplied RGBA pixels to straight alpha.</summary>
    public static Color32[] Straight(ReadOnlySpan<byte> pixels)
    {
        var result = new Color32[pixels.Length / 4];
        for (int i = 0, from = 0; i < result.Length; i++, from += 4)
        {
            int alpha = pixels[from + 3];
            byte Part(byte value) => (byte)Math.Min(255, (value * 255 + alpha / 2) / alpha);
            result[i] = alpha == 0 ? default : new Color32(Part(pixels[from]), Part(pixels[from + 1]), Part(pixels[from + 2]), (byte)alpha);
        }
        return result;
    }

    /// <summary>Returns the size in bytes of a picture with its mipmaps.</summary>
    public static int SizeWithLevels(int width, int height, int levels)
    {
        int size = 0;
        for (int level = 0; level < levels; level++)
            size += (width >> level) * (height >> level) * 4;
        return size;
    }

    /// <summary>
    /// Computes the mipmaps that follow a premultiplied picture, each pixel as the mean of four. Width and height must be divisible by two once for
    /// each mipmap.
    /// </summary>
    public static void FillLevels(Span<byte> pixels, int width, int height, int levels)
    {
        const uint EveryOther = 0x00FF00FF, Half = 0x00020002;
        var all = MemoryMarshal.Cast<byte, uint>(pixels);
        for (int from = 0; levels > 1; levels--)
        {
            int to = from + height * width;
            for (int y = 0; y < height; y += 2)
                for (int at = from + y * width, end = at + width; at < end; at += 2)
                {
                    // Two channels are summed in one step: the empty byte above each takes its carry.
                    uint a = all[at], b = all[at + 1], c = all[at + width], d = all[at + width + 1];
                    uint even = (a & EveryOther) + (b & EveryOther) + (c & EveryOther) + (d & EveryOther) + Half;
                    uint odd = (a >> 8 & EveryOther) + (b >> 8 & EveryOther) + (c >> 8 & EveryOther) + (d >> 8 & EveryOther) + Half;
                    all[to++] = even >> 2 & EveryOther | (odd >> 2 & EveryOther) << 8;
                }
            from += height * width;
            (width, height) = (width / 2, height / 2);
        }
    }
}
