namespace Cloverfold;

/// <summary>
/// Keeps the ground with its lanes and shadows in a texture of the screen's size, because one copy of that costs a fraction of its many layers.
/// The texture wraps around as the camera scrolls. What comes into view or changes is missing in it, and is drawn directly until that becomes too
/// much. It is added between two frames, because the driver must finish a texture before it can copy it. Where water flows, the texture has a
/// hole: the water is drawn first, onto black, and shows through below the shadows. While the view zooms, the texture is stretched, and another one
/// is drawn in parts to replace it. That holds the water too, which stands still for these few frames.
/// </summary>
sealed class GroundCache(GpuDevice driver, BatchMerger merger)
{
    /// <summary>The texture is brought up to date when this fraction of the screen is missing in it.</summary>
    const int MostMissing = 12;

    /// <summary>While the view zooms, a new texture is drawn in so many parts, one after each frame.</summary>
    const int Parts = 4;

    /// <summary>The texture is not stretched or shrunk more than that.</summary>
    const float MostStretched = 1.5f;

    readonly DrawList quads = new();
    readonly List<PixelBox> missing = [];
    readonly HashSet<int> shownTextures = [];
    // What the next picture shows.
    readonly ScreenList nextList = new();
    Picture picture = new(), next = new();
    ScreenList list;
    PixelBox screen;
    Color background;
    int nextParts = Parts;
    bool isBehind, wasShown;

    sealed class Picture
    {
        public readonly ChangedAreas Changes = new(mostAreas: 8, tilesPerArea: 24);
        public readonly HashSet<uint> Pieces = [];
        public readonly List<PixelBox> Missing = [];
        public int Texture;
        public Int2 Seam;
        public Matrix4x4 View;
        public bool IsEmpty = true, IsStretched;
        // Whether it was drawn for a view that zooms.
        public bool IsForZoom;
    }

    public void Forget()
    {
        picture.Changes.Forget();
        picture.IsEmpty = true;
        isBehind = false;
        nextParts = Parts;
    }

    /// <summary>Call this when a texture has changed.</summary>
    public void Forget(int changed)
    {
        if (shownTextures.Contains(changed)) Forget();
    }

    /// <summary>Takes the ground of a list. Returns false if all of it must be drawn directly.</summary>
    public bool Update(ScreenList shown, PixelBox wholeScreen, Color clear)
    {
        // The last frame was not shown, so what was missing then still is.
        if (!wasShown) Forget();
        wasShown = false;
        if (wholeScreen != screen)
        {
            screen = wholeScreen;
            Forget();
            foreach (var old in (ReadOnlySpan<Picture>)[picture, next])
            {
                if (old.Texture != 0) driver.Free(old.Texture);
                old.Texture = driver.CreateTarget(screen.Right, screen.Top, 1, TextureFilter.Point);
                old.IsStretched = false;
            }
            // The first frame is drawn directly. So the driver compiles all looks for the window at once, and not only when the player zooms.
            return false;
        }
        if (picture.Texture == 0 || next.Texture == 0) return false;
        (list, background) = (shown, clear);
        // The next picture shows the ground as it was some frames ago.
        if (nextParts == Parts) shownTextures.Clear();
        foreach (ref readonly var piece in list.Pieces[..list.GroundCount])
        {
            ref readonly var batch = ref list.List.Batches[piece.Batch];
            shownTextures.Add(batch.Texture);
            shownTextures.Add(batch.SecondTexture);
        }
        missing.Clear();
        if (list.IsZooming || !picture.IsEmpty && !HasSizeOf(picture))
        {
            bool fits = Stretch();
            if (fits || list.IsZooming)
            {
                if (nextParts == Parts || !list.IsZooming && !HasSizeOf(next)) BeginNext();
                return fits;
            }
            Forget();
        }
        return UpdateInPlace();
    }

    /// <summary>
    /// Draws the missing areas into the texture if there are many. Call this after a frame is shown: the driver's threads do it while the next one is
    /// prepared. Returns whether the window must be drawn anew, because its ground is no longer stretched.
    /// </summary>
    public bool CatchUp()
    {
        wasShown = true;
        if (isBehind)
        {
            isBehind = false;
            Paint(picture, list, missing);
            picture.Missing.Clear();
        }
        else if (nextParts < Parts)
        {
            Paint(next, nextList, [screen.Within(new(0, screen.Top * nextParts / Parts, screen.Right, screen.Top * ++nextParts / Parts))]);
            if (nextParts < Parts) return false;
            (picture, next) = (next, picture);
            picture.IsEmpty = false;
            return HasSizeOf(picture);
        }
        return false;
    }

    /// <summary>Fills an area of the window with the ground.</summary>
    public void Draw(PixelBox area)
    {
        driver.Clear(Color.Black, area == screen ? null : area.Rect);
        if (!picture.IsForZoom) merger.Draw(driver, list, FlowOf(list), area);
        driver.Draw(quads, Matrix4x4.Identity, [quads.Batches[0] with { Texture = picture.Texture, Look = Look.Sprite, Clip = area.Rect }], quads.Indices);
        foreach (var part in missing)
            if (part.Within(area) is { IsEmpty: false } shown)
            {
                driver.Clear(background, shown.Rect);
                merger.Draw(driver, list, ..list.GroundCount, shown);
            }
    }

    /// <summary>Whether a picture can show the ground of the present view without being stretched.</summary>
    bool HasSizeOf(Picture other) => !other.IsForZoom && other.View with { Translation = default } == list.ToClip with { Translation = default };

    bool UpdateInPlace()
    {
        picture.IsEmpty = false;
        Show(picture);
        Fit(1, default, TextureFilter.Point);
        missing.AddRange(picture.Changes.End());
        int missingPixels = 0;
        foreach (var area in missing) missingPixels += area.Area;
        isBehind = missingPixels >= screen.Area / MostMissing;
        if (!isBehind) picture.Changes.PutOff();
        picture.Missing.Clear();
        picture.Missing.AddRange(missing);
        return missingPixels < screen.Area / 2;
    }

    /// <summary>Notes what a picture will show when what is missing in it is drawn.</summary>
    void Show(Picture shown)
    {
        (shown.View, shown.IsForZoom) = (list.ToClip, list.IsZooming);
        shown.Seam = list.IsZooming ? default : new((list.Origin.X % screen.Right + screen.Right) % screen.Right, (list.Origin.Y % screen.Top + screen.Top) % screen.Top);
        shown.Pieces.Clear();
        shown.Changes.Begin(screen, list.Origin, background);
        var flow = FlowOf(list);
        for (int i = 0; i < list.GroundCount; i++)
        {
            shown.Pieces.Add(list.Pieces[i].Checksum);
            Mark(shown.Changes, list.Pieces[i], i >= flow.Start.Value && i < flow.End.Value);
        }
    }

    /// <summary>Begins to draw the ground as the list shows it.</summary>
    void BeginNext()
    {
        nextParts = 0;
        nextList.CopyGround(list);
        Show(next);
        next.Missing.Clear();
    }

    /// <summary>Fits the picture into a view of another size. Returns false if too little of it can be used.</summary>
    bool Stretch()
    {
        Matrix4x4 from = picture.View, to = list.ToClip;
        float scale = MathF.Sqrt((to.M12 * to.M12 + to.M22 * to.M22 + to.M32 * to.M32) / (from.M12 * from.M12 + from.M22 * from.M22 + from.M32 * from.M32));
        if (picture.IsEmpty || !(scale is > 1 / MostStretched and < MostStretched)) return false;
        var offset = (new Vector2(to.M41, to.M42) + Vector2.One - (new Vector2(from.M41, from.M42) + Vector2.One) * scale) * new Vector2(screen.Right, screen.Top) / 2;
        Fit(scale, offset, TextureFilter.Smooth);
        // The filter mixes the outermost pixels with those of the opposite edge.
        Vector2 low = Vector2.One * scale + offset, high = new Vector2(screen.Right - 1, screen.Top - 1) * scale + offset;
        var covered = screen.Within(new((int)MathF.Ceiling(low.X), (int)MathF.Ceiling(low.Y), (int)MathF.Floor(high.X), (int)MathF.Floor(high.Y)));
        if (covered.IsEmpty || covered.Area < screen.Area / 2) return false;
        AddMissing(new(0, 0, screen.Right, covered.Bottom));
        AddMissing(new(0, covered.Top, screen.Right, screen.Top));
        AddMissing(new(0, covered.Bottom, covered.Left, covered.Top));
        AddMissing(new(covered.Right, covered.Bottom, screen.Right, covered.Top));
        foreach (var area in picture.Missing)
            AddMissing(PixelBox.Around(new Vector2(area.Left - 1, area.Bottom - 1) * scale + offset, new Vector2(area.Right + 1, area.Top + 1) * scale + offset).Within(covered));
        list.SetAside(picture.Pieces, covered);
        return true;

        void AddMissing(PixelBox area)
        {
            if (!area.IsEmpty) missing.Add(area);
        }
    }

    /// <summary>Lays the picture's four parts onto the screen.</summary>
    void Fit(float scale, Vector2 offset, TextureFilter filter)
    {
        if (picture.IsStretched != (filter == TextureFilter.Smooth))
        {
            picture.IsStretched = !picture.IsStretched;
            GpuDevice.SetFilter(picture.Texture, filter);
        }
        var size = new Vector2(screen.Right, screen.Top);
        quads.Clear();
        quads.Use(null, null);
        for (int i = 0; i < 4; i++)
        {
            var box = Quarter(picture, i, out var shift);
            var corners = quads.AddQuads(1);
            for (int k = 0; k < 4; k++)
            {
                var pixel = new Vector2(k < 2 ? box.Left : box.Right, k is 1 or 2 ? box.Top : box.Bottom);
                var place = (pixel * scale + offset) * 2 / size - Vector2.One;
                corners[k] = new(new(place, 0), Color.White, (pixel + new Vector2(shift.X, shift.Y)) / size);
            }
        }
    }

    /// <summary>One of the four parts into which the texture's edges cut the screen, and how far it is shifted in the texture.</summary>
    PixelBox Quarter(Picture shown, int number, out Int2 shift)
    {
        shift = new(number % 2 * screen.Right - shown.Seam.X, number / 2 * screen.Top - shown.Seam.Y);
        return screen.Within(screen.Moved(-shift.X, -shift.Y));
    }

    static Range FlowOf(ScreenList list)
    {
        int start = 0;
        while (start < list.GroundCount && !Flows(start)) start++;
        int end = start;
        while (end < list.GroundCount && Flows(end)) end++;
        return start..end;

        bool Flows(int piece) => list.List.Batches[list.Pieces[piece].Batch].Look.HasSteadyAlpha;
    }

    /// <summary>Marks each triangle, because the box around a patch of ground reaches far into the screen as soon as its tip does.</summary>
    void Mark(ChangedAreas changes, in ScreenList.Piece piece, bool flows)
    {
        var indices = list.IndicesOf(piece);
        var points = list.PointsFor(piece);
        uint checksum = flows ? piece.Checksum : piece.Checksum + piece.ValuesChecksum;
        for (int i = 0; i < indices.Length; i += 3)
            changes.Mark(PixelBox.Around(points[indices[i]], points[indices[i + 1]], points[indices[i + 2]]), checksum);
    }

    /// <summary>Draws areas of the screen into a picture.</summary>
    void Paint(Picture target, ScreenList ground, List<PixelBox> areas)
    {
        driver.SetTarget(target.Texture, screen.Right, screen.Top, null);
        foreach (var area in areas)
            for (int i = 0; i < 4; i++)
                if (Quarter(target, i, out var shift).Within(area) is { IsEmpty: false } part)
                    Paint(ground, part, shift, target.IsForZoom);
        driver.Flush();
        driver.SetTarget(0, screen.Right, screen.Top, null);
    }

    void Paint(ScreenList ground, PixelBox area, Int2 shift, bool withWater)
    {
        var flow = withWater ? ..0 : FlowOf(ground);
        GpuDevice.MoveViewport(screen.Moved(shift.X, shift.Y).Rect);
        driver.Clear(background, area.Moved(shift.X, shift.Y).Rect);
        merger.Draw(driver, ground, ..flow.Start, area, shift);
        GpuDevice.SetErasing(true);
        merger.Draw(driver, ground, flow, area, shift);
        GpuDevice.SetErasing(false);
        merger.Draw(driver, ground, flow.End..ground.GroundCount, area, shift);
    }
}
