namespace Vantor.Engine;

/// <summary>
/// What draws: the graphics card, or a stand-in that records. All pictures are premultiplied RGBA with the bottom row first, and
/// all points count from the bottom left. Textures and targets are known by numbers above 0.
/// </summary>
public interface IDrawDevice
{
    /// <summary>The greatest width and height of a texture.</summary>
    int MaxTextureSize { get; }

    /// <summary>Changes when the device lost everything it held; all must then be created anew.</summary>
    int Generation { get; }

    /// <summary>Makes a texture from its full size and <paramref name="levels"/> - 1 halvings of it, one after the other. Without pixels it waits for them.</summary>
    int CreateTexture(int width, int height, int levels, TextureWrap wrap, TextureFilter filter, ReadOnlySpan<byte> pixels);

    /// <summary>Replaces a part of a texture and of its first halvings. Those must not cut pixels in two.</summary>
    void UpdateTexture(int texture, RectInt area, int levels, ReadOnlySpan<byte> pixels);

    /// <summary>Makes a texture that can be drawn into.</summary>
    int CreateTarget(int width, int height, int samples);

    /// <summary>Frees a texture or a target.</summary>
    void Free(int texture);

    /// <summary>Draws from now on into the target, or the window if 0, after filling it with a colour if one is given.</summary>
    void SetTarget(int target, int width, int height, Color? clear);

    /// <summary>Draws a list; the matrix takes its points to -1..1 on each axis.</summary>
    void Draw(DrawList list, in Matrix4x4 toClip);

    /// <summary>Reads what was drawn into a target, or the window if 0.</summary>
    void Read(int target, int width, int height, Span<byte> pixels);
}
