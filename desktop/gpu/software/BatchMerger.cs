using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;

namespace Cloverfold;

/// <summary>
/// Sorts the triangles of a list into few batches. A triangle joins an earlier batch of its state if nothing that is drawn in between touches the same
/// cells of the window, so the picture stays the same. The driver fills some 30 KB of memory for each batch, and a view of the whole farm has a thousand.
/// </summary>
sealed class BatchMerger(GpuDevice driver)
{
    /// <summary>In pixels.</summary>
    const int Cell = 16;

    readonly List<DrawBatch> batches = [], kinds = [];
    // For each batch, the number of its state in kinds.
    readonly List<int> states = [];
    // For each cell, the last batch that draws there.
    int[] cells = [];
    // For each triangle, its batch, or -1 if it lies outside the window.
    int[] chosen = [];
    ushort[] indices = [];

    /// <summary>Draws a list from one of its indices on.</summary>
    [MethodImpl(MethodImplOptions.AggressiveOptimization)]
    public void Draw(DrawList list, in Matrix4x4 toClip, Int2 screen, int start = 0)
    {
        int columns = (screen.X + Cell - 1) / Cell, rows = (screen.Y + Cell - 1) / Cell;
        if (cells.Length != columns * rows)
            cells = new int[columns * rows];
        if (indices.Length < list.Indices.Length)
            (chosen, indices) = (new int[list.Indices.Length / 2], new ushort[list.Indices.Length * 3 / 2]);
        Array.Clear(cells);
        batches.Clear();
        kinds.Clear();
        states.Clear();
        var toCells = toClip * Matrix4x4.CreateTranslation(1, 1, 0) * Matrix4x4.CreateScale(screen.X / 2f / Cell, screen.Y / 2f / Cell, 1);

        ReadOnlySpan<Vertex> vertices = list.Vertices;
        ReadOnlySpan<ushort> order = list.Indices;
        foreach (ref readonly var batch in list.Batches)
        {
            if (batch.FirstIndex + batch.IndexCount <= start)
                continue;
            int state = 0;
            while (state < kinds.Count && !list.HaveSameState(kinds[state], batch))
                state++;
            if (state == kinds.Count)
                kinds.Add(batch);
            for (int i = Math.Max(start, batch.FirstIndex); i < batch.FirstIndex + batch.IndexCount; i += 3)
            {
                Vector4 a = Vector4.Transform(vertices[batch.BaseVertex + order[i]].Position, toCells), b = Vector4.Transform(vertices[batch.BaseVertex + order[i + 1]].Position, toCells),
                    c = Vector4.Transform(vertices[batch.BaseVertex + order[i + 2]].Position, toCells);
                Vector4 low = Vector4.Max(Vector4.Min(a, Vector4.Min(b, c)), Vector4.Zero), high = Vector4.Max(a, Vector4.Max(b, c));
                int left = (int)low.X, bottom = (int)low.Y, right = Math.Min((int)MathF.Floor(high.X) + 1, columns), top = Math.Min((int)MathF.Floor(high.Y) + 1, rows);
                chosen[i / 3] = -1;
                if (left >= right || bottom >= top)
                    continue;
                int earliest = 0;
                for (int y = bottom; y < top; y++)
                    for (int x = left; x < right; x++)
                        earliest = Math.Max(earliest, cells[y * columns + x]);
                int number = earliest < states.Count ? states.IndexOf(state, earliest) : -1;
                if (number < 0)
                {
                    number = batches.Count;
                    batches.Add(batch with { IndexCount = 0 });
                    states.Add(state);
                }
                for (int y = bottom; y < top; y++)
                    cells.AsSpan(y * columns + left, right - left).Fill(number);
                chosen[i / 3] = number;
                CollectionsMarshal.AsSpan(batches)[number].IndexCount += 3;
            }
        }

        var merged = CollectionsMarshal.AsSpan(batches);
        int count = 0;
        foreach (ref var batch in merged)
            (batch.FirstIndex, count, batch.IndexCount) = (count, count + batch.IndexCount, 0);
        for (int i = start; i < list.Indices.Length; i += 3)
            if (chosen[i / 3] is >= 0 and var number)
            {
                list.Indices.Slice(i, 3).CopyTo(indices.AsSpan(merged[number].FirstIndex + merged[number].IndexCount));
                merged[number].IndexCount += 3;
            }
        driver.Draw(list, toClip, merged, indices.AsSpan(0, count));
    }
}
