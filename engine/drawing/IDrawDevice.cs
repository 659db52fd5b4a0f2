namespace Vantor.Engine;

/// <summary>
/// The drawing back end: the graphics card, or a recorder for tests. All pictures are premultiplied RGBA with the bottom row first, and all
/// coordinates start at the bottom left. Textures and targets have ids above 0.
/// </summary>
public interface IDrawDevice
{
    /// <summary>The greatest width and height of a texture.</summary>
    int MaxTextureSize { get; }

    /// <summary>Changes when the device has lost its resources, which must then be created again.</summary>
    int Generation { get; }

    /// <summary>
    /// When a picture is drawn with at least so many of its pixels for one on the screen, the device reads only its mipmaps. Infinity means that
    /// the whole picture shall always be there.
    /// </summary>
    float MipmapsSufficeFrom => float.PositiveInfinity;

    /// <summary>Creates a texture from its pixels followed by <paramref name="levels"/> - 1 mipmaps. The pixels may be left out and uploaded later.</summary>
    int CreateTexture(int width, int height, int levels, TextureWrap wrap, TextureFilter filter, ReadOnlySpan<byte> pixels);

    /// <summary>Replaces an area of a texture and of its first mipmaps. The area must be aligned to whole pixels on each of these levels.</summary>
    void UpdateTexture(int texture, RectInt area, int levels, ReadOnlySpan<byte> pixels);

    /// <summary>Creates an empty texture that is white and stores only the alpha of its pixels, in one byte each.</summary>
    int CreateAlphaTexture(int width, int height);

    /// <summary>Replaces an area of a texture that <see cref="CreateAlphaTexture"/> has created.</summary>
    void UpdateAlpha(int texture, RectInt area, ReadOnlySpan<byte> alphas);

    /// <summary>Makes a transparent texture that can be drawn into.</summary>
    int CreateTarget(int width, int height, int samples);

    /// <summary>Frees a texture or a target.</summary>
    void Free(int texture);

    /// <summary>Selects the target to draw into (0 is the window), and clears it if a colour is given.</summary>
    void SetTarget(int target, int width, int height, Color? clear);

    /// <summary>Draws a list; the matrix takes its points to -1..1 on each axis.</summary>
    void Draw(DrawList list, in Matrix4x4 toClip);

    /// <summary>Called after the last list of a frame. A device may put off drawing into the window until then.</summary>
    void EndFrame() { }

    /// <summary>Reads what was drawn into a target, or the window if 0.</summary>
    void Read(int target, int width, int height, Span<byte> pixels);
}
