namespace Cloverfold;

/// <summary>
/// Puts off small updates of textures until the window is drawn. The driver can change a texture only when it has finished the last frame, and until
/// then the game prepares the next one.
/// </summary>
sealed class DelayedUpdates(GpuDevice driver)
{
    /// <summary>More than this is not copied. The pages of sprites that come into view in a frame are mostly far smaller.</summary>
    const int MostBytes = 1 << 20;

    readonly List<(int Texture, RectInt Area, int Levels, Range Pixels)> waiting = [];
    byte[] pixels = [];
    int length;

    public void Add(int texture, RectInt area, int levels, ReadOnlySpan<byte> added)
    {
        if (length + added.Length > MostBytes)
        {
            Apply();
            driver.UpdateTexture(texture, area, levels, added);
            return;
        }
        if (length + added.Length > pixels.Length)
            Array.Resize(ref pixels, MostBytes);
        added.CopyTo(pixels.AsSpan(length));
        waiting.Add((texture, area, levels, length..(length += added.Length)));
    }

    /// <summary>Call this before anything is drawn, read or freed.</summary>
    public void Apply()
    {
        foreach (var (texture, area, levels, range) in waiting)
            driver.UpdateTexture(texture, area, levels, pixels.AsSpan(range));
        waiting.Clear();
        length = 0;
    }
}
