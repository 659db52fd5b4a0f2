namespace Cloverfold;

/// <summary>
/// Keeps copies of the pages of sprites, as large as the view shows them. Such a copy need not be filtered, which takes most of the time that a
/// sprite costs. Copies are only begun while the view moves, because they shift the sprites by up to half a pixel.
/// </summary>
sealed class FittedPages(GpuDevice driver)
{
    /// <summary>A page is copied when sprites of one size cover this fraction of the screen.</summary>
    const int LeastShown = 12;

    /// <summary>Each copy makes a frame or two longer. So after one, so many frames pass until the next is begun.</summary>
    const int FramesBetween = 5;

    readonly Dictionary<int, Page> pages = [];
    readonly DrawList quad = new();

    // The copy that is begun next, once the system has handed out the memory for it.
    (Page Of, Int2 Size, Task Memory) next;
    int framesToWait;

    sealed class Page
    {
        public Int2 Size, CopySize, WantedSize;
        public int Copy, Votes;
        public PixelBox Missing;
        public bool IsPainted;
    }

    public void Add(int texture, int width, int height) => pages[texture] = new() { Size = new(width, height) };

    /// <summary>Call this when an area of a texture has changed.</summary>
    public void Change(int texture, PixelBox area)
    {
        if (pages.TryGetValue(texture, out var page) && page.Copy != 0)
            page.Missing = page.Missing.IsEmpty ? area : page.Missing.With(area);
    }

    public void Remove(int texture)
    {
        if (pages.Remove(texture, out var page) && page.Copy != 0)
            driver.Free(page.Copy);
    }

    /// <summary>Returns the copy in which a sprite has its size on the screen, or 0.</summary>
    /// <param name="size">The size that the whole page would have on the screen.</param>
    /// <param name="area">The pixels that the sprite covers.</param>
    public int CopyFor(int texture, Vector2 size, int area)
    {
        if (!pages.TryGetValue(texture, out var page))
            return 0;
        var rounded = new Int2(Maths.ToInt(size.X), Maths.ToInt(size.Y));
        // The size that most pixels have keeps some votes.
        if (rounded == page.WantedSize)
            page.Votes += area;
        else if ((page.Votes -= area) < 0)
            (page.WantedSize, page.Votes) = (rounded, -page.Votes);
        return page.IsPainted && rounded == page.CopySize ? page.Copy : 0;
    }

    /// <summary>Brings the copies up to date. A new one is used from the next frame on, because the driver must finish it first.</summary>
    public void Update(PixelBox screen, bool mayBegin)
    {
        if (framesToWait > 0)
            framesToWait--;
        foreach (var (texture, page) in pages)
        {
            if (mayBegin && framesToWait == 0 && next.Memory == null && page.WantedSize != page.CopySize && page.Votes > screen.Area / LeastShown
                && (long)page.WantedSize.X * page.WantedSize.Y <= screen.Area)
                next = (page, page.WantedSize, NativeHeap.WarmUp(BytesOf(page.WantedSize)));
            page.Votes = 0;
            if (page.Missing.IsEmpty)
                continue;
            Paint(texture, page);
            (page.Missing, page.IsPainted) = (default, true);
        }
    }

    /// <summary>
    /// Makes the next copy if its memory is ready. Returns the former copy of that page, which is free and which no list may show any more, or 0.
    /// </summary>
    public int Begin()
    {
        if (next.Memory is not { IsCompleted: true })
            return 0;
        var (page, size, _) = next;
        next = default;
        framesToWait = FramesBetween;
        NativeHeap.GiveWarm(BytesOf(size));
        if (!pages.ContainsValue(page))
            return 0;
        int former = page.Copy;
        if (former != 0)
            driver.Free(former);
        page.IsPainted = false;
        (page.Copy, page.CopySize) = (driver.CreateTarget(size.X, size.Y, 1, TextureFilter.Point), size);
        page.Missing = page.Copy != 0 ? new(0, 0, page.Size.X, page.Size.Y) : default;
        return former;
    }

    static int BytesOf(Int2 size) => SoftwareDevice.BytesOf(size.X, size.Y, 1);

    void Paint(int texture, Page page)
    {
        if (quad.Batches.IsEmpty)
        {
            quad.Use(null, null);
            var corners = quad.AddQuads(1);
            for (int i = 0; i < 4; i++)
            {
                var corner = new Vector2(i / 2, i is 1 or 2 ? 1 : 0);
                corners[i] = new(new(corner * 2 - Vector2.One, 0), Color.White, corner);
            }
        }
        var scale = new Vector2(page.CopySize.X, page.CopySize.Y) / new Vector2(page.Size.X, page.Size.Y);
        // The filter reaches one pixel further.
        var (from, to) = (new Vector2(page.Missing.Left - 1, page.Missing.Bottom - 1), new Vector2(page.Missing.Right + 1, page.Missing.Top + 1));
        var area = PixelBox.Around(from * scale, to * scale);
        var clip = area.Within(new(0, 0, page.CopySize.X, page.CopySize.Y)).Rect;
        driver.SetTarget(page.Copy, page.CopySize.X, page.CopySize.Y, null);
        driver.Clear(Color.Clear, clip);
        driver.Draw(quad, Matrix4x4.Identity, [quad.Batches[0] with { Texture = texture, Look = Look.Sprite, Clip = clip }], quad.Indices);
    }
}
