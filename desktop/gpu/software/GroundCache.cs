namespace Cloverfold;

/// <summary>
/// Keeps the ground with its lanes and shadows in a texture of the screen's size, because one copy of that costs a fraction of its many layers.
/// What comes into view or changes is missing in it, and is drawn directly until that becomes too much. It is added between two frames, because the
/// driver must finish a texture before it can copy it. Where water flows, the texture has a hole: the water is drawn first, onto black, and shows
/// through below the shadows. While the view zooms, the texture is stretched, and another one is drawn in parts to replace it. That holds the water
/// too, which stands still for these few frames.
/// </summary>
sealed class GroundCache(GpuDevice driver, BatchMerger merger)
{
    /// <summary>The texture is brought up to date when this fraction of the screen is missing in it.</summary>
    const int MostMissing = 12;

    /// <summary>While the view zooms, the next texture is drawn in so many parts, one after each frame.</summary>
    const int Parts = 4;

    /// <summary>The texture is not shown larger or smaller than this.</summary>
    const float MostStretched = 1.5f;

    /// <summary>A piece that has just left the screen, or comes next, may still touch so many pixels of its edge.</summary>
    const int LeastSeen = 4;

    readonly List<PixelBox> missing = [];
    readonly AreaSet changed = new(mostAreas: 8, areaCost: 6000);
    readonly HashSet<int> shownTextures = [];
    // The ground that is drawn into the next picture.
    readonly ScreenList nextList = new();
    GroundPicture picture = new(driver), next = new(driver);
    ScreenList list;
    PixelBox screen;
    Color background;
    // How the picture lies on the screen.
    (float Scale, Vector2 Corner) place;
    int nextParts = Parts;
    bool isBehind, wasShown;

    public void Forget()
    {
        picture.Forget();
        isBehind = false;
        nextParts = Parts;
    }

    /// <summary>Call this when a texture has changed.</summary>
    public void Forget(int changed)
    {
        if (shownTextures.Contains(changed))
            Forget();
    }

    /// <summary>Takes the ground of a list. Returns false if all of it must be drawn directly.</summary>
    public bool Update(ScreenList shown, PixelBox wholeScreen, Color clear)
    {
        // The last frame was not shown, so what was missing then still is.
        if (!wasShown)
            Forget();
        wasShown = false;
        if (wholeScreen != screen)
        {
            screen = wholeScreen;
            picture.Resize(screen);
            next.Resize(screen);
            Forget();
            // The first frame is drawn directly. So the driver compiles all looks for the window at once, and not only when the player zooms.
            return false;
        }
        if (picture.Texture == 0 || next.Texture == 0)
            return false;
        (list, background) = (shown, clear);
        // The next picture shows the ground as it was some frames ago.
        if (nextParts == Parts)
            shownTextures.Clear();
        foreach (ref readonly var piece in list.Pieces[..list.GroundCount])
        {
            ref readonly var batch = ref list.List.Batches[piece.Batch];
            shownTextures.Add(batch.Texture);
            shownTextures.Add(batch.SecondTexture);
        }
        missing.Clear();
        if (!list.IsZooming && picture.HasSizeOf(list))
            return UpdateInPlace();
        if (nextParts == Parts || !list.IsZooming && !next.HasSizeOf(list))
            BeginNext();
        bool fits = Stretch();
        if (fits || list.IsZooming)
            return fits;
        Forget();
        return UpdateInPlace();
    }

    /// <summary>
    /// Draws what is missing in the texture if that is much, or a part of the next one. Call this after a frame is shown: the driver's threads do it
    /// while the next frame is prepared. Returns whether the window must be drawn anew, because its ground is no longer stretched.
    /// </summary>
    public bool CatchUp()
    {
        wasShown = true;
        if (isBehind)
        {
            isBehind = false;
            Paint(picture, list, missing);
        }
        else if (nextParts < Parts)
        {
            Paint(next, nextList, [new(0, screen.Top * nextParts / Parts, screen.Right, screen.Top * ++nextParts / Parts)]);
            if (nextParts < Parts)
                return false;
            (picture, next) = (next, picture);
            return picture.HasSizeOf(list);
        }
        return false;
    }

    /// <summary>Fills an area of the window with the ground.</summary>
    public void Draw(PixelBox area)
    {
        driver.Clear(Color.Black, area == screen ? null : area.Rect);
        if (!picture.IsForZoom)
            merger.Draw(driver, list, list.Flow, area);
        picture.Draw(area, place.Scale, place.Corner);
        foreach (var part in missing)
            if (part.Within(area) is { IsEmpty: false } shown)
            {
                driver.Clear(background, shown.Rect);
                merger.Draw(driver, list, ..list.GroundCount, shown);
            }
    }

    bool UpdateInPlace()
    {
        place = (1, default);
        var areas = picture.Take(list, background);
        missing.AddRange(areas);
        int missingPixels = 0;
        foreach (var area in missing)
            missingPixels += area.Area;
        isBehind = missingPixels >= screen.Area / MostMissing;
        if (!isBehind)
            picture.PutOff(areas);
        return missingPixels < screen.Area / 2;
    }

    void BeginNext()
    {
        nextParts = 0;
        nextList.CopyGround(list);
        next.Take(list, background);
    }

    /// <summary>Fits the picture into a view of another size. Returns false if too little of it can be used.</summary>
    bool Stretch()
    {
        place = picture.FitTo(list);
        var (scale, corner) = place;
        if (!(scale is > 1 / MostStretched and < MostStretched) || !ShowsSameScene())
            return false;
        // The filter mixes the outermost pixels with those of the opposite edge.
        Vector2 low = Vector2.One * scale + corner, high = new Vector2(screen.Right - 1, screen.Top - 1) * scale + corner;
        var covered = screen.Within(new((int)MathF.Ceiling(low.X), (int)MathF.Ceiling(low.Y), (int)high.X, (int)high.Y));
        if (covered.IsEmpty || covered.Area < screen.Area / 2)
            return false;
        AddMissing(new(0, 0, screen.Right, covered.Bottom));
        AddMissing(new(0, covered.Top, screen.Right, screen.Top));
        AddMissing(new(0, covered.Bottom, covered.Left, covered.Top));
        AddMissing(new(covered.Right, covered.Bottom, screen.Right, covered.Top));
        list.SetAside(picture.Pieces.Keys, covered);
        changed.Clear();
        foreach (var area in picture.Missing)
            AddChanged(Place(area), 0);
        // A sprite that has moved to another page, or has left, must not be seen below what is drawn now. That would make shadows darker.
        foreach (var (checksum, box) in picture.Pieces)
            if (!list.Shows(checksum))
                AddChanged(Place(box), LeastSeen);
        foreach (ref readonly var piece in list.Pieces[..list.GroundCount])
            if (!picture.Pieces.ContainsKey(piece.Checksum))
                AddChanged(piece.Box, LeastSeen);
        changed.Limit(screen);
        if (changed.Areas.Contains(screen))
            return false;
        missing.AddRange(changed.Areas);
        return true;

        PixelBox Place(PixelBox area)
        {
            Vector2 from = new(area.Left - 1, area.Bottom - 1), to = new(area.Right + 1, area.Top + 1);
            return PixelBox.Around(from * scale + corner, to * scale + corner);
        }

        void AddChanged(PixelBox area, int least)
        {
            var shown = area.Within(covered);
            if (shown.Right - shown.Left > least && shown.Top - shown.Bottom > least)
                changed.Add(shown);
        }

        void AddMissing(PixelBox area)
        {
            if (!area.IsEmpty)
                missing.Add(area);
        }

        bool ShowsSameScene()
        {
            foreach (ref readonly var piece in list.Pieces[..list.GroundCount])
                if (picture.Pieces.ContainsKey(piece.Checksum))
                    return true;
            return false;
        }
    }

    /// <summary>Draws areas of the screen into a picture.</summary>
    void Paint(GroundPicture target, ScreenList ground, List<PixelBox> areas)
    {
        driver.SetTarget(target.Texture, screen.Right, screen.Top, null);
        foreach (var area in areas)
            for (int i = 0; i < 4; i++)
                if (target.Quarter(i, out var shift).Within(area) is { IsEmpty: false } part)
                    Paint(ground, part, shift, target.IsForZoom ? ..0 : ground.Flow);
        driver.Flush();
        driver.SetTarget(0, screen.Right, screen.Top, null);
    }

    /// <param name="flow">The pieces that leave a hole.</param>
    void Paint(ScreenList ground, PixelBox area, Int2 shift, Range flow)
    {
        GpuDevice.MoveViewport(screen.Moved(shift.X, shift.Y).Rect);
        driver.Clear(background, area.Moved(shift.X, shift.Y).Rect);
        merger.Draw(driver, ground, ..flow.Start, area, shift);
        GpuDevice.SetErasing(true);
        merger.Draw(driver, ground, flow, area, shift);
        GpuDevice.SetErasing(false);
        merger.Draw(driver, ground, flow.End..ground.GroundCount, area, shift);
    }
}
