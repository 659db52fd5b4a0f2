using SkiaSharp;
using Svg.Skia;

namespace Vantor.Engine;

/// <summary>The pixels of a picture file: premultiplied RGBA, the bottom row first.</summary>
sealed record Picture(int Width, int Height, byte[] Pixels)
{
    /// <summary>Whether the path has the extension of a picture.</summary>
    public static bool IsPicture(string path) => Path.GetExtension(path).ToLowerInvariant() is ".png" or ".svg" or ".webp" or ".jpg";

    /// <summary>Reads a PNG, WebP or JPEG file, or draws an SVG, at a multiple of its own size. Throws if it is damaged.</summary>
    public static Picture Read(string path, float scale)
    {
        bool isSvg = path.EndsWith(".svg", StringComparison.OrdinalIgnoreCase);
        using var drawing = isSvg ? new SKSvg() : null;
        using var image = isSvg ? null : SKImage.FromEncodedData(path);
        var vector = isSvg ? drawing!.FromSvg(SharedShapes.Complete(path)) : null;
        var size = vector is { } picture ? picture.CullRect.Size : image is { } ? new SKSize(image.Width, image.Height) : default;
        int width = (int)MathF.Ceiling(size.Width * scale - 0.01f), height = (int)MathF.Ceiling(size.Height * scale - 0.01f);
        if (width < 1 || height < 1)
            throw new InvalidDataException("it is no picture that can be read");

        var info = new SKImageInfo(width, height, SKColorType.Rgba8888, SKAlphaType.Premul);
        using var surface = SKSurface.Create(info) ?? throw new InvalidDataException($"there is no room for {width} × {height} pixels");
        surface.Canvas.Scale(scale);
        if (vector != null)
            surface.Canvas.DrawPicture(vector, -vector.CullRect.Left, -vector.CullRect.Top);
        // Resampling at its own size would blur it.
        else
            surface.Canvas.DrawImage(image, 0, 0, scale == 1 ? SKSamplingOptions.Default : new SKSamplingOptions(SKCubicResampler.Mitchell));
        var pixels = new byte[info.BytesSize];
        unsafe
        {
            fixed (byte* start = pixels)
                surface.ReadPixels(info, (IntPtr)start, info.RowBytes, 0, 0);
        }
        PictureMath.FlipRows(pixels, info.RowBytes);
        return new Picture(width, height, pixels);
    }

    /// <summary>Returns the smallest rectangle around all visible pixels, or one pixel if the picture is empty.</summary>
    public RectInt FindVisible()
    {
        int left = Width, right = -1, bottom = Height, top = -1;
        for (int y = 0, at = 3; y < Height; y++)
            for (int x = 0; x < Width; x++, at += 4)
                if (Pixels[at] != 0)
                    (left, right, bottom, top) = (Math.Min(left, x), Math.Max(right, x), Math.Min(bottom, y), Math.Max(top, y));
        return right < 0 ? new RectInt(0, 0, 1, 1) : new RectInt(left, bottom, right - left + 1, top - bottom + 1);
    }

    /// <summary>A part as a picture of its own.</summary>
    /// <param name="ring">So many pixels are added at each side, as if the part were repeated there.</param>
    public Picture Cut(RectInt part, Int2 ring = default)
    {
        int width = part.Width + 2 * ring.X, height = part.Height + 2 * ring.Y;
        var pixels = new byte[width * height * 4];
        for (int y = 0; y < height; y++)
        {
            var from = Pixels.AsSpan(((part.Y + (y + part.Height - ring.Y) % part.Height) * Width + part.X) * 4, part.Width * 4);
            var to = pixels.AsSpan(y * width * 4, width * 4);
            from.CopyTo(to[(ring.X * 4)..]);
            from[^(ring.X * 4)..].CopyTo(to);
            from[..(ring.X * 4)].CopyTo(to[^(ring.X * 4)..]);
        }
        return new Picture(width, height, pixels);
    }

    /// <summary>
    /// Returns a polygon around the visible pixels of a part, clockwise from the lower left. It is the part's rectangle with its transparent corners
    /// cut off, because transparent pixels cost as much to draw as others.
    /// </summary>
    public Vector2[] FindOutline(RectInt part)
    {
        var whole = new Vector2[] { default, new(0, part.Height), new(part.Width, part.Height), new(part.Width, 0) };
        if (part.Width < 48 || part.Height < 48)
            return whole;
        var outline = new List<Vector2>();
        float cutArea = 0;
        for (int corner = 0; corner < 4; corner++)
        {
            bool fromRight = corner >= 2, fromTop = corner is 1 or 2;
            var cut = BestCut(part, fromRight, fromTop);
            cutArea += cut.X * cut.Y / 2;
            float x = fromRight ? part.Width : 0, y = fromTop ? part.Height : 0;
            Vector2 onSide = new(x, fromTop ? y - cut.Y : cut.Y), onEdge = new(fromRight ? x - cut.X : cut.X, y);
            // The two points of the lower left and upper right corners are in the opposite order.
            outline.AddRange(cut == default ? [new(x, y)] : corner % 2 == 0 ? [onEdge, onSide] : [onSide, onEdge]);
        }
        return cutArea < part.Width * part.Height * 0.1f ? whole : [.. outline];
    }

    /// <summary>Returns the legs of the largest transparent triangle in a corner. Each is at most half a side long.</summary>
    Vector2 BestCut(RectInt part, bool fromRight, bool fromTop)
    {
        Vector2 best = default;
        foreach (float slope in cutSlopes)
        {
            // Find the line x + slope * y = reach, measured from the corner, that has no visible pixel on the corner's side.
            float reach = Math.Min(part.Width / 2f, part.Height / 2f * slope);
            for (int row = 0; row * slope < reach; row++)
            {
                int y = part.Y + (fromTop ? part.Height - 1 - row : row);
                for (int x = 0; x + row * slope < reach; x++)
                    if (Pixels[(y * Width + part.X + (fromRight ? part.Width - 1 - x : x)) * 4 + 3] != 0)
                        reach = x + row * slope;
            }
            if (reach * reach / slope > best.X * best.Y)
                best = new Vector2(reach, reach / slope);
        }
        return best.X < 8 || best.Y < 8 ? default : best;
    }

    static readonly float[] cutSlopes = [0.5f, 1, 2, 4];
}
