/*
 * Hands out ids for textures and targets, and ignores what it is told to upload, draw or free.
 * Read leaves the caller's pixels as they are. Draw is virtual, so a subclass can look at the draw
 * lists.
 */
namespace Cloverfold.Bench;

/// <summary>A device that draws nothing, so that only the engine's own work is measured.</summary>
class BlindDevice : IDrawDevice
{
    /// <summary>
    /// Textures, alpha textures and targets share this counter, so ids start at 1 and are not used
    /// again after Free.
    /// </summary>
    int last;

    public int MaxTextureSize => 4096;
    public int Generation => 1;
    public int CreateTexture(int width, int height, int levels, TextureWrap wrap, TextureFilter filter, ReadOnlySpan<byte> pixels) => ++last;
    public void UpdateTexture(int texture, RectInt area, int levels, ReadOnlySpan<byte> pixels) { }
    public int CreateAlphaTexture(int width, int height) => ++last;
    public void UpdateAlpha(int texture, RectInt area, ReadOnlySpan<byte> alphas) { }
    public int CreateTarget(int width, int height, int samples) => ++last;
    public void Free(int texture) { }
    public void SetTarget(int target, int width, int height, Color? clear) { }
    public virtual void Draw(DrawList list, in Matrix4x4 toClip) { }
    public void Read(int target, int width, int height, Span<byte> pixels) { }
}
