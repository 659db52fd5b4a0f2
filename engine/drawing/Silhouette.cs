namespace Vantor.Engine;

/// <summary>
/// Where a sprite can be seen, as one bit for each cell of 8 × 8 pixels. The build writes it beside the pixels, so that taps can be tested
/// against pictures that are only on the device, or not loaded.
/// </summary>
sealed class Silhouette
{
    const int Cell = 8;

    /// <summary>The average alpha from which a cell counts as seen.</summary>
    const int LeastAlpha = 64;

    readonly Int2 cells;
    readonly Vector2 offset;
    readonly byte[] bits;

    /// <param name="offset">Where the stored part begins inside the sprite, in pixels.</param>
    public Silhouette(Int2 size, Vector2 offset, byte[] bits) => (cells, this.offset, this.bits) = (CellsOf(size), offset, bits);

    public static Silhouette Read(BinaryReader reader, Int2 size, Int2 offset) => new(size, offset, reader.ReadBytes(LengthOf(CellsOf(size))));

    /// <summary>Works out the bits of a stored part.</summary>
    /// <param name="rowLength">The pixels in a row, which may go on beyond the part.</param>
    public static byte[] Trace(ReadOnlySpan<byte> pixels, Int2 size, int rowLength)
    {
        var cells = CellsOf(size);
        var bits = new byte[LengthOf(cells)];
        for (int i = 0; i < cells.X * cells.Y; i++)
        {
            int left = i % cells.X * Cell, bottom = i / cells.X * Cell, right = Math.Min(left + Cell, size.X), top = Math.Min(bottom + Cell, size.Y), sum = 0;
            for (int y = bottom; y < top; y++)
                for (int x = left; x < right; x++)
                    sum += pixels[(y * rowLength + x) * 4 + 3];
            if (sum >= LeastAlpha * (right - left) * (top - bottom))
                bits[i / 8] |= (byte)(1 << i % 8);
        }
        AddEnclosed(bits, cells);
        return bits;
    }

    /// <summary>What the picture encloses counts as seen, such as the grass inside a fence.</summary>
    static void AddEnclosed(byte[] bits, Int2 cells)
    {
        var isOutside = new bool[cells.X * cells.Y];
        var open = new Stack<Int2>();
        for (int i = 0; i < isOutside.Length; i++)
            if (new Int2(i % cells.X, i / cells.X) is var edge && (edge.X == 0 || edge.Y == 0 || edge.X == cells.X - 1 || edge.Y == cells.Y - 1))
                open.Push(edge);
        while (open.TryPop(out var at))
        {
            int cell = at.Y * cells.X + at.X;
            if (at.X < 0 || at.Y < 0 || at.X >= cells.X || at.Y >= cells.Y || isOutside[cell] || IsSet(bits, cell))
                continue;
            isOutside[cell] = true;
            foreach (var step in (ReadOnlySpan<Int2>)[new(1, 0), new(-1, 0), new(0, 1), new(0, -1)])
                open.Push(at + step);
        }
        for (int i = 0; i < isOutside.Length; i++)
            if (!isOutside[i])
                bits[i / 8] |= (byte)(1 << i % 8);
    }

    /// <summary>Returns the distance from a point to the nearest seen cell: 0 inside one, infinity when none is within reach. All lengths are in pixels.</summary>
    /// <param name="frame">The part of the sprite that counts.</param>
    public float Gap(Vector2 point, float reach, Rect frame)
    {
        float least = float.PositiveInfinity;
        point -= offset;
        Vector2 low = Vector2.Max(point - new Vector2(reach), frame.Min - offset) / Cell, high = Vector2.Min(point + new Vector2(reach), frame.Max - offset) / Cell;
        int right = Math.Min((int)MathF.Ceiling(high.X), cells.X), top = Math.Min((int)MathF.Ceiling(high.Y), cells.Y);
        for (int y = Math.Max((int)low.Y, 0); y < top; y++)
            for (int x = Math.Max((int)low.X, 0); x < right; x++)
                if (IsSet(bits, y * cells.X + x))
                    least = Math.Min(least, Distance(point, new Rect(x * Cell, y * Cell, Cell, Cell)));
        return least <= reach ? least : float.PositiveInfinity;
    }

    public static float Distance(Vector2 point, Rect box) => Vector2.Distance(point, Vector2.Clamp(point, box.Min, box.Max));

    static bool IsSet(byte[] bits, int cell) => (bits[cell / 8] & 1 << cell % 8) != 0;

    static Int2 CellsOf(Int2 size) => new((size.X + Cell - 1) / Cell, (size.Y + Cell - 1) / Cell);
    static int LengthOf(Int2 cells) => (cells.X * cells.Y + 7) / 8;
}
