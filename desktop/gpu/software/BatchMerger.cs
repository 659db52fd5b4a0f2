using System.Runtime.InteropServices;

namespace Cloverfold;

/// <summary>
/// Puts the pieces of a list into few batches. A piece joins an earlier batch of its state when nothing that is drawn between them overlaps it,
/// so the picture stays the same. The software driver copies some 30 KB for each batch, and a crowded farm has hundreds.
/// </summary>
sealed class BatchMerger
{
    const int CellShift = 3;

    /// <summary>
    /// After so many batches the driver is told to begin with them. It would do that by itself after some 220, but then its memory is full, and the
    /// frame takes five times as long.
    /// </summary>
    const int MostBatches = 100;

    readonly List<DrawBatch> batches = [];
    readonly List<int> states = [];
    readonly List<(int Batch, int Start, int Count)> runs = [];
    // For each cell of the screen, the last batch that draws there.
    ushort[] cells = [];
    ushort[] visible = [], indices = [];
    int columns, indexCount;

    /// <summary>Draws some pieces of a list, clipped to an area of the screen.</summary>
    /// <param name="shift">How far the area is shifted in the target.</param>
    public void Draw(GpuDevice driver, ScreenList list, Range pieces, PixelBox area, Int2 shift = default)
    {
        Merge(list, pieces, area, shift);
        for (var rest = CollectionsMarshal.AsSpan(batches); rest.Length > 0; rest = rest[Math.Min(rest.Length, MostBatches)..])
        {
            if (rest.Length < batches.Count)
                driver.Flush();
            driver.Draw(list.List, list.ToClip, rest[..Math.Min(rest.Length, MostBatches)], indices.AsSpan(0, indexCount));
        }
    }

    void Merge(ScreenList list, Range pieces, PixelBox area, Int2 shift)
    {
        Reset(list.List.Indices.Length, area.InCells(CellShift));
        foreach (ref readonly var piece in list.Pieces[pieces])
        {
            var box = piece.Box.Within(area);
            int start = indexCount;
            if (!box.IsEmpty)
                KeepTrianglesIn(box, list, piece);
            if (indexCount == start)
                continue;
            int number = FindBatch(list, piece, box.InCells(CellShift), area, shift);
            CollectionsMarshal.AsSpan(batches)[number].IndexCount += indexCount - start;
            runs.Add((number, start, indexCount - start));
        }

        var merged = CollectionsMarshal.AsSpan(batches);
        int next = 0;
        foreach (ref var batch in merged)
            (batch.FirstIndex, next, batch.IndexCount) = (next, next + batch.IndexCount, 0);
        foreach (var (number, start, count) in runs)
        {
            Array.Copy(visible, start, indices, merged[number].FirstIndex + merged[number].IndexCount, count);
            merged[number].IndexCount += count;
        }
    }

    void Reset(int mostIndices, PixelBox grid)
    {
        batches.Clear();
        states.Clear();
        runs.Clear();
        (columns, indexCount) = (grid.Right, 0);
        if (indices.Length < mostIndices)
            (visible, indices) = (new ushort[mostIndices * 3 / 2], new ushort[mostIndices * 3 / 2]);
        if (cells.Length < columns * grid.Top)
            cells = new ushort[columns * grid.Top];
        for (int y = grid.Bottom; y < grid.Top; y++)
            Row(grid, y).Clear();
    }

    void KeepTrianglesIn(PixelBox box, ScreenList list, in ScreenList.Piece piece)
    {
        var source = list.IndicesOf(piece);
        var points = list.PointsFor(piece);
        for (int i = 0; i < source.Length; i += 3)
        {
            ushort a = source[i], b = source[i + 1], c = source[i + 2];
            if (!points.IsEmpty && PixelBox.Around(points[a], points[b], points[c]).Within(box).IsEmpty)
                continue;
            (visible[indexCount], visible[indexCount + 1], visible[indexCount + 2]) = (a, b, c);
            indexCount += 3;
        }
    }

    /// <summary>Returns the earliest batch that can take a piece on some cells, which may be a new one.</summary>
    int FindBatch(ScreenList list, in ScreenList.Piece piece, PixelBox box, PixelBox area, Int2 shift)
    {
        int earliest = 0;
        for (int y = box.Bottom; y < box.Top; y++)
            for (var row = Row(box, y); row.IndexOfAnyExceptInRange((ushort)0, (ushort)earliest) is >= 0 and var later; row = row[later..])
                earliest = row[later];
        int number = states.IndexOf(piece.State, earliest);
        if (number < 0)
        {
            var batch = list.List.Batches[piece.Batch];
            number = batches.Count;
            var clipped = batch.Clip is { } clip ? area.Within(new(clip)) : area;
            batches.Add(batch with { Texture = piece.Texture, IndexCount = 0, Clip = clipped.Moved(shift.X, shift.Y).Rect });
            states.Add(piece.State);
        }
        for (int y = box.Bottom; y < box.Top; y++)
            Row(box, y).Fill((ushort)number);
        return number;
    }

    Span<ushort> Row(PixelBox box, int y) => cells.AsSpan(y * columns + box.Left, box.Right - box.Left);
}
