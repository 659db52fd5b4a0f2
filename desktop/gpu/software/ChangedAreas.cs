namespace Cloverfold;

/// <summary>
/// Finds the areas of the screen that differ from the last frame, by a checksum of all that lies on each tile. The tiles can move with a
/// picture that scrolls.
/// </summary>
sealed class ChangedAreas(int mostAreas, int tilesPerArea)
{
    const int TileShift = 4, Tile = 1 << TileShift;

    readonly AreaSet areas = new(mostAreas, tilesPerArea * Tile * Tile);
    int[] tiles = [], former = [];
    // What was seen of the picture, as the distance from its origin.
    PixelBox seen, formerlySeen;
    PixelBox screen, grid, formerGrid;
    Int2 origin;

    /// <summary>Makes the whole screen count as changed in the next frame.</summary>
    public void Forget() => grid = default;

    /// <param name="scrolledTo">The pixel at which the picture's origin lies now.</param>
    public void Begin(PixelBox wholeScreen, Int2 scrolledTo, Color32 background)
    {
        (formerGrid, tiles, former, formerlySeen) = (wholeScreen == screen ? grid : default, former, tiles, seen);
        (screen, origin, seen) = (wholeScreen, scrolledTo, wholeScreen.Moved(-scrolledTo.X, -scrolledTo.Y));
        grid = TilesOf(screen);
        if (tiles.Length < grid.Area)
            tiles = new int[grid.Area * 5 / 4];
        tiles.AsSpan(0, grid.Area).Fill(background.GetHashCode());
    }

    /// <summary>Notes that something is drawn on a part of the screen. Call this in drawing order.</summary>
    public void Mark(PixelBox box, uint checksum)
    {
        var cells = TilesOf(box).Within(grid);
        if (cells.IsEmpty)
            return;
        for (int y = cells.Bottom; y < cells.Top; y++)
            foreach (ref int tile in tiles.AsSpan(IndexOf(grid, cells.Left, y), cells.Right - cells.Left))
                tile = int.RotateLeft(tile, 7) * 16777619 + (int)checksum;
    }

    /// <summary>Returns rectangles that cover all changes.</summary>
    public ReadOnlySpan<PixelBox> End()
    {
        areas.Clear();
        for (int y = grid.Bottom; y < grid.Top; y++)
            for (int x = grid.Left; x < grid.Right; x++)
            {
                if (!HasChanged(x, y))
                    continue;
                var run = PixelsOf(x, y);
                while (x + 1 < grid.Right && HasChanged(x + 1, y))
                    x++;
                areas.Add(run.With(PixelsOf(x, y)));
            }
        areas.Limit(screen);
        return areas.Areas;
    }

    /// <summary>Makes the next frame compare with the same one as this frame, because the changes were not drawn.</summary>
    public void PutOff() => (grid, tiles, former, seen) = (formerGrid, former, tiles, formerlySeen);

    bool HasChanged(int x, int y)
    {
        var tile = new PixelBox(0, 0, Tile, Tile).Moved(x * Tile, y * Tile).Within(seen);
        return tile.Within(formerlySeen) != tile || formerGrid.Within(new(x, y, x + 1, y + 1)).IsEmpty
            || tiles[IndexOf(grid, x, y)] != former[IndexOf(formerGrid, x, y)];
    }

    static int IndexOf(PixelBox grid, int x, int y) => (y - grid.Bottom) * (grid.Right - grid.Left) + x - grid.Left;

    PixelBox TilesOf(PixelBox box) => box.Moved(-origin.X, -origin.Y).InCells(TileShift);

    PixelBox PixelsOf(int x, int y) => screen.Within(new PixelBox(0, 0, Tile, Tile).Moved(x * Tile + origin.X, y * Tile + origin.Y));
}
