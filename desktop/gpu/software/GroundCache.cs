namespace Cloverfold;

/// <summary>
/// Keeps the ground with its lanes and shadows in a texture of the screen's size, because one copy of that costs a fraction of its many layers.
/// The texture wraps around as the camera scrolls. What comes into view or changes is missing in it, and is drawn directly until that becomes too
/// much. It is added between two frames, because the driver must finish a texture before it can copy it. Where water flows, the texture has a
/// hole: the water is drawn first, onto black, and shows through below the shadows.
/// </summary>
sealed class GroundCache(GpuDevice driver, BatchMerger merger)
{
    /// <summary>The texture is brought up to date when this fraction of the screen is missing in it.</summary>
    const int MostMissing = 12;

    readonly ChangedAreas changes = new(mostAreas: 8, tilesPerArea: 24);
    readonly DrawList quads = new();
    readonly List<PixelBox> missing = [];
    readonly HashSet<int> shownTextures = [];
    ScreenList list;
    PixelBox screen;
    Int2 origin, seam;
    Color background;
    int texture, flowStart, flowEnd;
    bool isBehind;

    public void Forget()
    {
        changes.Forget();
        isBehind = false;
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
        if (isBehind) Forget();
        if (wholeScreen != screen)
        {
            if (texture != 0) driver.Free(texture);
            (screen, texture) = (wholeScreen, driver.CreateTarget(wholeScreen.Right, wholeScreen.Top, 1, TextureFilter.Point));
            changes.Forget();
            // The first frame is drawn directly. So the driver compiles all looks for the window at once, and not only when the player zooms.
            return false;
        }
        if (texture == 0) return false;
        (list, background) = (shown, clear);
        shownTextures.Clear();
        foreach (ref readonly var piece in list.Pieces[..list.GroundCount])
        {
            ref readonly var batch = ref list.List.Batches[piece.Batch];
            shownTextures.Add(batch.Texture);
            shownTextures.Add(batch.SecondTexture);
        }
        Scroll(list.Origin);
        FindFlow();
        changes.Begin(screen, origin, background);
        for (int i = 0; i < list.GroundCount; i++) Mark(list.Pieces[i], i >= flowStart && i < flowEnd);
        missing.Clear();
        missing.AddRange(changes.End());
        int missingPixels = 0;
        foreach (var area in missing) missingPixels += area.Area;
        isBehind = missingPixels >= screen.Area / MostMissing;
        if (!isBehind) changes.PutOff();
        return missingPixels < screen.Area / 2;
    }

    /// <summary>
    /// Draws the missing areas into the texture if there are many. Call this after a frame is shown: the driver's threads do it while the next one is
    /// prepared.
    /// </summary>
    public void CatchUp()
    {
        if (!isBehind) return;
        isBehind = false;
        driver.SetTarget(texture, screen.Right, screen.Top, null);
        foreach (var area in missing)
            for (int i = 0; i < 4; i++)
                if (Quarter(i, out var shift).Within(area) is { IsEmpty: false } part)
                    Paint(part, shift);
        driver.Flush();
        driver.SetTarget(0, screen.Right, screen.Top, null);
    }

    /// <summary>Fills an area of the window with the ground.</summary>
    public void Draw(PixelBox area)
    {
        driver.Clear(Color.Black, area == screen ? null : area.Rect);
        merger.Draw(driver, list, flowStart..flowEnd, area);
        driver.Draw(quads, Matrix4x4.Identity, [quads.Batches[0] with { Texture = texture, Look = Look.Sprite, Clip = area.Rect }], quads.Indices);
        foreach (var part in missing)
            if (part.Within(area) is { IsEmpty: false } shown)
            {
                driver.Clear(background, shown.Rect);
                merger.Draw(driver, list, ..list.GroundCount, shown);
            }
    }

    void Scroll(Int2 scrolledTo)
    {
        origin = scrolledTo;
        seam = new((origin.X % screen.Right + screen.Right) % screen.Right, (origin.Y % screen.Top + screen.Top) % screen.Top);
        quads.Clear();
        quads.Use(null, null);
        var size = new Vector2(screen.Right, screen.Top);
        for (int i = 0; i < 4; i++)
        {
            var box = Quarter(i, out var shift);
            var corners = quads.AddQuads(1);
            for (int k = 0; k < 4; k++)
            {
                var pixel = new Vector2(k < 2 ? box.Left : box.Right, k is 1 or 2 ? box.Top : box.Bottom);
                corners[k] = new(new(2 * pixel / size - Vector2.One, 0), Color.White, (pixel + new Vector2(shift.X, shift.Y)) / size);
            }
        }
    }

    /// <summary>One of the four parts into which the texture's edges cut the screen, and how far it is shifted in the texture.</summary>
    PixelBox Quarter(int number, out Int2 shift)
    {
        shift = new(number % 2 * screen.Right - seam.X, number / 2 * screen.Top - seam.Y);
        return screen.Within(screen.Moved(-shift.X, -shift.Y));
    }

    void FindFlow()
    {
        for (flowStart = 0; flowStart < list.GroundCount && !Flows(flowStart);) flowStart++;
        for (flowEnd = flowStart; flowEnd < list.GroundCount && Flows(flowEnd);) flowEnd++;

        bool Flows(int piece) => list.List.Batches[list.Pieces[piece].Batch].Look.HasSteadyAlpha;
    }

    /// <summary>Marks each triangle, because the box around a patch of ground reaches far into the screen as soon as its tip does.</summary>
    void Mark(in ScreenList.Piece piece, bool flows)
    {
        var indices = list.IndicesOf(piece);
        var points = list.PointsFor(piece);
        uint checksum = flows ? piece.Checksum : piece.Checksum + piece.ValuesChecksum;
        for (int i = 0; i < indices.Length; i += 3)
            changes.Mark(PixelBox.Around(points[indices[i]], points[indices[i + 1]], points[indices[i + 2]]), checksum);
    }

    void Paint(PixelBox area, Int2 shift)
    {
        GpuDevice.MoveViewport(screen.Moved(shift.X, shift.Y).Rect);
        driver.Clear(background, area.Moved(shift.X, shift.Y).Rect);
        merger.Draw(driver, list, ..flowStart, area, shift);
        GpuDevice.SetErasing(true);
        merger.Draw(driver, list, flowStart..flowEnd, area, shift);
        GpuDevice.SetErasing(false);
        merger.Draw(driver, list, flowEnd..list.GroundCount, area, shift);
    }
}
