namespace Vantor.SDK;

/// <summary>Where the pixels of a sprite are in its texture.</summary>
public static class ExSprites
{
    /// <summary>In parts of the texture, with or without the clear margins. All of it for a sprite without a texture.</summary>
    public static Rect UVs(this Sprite _spriteIndex, bool _trimTransparency = true)
    {
        if (_spriteIndex == null || _spriteIndex.Texture is not { } texture)
            return new(0, 0, 1, 1);
        var area = _spriteIndex.TextureRect;
        return ToUV(texture, _trimTransparency ? area : new(area.Position - _spriteIndex.TextureRectOffset, _spriteIndex.Rect.Size));
    }

    /// <summary>Without margins, and some pixels smaller on every side.</summary>
    public static Rect UVs(this Sprite _spriteIndex, Vector2 _pixelOffset)
    {
        var area = _spriteIndex.TextureRect;
        return ToUV(_spriteIndex.Texture, new(area.Position + _pixelOffset, area.Size - _pixelOffset * 2));
    }

    /// <summary>Width and height in pixels, without margins.</summary>
    public static Vector2 Size(this Sprite _sprite) => _sprite.TextureRect.Size;

    static Rect ToUV(Texture texture, Rect pixels)
    {
        var size = new Vector2(texture.Width, texture.Height);
        return new(pixels.Position / size, pixels.Size / size);
    }
}
