namespace Vantor.Engine;

/// <summary>
/// Keeps the loaded <see cref="ContentTexture"/>s within a budget, because many computers have no separate memory for pictures. Textures that are not
/// drawn go first. Then a page that holds mostly unused sprites is retired, and the others in it move to other pages.
/// </summary>
static class TextureMemory
{
    // In frames. While a camera moves, tidying waits, but not for ever.
    const int TidyInterval = 15, LongestWait = 600;
    // In drawings in which something had changed.
    const int OwnTextureLife = 3600;
    const float SpriteSeconds = 3;

    static readonly List<ContentTexture> loaded = [];
    static readonly List<SpritePage> unloadedPages = [];
    static int lastTidy, lastPass;

    // It runs before the meshes of the interface are built.
    static TextureMemory()
    {
        GameLoop.Add(FramePhase.Layout, 5, Tidy);
        GameLoop.Resized += FitBudget;
        FitBudget();
    }

    /// <summary>The budget in bytes. It is exceeded when more than that is on the screen.</summary>
    public static long Budget { get; set; }

    public static long Used { get; private set; }

    /// <summary>Counts a texture that is about to be loaded, and unloads others to make room for it.</summary>
    public static void Add(ContentTexture texture)
    {
        Remove(texture);
        Used += texture.Size;
        UnloadUnseen();
        loaded.Add(texture);
    }

    public static void Remove(ContentTexture texture)
    {
        if (loaded.Remove(texture))
            Used -= texture.Size;
    }

    /// <summary>In a large window, more sprites are drawn whole. With a graphics card all are, and take four times the room.</summary>
    static void FitBudget()
    {
        int share = Drawing.Device is { MipmapsSufficeFrom: float.PositiveInfinity } ? 4 : 1;
        Budget = share * Math.Clamp(GameLoop.ScreenSize.X * GameLoop.ScreenSize.Y * 60L, 52 << 20, 128 << 20);
    }

    /// <summary>Returns the half page with that device's id, or null.</summary>
    public static SpritePage? FindHalfPage(int number)
    {
        foreach (var texture in loaded)
            if (texture.Number == number)
                return texture is SpritePage { IsHalf: true } page ? page : null;
        return null;
    }

    static void UnloadUnseen()
    {
        while (Used > Budget)
        {
            ContentTexture? oldest = null;
            foreach (var texture in loaded)
            {
                // A texture of its own, such as that of the ground, takes far longer to load than a page.
                bool isUnseen = texture.LastPass < Drawing.Pass - (texture is SpritePage ? 1 : OwnTextureLife);
                if (isUnseen && (oldest == null || texture.LastPass < oldest.LastPass))
                    oldest = texture;
            }
            if (oldest == null)
                return;
            Unload(oldest);
        }
    }

    static void Unload(ContentTexture texture)
    {
        texture.Unload();
        if (texture is SpritePage page)
            unloadedPages.Add(page);
    }

    static void Tidy()
    {
        // This can take longer than a frame, which nobody sees while the view stands still.
        bool isStill = FrameTime.Count - Drawing.LastMove > TidyInterval;
        if (Drawing.Pass != lastPass && FrameTime.Count - lastTidy >= (isStill ? TidyInterval : LongestWait))
        {
            (lastTidy, lastPass) = (FrameTime.Count, Drawing.Pass);
            SpritePage.PrepareSpares();
            UnloadUnseen();
            if (Used > Budget)
                UnloadEmptiestPage();
        }
        if (unloadedPages.Count == 0 && !SpriteDetail.HasOutgrown)
            return;
        SpriteDetail.HasOutgrown = false;
        // One sprite of an unloaded page would bring all of it back. Meshes cannot follow a sprite to a new place during a drawing, so that waits until now.
        foreach (var page in unloadedPages)
            page.IsRetired |= page.IsUnloaded;
        if (unloadedPages.Count > 0)
            AtlasSlot.ForgetRetired();
        unloadedPages.Clear();
        UiPainter.CheckTextures();
    }

    static void UnloadEmptiestPage()
    {
        // This also notes the sprites of the interface as needed.
        UiPainter.CheckTextures();
        var (emptiest, mostUnused) = ((SpritePage?)null, 0.4f);
        int seenSince = Drawing.Pass - (int)(SpriteSeconds / Math.Max(FrameTime.RealDelta, 0.001f));
        foreach (var texture in loaded)
            if (texture is SpritePage { IsRetired: false } page && page.ShareUnusedSince(seenSince) is var unused && unused > mostUnused)
                (emptiest, mostUnused) = (page, unused);
        if (emptiest != null)
            Unload(emptiest);
    }
}
