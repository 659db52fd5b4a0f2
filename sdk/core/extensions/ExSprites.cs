namespace Vantor.SDK;

/// <summary>Where the pixels of a sprite are in its texture.</summary>
public static partial class ExSprites
{
    /// <summary>Measures a sprite. Returns false when it has no texture.</summary>
    public static bool GetSpriteCache(Sprite _sprite, out SpriteCache _cache)
    {
        _cache = default;
        if (_sprite == null || _sprite.Texture is not { } texture)
            return false;
        var (area, offset) = (_sprite.TextureRect, _sprite.TextureRectOffset);
        _cache = new(ToUV(texture, new(area.Position - offset, _sprite.Rect.Size)), ToUV(texture, area), new(offset - _sprite.Pivot, area.Size));
        return true;
    }

    /// <summary>Returns the texture coordinates with or without the transparent margins. A sprite without a texture gets the whole range.</summary>
    public static Rect UVs(this Sprite _spriteIndex, bool _trimTransparency = true) =>
        !GetSpriteCache(_spriteIndex, out var cache) ? new(0, 0, 1, 1) : _trimTransparency ? cache.UVTrimmed : cache.UVFull;

    /// <summary>Without margins, and some pixels smaller on every side.</summary>
    public static Rect UVs(this Sprite _spriteIndex, Vector2 _pixelOffset)
    {
        var area = _spriteIndex.TextureRect;
        return ToUV(_spriteIndex.Texture, new(area.Position + _pixelOffset, area.Size - _pixelOffset * 2));
    }

    /// <summary>Width and height in pixels, without margins.</summary>
    public static Vector2 Size(this Sprite _sprite) => _sprite.TextureRect.Size;

    /// <summary>Where a sprite lands with its pivot at a position, with y running downwards. A negative scale mirrors it.</summary>
    public static void GetSpriteRect(this Sprite _spriteIndex, Vector2 _position, Vector2 _scale, out Rect _finalRect, out Rect _uvs, bool _trimTransparency = true)
    {
        _finalRect = _uvs = default;
        if (_spriteIndex == null)
            return;
        var (size, offset, pivot) = (_spriteIndex.Size(), _spriteIndex.TextureRectOffset, _spriteIndex.Pivot);
        _finalRect = new(_position + _scale * new Vector2(offset.X - pivot.X, pivot.Y - size.Y - offset.Y), _scale * size);
        _uvs = _spriteIndex.UVs(_trimTransparency);
        if (_scale.X < 0)
            (_finalRect, _uvs) = (MirrorX(_finalRect), MirrorX(_uvs));
        if (_scale.Y < 0)
            (_finalRect, _uvs) = (MirrorY(_finalRect), MirrorY(_uvs));

        static Rect MirrorX(Rect rect) => new(rect.XMax, rect.Y, -rect.Width, rect.Height);
        static Rect MirrorY(Rect rect) => new(rect.X, rect.YMax, rect.Width, -rect.Height);
    }

    /// <summary>Fits a sprite into a rectangle and returns the factor by which it is scaled.</summary>
    public static float GetSpriteRect(this Sprite _spriteIndex, Rect _rect, out Rect _finalRect, out Rect _uvs, bool _trimTransparency = true,
        ExRect.ScaleMode _scaleMode = ExRect.ScaleMode.FitInParent)
    {
        _finalRect = _uvs = default;
        if (_spriteIndex == null || _spriteIndex.Texture == null)
            return 1;
        _uvs = _spriteIndex.UVs(_trimTransparency);
        var size = _uvs.Size * new Vector2(_spriteIndex.Texture.Width, _spriteIndex.Texture.Height);
        _finalRect = _rect.FitInRect(size, _scaleMode);
        return _finalRect.Height / size.Y;
    }

    static Rect ToUV(Texture texture, Rect pixels)
    {
        var size = new Vector2(texture.Width, texture.Height);
        return new(pixels.Position / size, pixels.Size / size);
    }

    /// <summary>The texture coordinates with and without the transparent margins, and the pixels without them as seen from the pivot.</summary>
    public readonly record struct SpriteCache(Rect UVFull, Rect UVTrimmed, Rect SpriteRectPivoted);
}
