namespace Vantor.Engine;

/// <summary>
/// Textures that are filled with atlas sprites as they are first needed. Sprites that appear together thus share a texture and a batch, and sprites
/// that are never shown cost neither time nor memory.
/// </summary>
sealed class SpritePages
{
    readonly List<SpritePage> pages = [];
    int made;

    /// <summary>The pages of all built-in atlases.</summary>
    public static SpritePages Common { get; } = new();

    /// <summary>Finds a place for a sprite.</summary>
    /// <param name="size">As <see cref="SpritePage.SizeOf"/> gives it.</param>
    /// <param name="isHalf">Whether its mipmaps are enough.</param>
    /// <param name="read">Reads the pixels, whenever the device needs them.</param>
    public SpritePlace Add(Int2 size, bool isHalf, SpritePage.Reader read)
    {
        pages.RemoveAll(static page => page.IsRetired);
        foreach (var known in pages)
            if (known.IsHalf == isHalf && !known.IsUnloaded && known.Add(size, read) is { } place)
                return place;
        var page = SpritePage.For(size, isHalf);
        // Diagnostics recognise the pages of one atlas by this form of name.
        page.ObjectName = $"sactx-{made++}-sprites-page";
        pages.Add(page);
        return page.Add(size, read)!;
    }

    public void Destroy()
    {
        foreach (var page in pages)
            EngineObject.DestroyNow(page);
        pages.Clear();
    }
}
