namespace Vantor.SDK;

/// <summary>Finds the opaque part of a texture. A pixel is opaque when its alpha is not 0.</summary>
public static class ExTextures
{
    /// <summary>Returns a texture with the same pixels that can be read; the caller destroys it. Null for no texture.</summary>
    public static Texture GetReadableCopy(this Texture source)
    {
        if (source == null)
            return null;
        var copy = Texture.Create(source.Width, source.Height);
        copy.SetPixels(PixelsOf(source));
        return copy;
    }

    /// <summary>The rectangle around the opaque pixels, of the whole texture or of a part. With the flip its y counts from the top.</summary>
    public static Rect FindTrimRect(this Texture _tex, Rect? _sourceRect = null, bool _flip = false)
    {
        var pixels = PixelsOf(_tex);
        var area = _sourceRect ?? new Rect(0, 0, _tex.Width, _tex.Height);
        var (firstX, lastX) = ((int)Math.Max(area.XMin, 0), (int)Math.Min(area.XMax, _tex.Width - 1));
        var (firstY, lastY) = ((int)Math.Max(area.YMin, 0), (int)Math.Min(area.YMax, _tex.Height - 1));
        var (left, right, bottom, top) = (lastX, firstX, lastY, firstY);
        for (var y = firstY; y <= lastY; y++)
            for (var x = firstX; x <= lastX; x++)
                if (pixels[y * _tex.Width + x].A != 0)
                    (left, right, bottom, top) = (Math.Min(left, x), Math.Max(right, x), Math.Min(bottom, y), Math.Max(top, y));
        return Between(_tex, left, right, bottom, top, _flip);
    }

    /// <summary>Grows a rectangle for as long as an opaque pixel lies just outside it.</summary>
    public static Rect ExpandToTrimRect(this Texture _tex, Rect _sourceRect, bool _flip = false)
    {
        var pixels = PixelsOf(_tex);
        var (left, right) = (Math.Clamp((int)_sourceRect.XMin, 0, _tex.Width - 1), Math.Clamp((int)_sourceRect.XMax - 1, 0, _tex.Width - 1));
        var (bottom, top) = (Math.Clamp((int)_sourceRect.YMin, 0, _tex.Height - 1), Math.Clamp((int)_sourceRect.YMax - 1, 0, _tex.Height - 1));
        (int, int, int, int) before;
        do
        {
            before = (left, right, bottom, top);
            if (left > 0 && HasOpaque(left - 1, left - 1, bottom, top))
                left--;
            if (right < _tex.Width - 1 && HasOpaque(right + 1, right + 1, bottom, top))
                right++;
            if (bottom > 0 && HasOpaque(left, right, bottom - 1, bottom - 1))
                bottom--;
            if (top < _tex.Height - 1 && HasOpaque(left, right, top + 1, top + 1))
                top++;
        }
        while (before != (left, right, bottom, top));
        return Between(_tex, left, right, bottom, top, _flip);

        bool HasOpaque(int fromX, int toX, int fromY, int toY)
        {
            for (var y = fromY; y <= toY; y++)
                for (var x = fromX; x <= toX; x++)
                    if (pixels[y * _tex.Width + x].A != 0)
                        return true;
            return false;
        }
    }

    static Rect Between(Texture texture, int left, int right, int bottom, int top, bool flip) =>
        new(left, flip ? texture.Height - 1 - top : bottom, right - left + 1, top - bottom + 1);

    /// <summary>A texture that only the graphics card holds is drawn into a target and read from there.</summary>
    static Color32[] PixelsOf(Texture texture)
    {
        if (texture.IsReadable)
            return texture.GetPixels();
        var target = new RenderTarget(texture.Width, texture.Height);
        Drawing.Copy(texture, target);
        var pixels = target.GetPixels();
        EngineObject.DestroyNow(target);
        return pixels;
    }
}
