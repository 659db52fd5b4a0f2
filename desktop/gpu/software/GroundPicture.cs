namespace Cloverfold;

/// <summary>
/// A texture of the screen's size that holds the ground as a view showed it. It wraps around as the camera scrolls. For a view that stays at one
/// size it has holes where water flows; for one that zooms it holds the water too.
/// </summary>
sealed class GroundPicture(GpuDevice driver)
{
    readonly ChangedAreas changes = new(mostAreas: 8, tilesPerArea: 24);
    readonly DrawList quads = new();
    PixelBox screen;
    Matrix4x4 view;
    Int2 seam;
    bool isFiltered, isKnown;

    public int Texture { get; private set; }

    /// <summary>Whether it was drawn for a view that zooms.</summary>
    public bool IsForZoom { get; private set; }

    /// <summary>The checksums of the pieces of ground that it shows, and the pixels that each touches in the view for which it was drawn.</summary>
    public Dictionary<uint, PixelBox> Pieces { get; } = [];

    /// <summary>What is missing in it, in pixels of the view for which it was drawn.</summary>
    public List<PixelBox> Missing { get; } = [];

    public void Resize(PixelBox wholeScreen)
    {
        if (Texture != 0)
            driver.Free(Texture);
        (screen, Texture, isFiltered) = (wholeScreen, driver.CreateTarget(wholeScreen.Right, wholeScreen.Top, 1, TextureFilter.Point), false);
        Forget();
    }

    public void Forget()
    {
        changes.Forget();
        isKnown = false;
    }

    /// <summary>Whether it can show the ground of a list without being stretched.</summary>
    public bool HasSizeOf(ScreenList list) =>
        isKnown && !IsForZoom && view with { Translation = default } == list.ToClip with { Translation = default };

    /// <summary>Prepares to show the ground of a list, and returns the areas that must be drawn for that.</summary>
    public ReadOnlySpan<PixelBox> Take(ScreenList list, Color background)
    {
        (view, IsForZoom, isKnown) = (list.ToClip, list.IsZooming, true);
        seam = IsForZoom ? default : new(Wrap(list.Origin.X, screen.Right), Wrap(list.Origin.Y, screen.Top));
        Missing.Clear();
        Pieces.Clear();
        changes.Begin(screen, list.Origin, background);
        var flow = list.Flow;
        for (int i = 0; i < list.GroundCount; i++)
        {
            Pieces[list.Pieces[i].Checksum] = list.Pieces[i].Box;
            Mark(list, list.Pieces[i], i >= flow.Start.Value && i < flow.End.Value);
        }
        return changes.End();

        static int Wrap(int value, int size) => (value % size + size) % size;
    }

    /// <summary>Call this after <see cref="Take"/> if the areas are not drawn into it.</summary>
    public void PutOff(ReadOnlySpan<PixelBox> areas)
    {
        changes.PutOff();
        Missing.AddRange(areas);
    }

    /// <summary>How much larger a list shows the ground than this picture, and where the picture's corner then lies.</summary>
    public (float Scale, Vector2 Corner) FitTo(ScreenList list)
    {
        if (!isKnown)
            return default;
        var now = list.ToClip;
        float scale = new Vector3(now.M12, now.M22, now.M32).Length() / new Vector3(view.M12, view.M22, view.M32).Length();
        var corner = new Vector2(now.M41, now.M42) + Vector2.One - (new Vector2(view.M41, view.M42) + Vector2.One) * scale;
        return (scale, corner * new Vector2(screen.Right, screen.Top) / 2);
    }

    /// <summary>Fills an area of the window.</summary>
    public void Draw(PixelBox area, float scale, Vector2 corner)
    {
        if (isFiltered != (scale != 1))
        {
            isFiltered = !isFiltered;
            GpuDevice.SetFilter(Texture, isFiltered ? TextureFilter.Smooth : TextureFilter.Point);
        }
        var size = new Vector2(screen.Right, screen.Top);
        quads.Clear();
        quads.Use(null, null);
        for (int i = 0; i < 4; i++)
        {
            var box = Quarter(i, out var shift);
            var corners = quads.AddQuads(1);
            for (int k = 0; k < 4; k++)
            {
                var pixel = new Vector2(k < 2 ? box.Left : box.Right, k is 1 or 2 ? box.Top : box.Bottom);
                var place = 2 * (pixel * scale + corner) / size - Vector2.One;
                corners[k] = new(new(place, 0), Color.White, (pixel + new Vector2(shift.X, shift.Y)) / size);
            }
        }
        driver.Draw(quads, Matrix4x4.Identity, [quads.Batches[0] with { Texture = Texture, Look = Look.Sprite, Clip = area.Rect }], quads.Indices);
    }

    /// <summary>One of the four parts into which the texture's edges cut the screen, and how far it is shifted in the texture.</summary>
    public PixelBox Quarter(int number, out Int2 shift)
    {
        shift = new(number % 2 * screen.Right - seam.X, number / 2 * screen.Top - seam.Y);
        return screen.Within(screen.Moved(-shift.X, -shift.Y));
    }

    /// <summary>Marks each triangle, because the box around a patch of ground reaches far into the screen as soon as its tip does.</summary>
    void Mark(ScreenList list, in ScreenList.Piece piece, bool flows)
    {
        var indices = list.IndicesOf(piece);
        var points = list.PointsFor(piece);
        uint checksum = flows ? piece.Checksum : piece.Checksum + piece.ValuesChecksum;
        for (int i = 0; i < indices.Length; i += 3)
            changes.Mark(PixelBox.Around(points[indices[i]], points[indices[i + 1]], points[indices[i + 2]]), checksum);
    }
}
