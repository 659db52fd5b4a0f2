using System.Runtime.InteropServices;

namespace Cloverfold;

/// <summary>
/// Saves work where the processor draws in place of a graphics card. It collects the lists of a frame, and then draws only the areas of the
/// window that have changed, in few batches and with cached ground. That driver keeps the window's picture from one frame to the next.
/// </summary>
sealed class SoftwareDevice : IDrawDevice
{
    /// <summary>The driver prepares no more pictures than this at the same time.</summary>
    const int DriverScenes = 8;

    readonly GpuDevice driver;
    readonly GroundCache ground;
    readonly DelayedUpdates updates;
    readonly List<ScreenList> lists = [];
    readonly ChangedAreas changes = new(mostAreas: 8, tilesPerArea: 48);
    readonly BatchMerger merger = new();
    PixelBox screen;
    Color background;
    int listCount, framesUntilReturn, spot;
    bool drawsToWindow, hasFreed;

    public SoftwareDevice(GpuDevice driver) => (this.driver, ground, updates, Pages) = (driver, new(driver, merger), new(driver), new(driver));

    /// <summary>Whether a camera has moved or zoomed in the last frame.</summary>
    public bool ViewMoved { get; private set; }

    public FittedPages Pages { get; }

    /// <summary>Raised before the first change to the window's picture in a frame.</summary>
    public event Action WillDraw;

    public int MaxTextureSize => driver.MaxTextureSize;
    public int Generation => driver.Generation;
    public float MipmapsSufficeFrom => driver.MipmapsSufficeFrom;

    public int CreateTexture(int width, int height, int levels, TextureWrap wrap, TextureFilter filter, ReadOnlySpan<byte> pixels)
    {
        NativeHeap.GiveWarm(BytesOf(width, height, levels));
        int texture = driver.CreateTexture(width, height, levels, wrap, filter, pixels);
        // Only pages of sprites have mipmaps and come without pixels.
        if (levels > 1 && pixels.IsEmpty)
            Pages.Add(texture, width, height);
        return texture;
    }

    public Task ExpectTexture(int width, int height, int levels) => NativeHeap.WarmUp(BytesOf(width, height, levels));

    /// <summary>
    /// The exact size of the driver's block, which fills up rows to 16 pixels and their number to 4. Had a larger one been prepared, another free part
    /// of the heap might fit better.
    /// </summary>
    public static int BytesOf(int width, int height, int levels)
    {
        int bytes = 0;
        for (int level = 0; level < levels; level++)
            bytes += ((width >> level) + 15 & -16) * ((height >> level) + 3 & -4) * 4;
        return bytes;
    }

    public int CreateTarget(int width, int height, int samples)
    {
        NativeHeap.GiveWarm(BytesOf(width, height, 1));
        return driver.CreateTarget(width, height, samples);
    }

    public void UpdateTexture(int texture, RectInt area, int levels, ReadOnlySpan<byte> pixels)
    {
        changes.Forget();
        // A page of sprites that is used again is filled from its corner.
        if (area is { X: 0, Y: 0 })
            ForgetAll(texture);
        // Otherwise only pages of sprites are updated with levels, and only where they were empty.
        if (levels == 1)
            ground.Forget(texture);
        updates.Add(texture, area, levels, pixels);
        Pages.Change(texture, new(area));
    }

    public int CreateAlphaTexture(int width, int height) => driver.CreateAlphaTexture(width, height);

    public void UpdateAlpha(int texture, RectInt area, ReadOnlySpan<byte> alphas)
    {
        changes.Forget();
        // A texture of glyphs that is used again is filled from its corner.
        if (area is { X: 0, Y: 0 })
            ForgetAll(texture);
        ground.Forget(texture);
        driver.UpdateAlpha(texture, area, alphas);
    }

    public void Free(int texture)
    {
        // A list that stands still may show this texture, and the next texture may get its number.
        ForgetAll(texture);
        Pages.Remove(texture);
        updates.Apply();
        driver.Free(texture);
        hasFreed = true;
    }

    public void SetTarget(int target, int width, int height, Color? clear)
    {
        drawsToWindow = target == 0;
        if (!drawsToWindow)
        {
            changes.Forget();
            ground.Forget();
            updates.Apply();
            driver.SetTarget(target, width, height, clear);
        }
        else if (clear is { } color)
        {
            // The lists are read only now, so none of them goes on showing the former copy.
            if (ViewMoved && Pages.Begin() is > 0 and var former)
                ForgetAll(former);
            (screen, background, listCount, ViewMoved) = (new(0, 0, width, height), color, 0, false);
        }
    }

    public void Draw(DrawList list, in Matrix4x4 toClip)
    {
        if (!drawsToWindow)
        {
            driver.Draw(list, toClip);
            // The driver's threads draw it while the game goes on. Otherwise a sprite that is loaded next may have to wait for all of it.
            driver.Flush();
            return;
        }
        if (listCount == lists.Count)
            lists.Add(new());
        var shown = lists[listCount++];
        var before = shown.ToClip;
        shown.Read(list, toClip, screen, Pages);
        ViewMoved |= shown.ToClip != before;
    }

    public void EndFrame()
    {
        WillDraw?.Invoke();
        updates.Apply();
        var shown = CollectionsMarshal.AsSpan(lists)[..listCount];
        Pages.Update(screen, mayBegin: ViewMoved);
        var areas = FindChanges(shown);
        if (areas.IsEmpty)
            return;
        bool hasGround = shown is [{ GroundCount: > 0 }, ..];
        if (!hasGround)
            ground.Forget();
        hasGround = hasGround && ground.Update(shown[0], screen, background);
        driver.SetTarget(0, screen.Right, screen.Top, null);
        foreach (var area in areas)
        {
            if (hasGround)
            {
                ground.Draw(area);
                // The driver's threads begin with the ground, while this one prepares the rest.
                if (area == screen)
                    driver.Flush();
            }
            else
                driver.Clear(background, area == screen ? null : area.Rect);
            for (int i = 0; i < shown.Length; i++)
                merger.Draw(driver, shown[i], (hasGround && i == 0 ? shown[i].GroundCount : 0).., area);
        }
        if (hasFreed)
            LetGoOfFreed();
        // The frame may be shown later, but its threads begin now.
        driver.Flush();
    }

    /// <summary>
    /// The driver has several scenes, into which it collects triangles. Each holds the textures that it drew until it is used again, but most are
    /// only used while the threads are busy with the others. They are busy now, so a few tiny pictures go through all of them.
    /// </summary>
    void LetGoOfFreed()
    {
        hasFreed = false;
        framesUntilReturn = 3;
        if (spot == 0)
            spot = driver.CreateTarget(1, 1, 1);
        for (int i = 0; i < DriverScenes; i++)
        {
            driver.SetTarget(spot, 1, 1, i % 2 == 0 ? Color.Black : Color.White);
            driver.Flush();
        }
        driver.SetTarget(0, screen.Right, screen.Top, null);
    }

    /// <summary>Call this after the frame is shown. It does what that need not wait for.</summary>
    public void AfterShow()
    {
        if (ground.CatchUp())
            changes.Forget();
        // It takes some milliseconds, which a moving view cannot spare.
        if (framesUntilReturn > 0 && !ViewMoved && --framesUntilReturn == 0)
            NativeHeap.ReturnLargeParts();
    }

    public void Read(int target, int width, int height, Span<byte> pixels)
    {
        updates.Apply();
        driver.Read(target, width, height, pixels);
    }

    ReadOnlySpan<PixelBox> FindChanges(ReadOnlySpan<ScreenList> shown)
    {
        if (ViewMoved)
        {
            changes.Forget();
            return new(ref screen);
        }
        changes.Begin(screen, default, background);
        foreach (var list in shown)
            foreach (ref readonly var piece in list.Pieces)
                changes.Mark(piece.Box, piece.Checksum + piece.ValuesChecksum);
        return changes.End();
    }

    void ForgetAll(int texture)
    {
        foreach (var list in lists)
            list.Forget();
        changes.Forget();
        ground.Forget(texture);
    }
}
