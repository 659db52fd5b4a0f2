/*
 * Splits a set of cells into rectangles that together cover exactly those cells. Combine picks one
 * of two methods, which both start from the bounds of the set. The linear one joins cells in a
 * temporary grid, while the expanding one takes them out of a working copy, so the caller's
 * collection stays unchanged.
 */
namespace Vantor.SDK;

/// <summary>Covers a set of cells with few rectangles.</summary>
public static class RectangularDecomposition
{
    public enum Algorithm
    {
        /// <summary>Rows first, then equal rows above each other.</summary>
        Linear = 0,

        /// <summary>Rectangles grow from a cell in both directions.</summary>
        Expansion = 1,
    }

    public delegate List<RectInt> CombineDelegate(IReadOnlyCollection<Int2> points);

    /// <summary>
    /// Indexed by the value of Algorithm, so the order here must match the enum.
    /// </summary>
    static readonly CombineDelegate[] Algorithms = [CombineLinear, CombineExpansion];

    /// <summary>
    /// An empty set returns before the algorithm is checked, and GetBounds relies on getting at
    /// least one point.
    /// </summary>
    public static List<RectInt> Combine(IReadOnlyCollection<Int2> points, Algorithm algorithm) => points.Count == 0 ? []
        : Algorithms.IsInRange((int)algorithm) ? Algorithms[(int)algorithm](points)
        : throw new ArgumentException($"Неизвестный алгоритм: {algorithm}");

    /// <summary>The smallest rectangle around all cells.</summary>
    public static RectInt GetBounds(IReadOnlyCollection<Int2> points)
    {
        Int2 min = new(int.MaxValue, int.MaxValue), max = new(int.MinValue, int.MinValue);
        foreach (var point in points)
        {
            min = new(Math.Min(min.X, point.X), Math.Min(min.Y, point.Y));
            max = new(Math.Max(max.X, point.X), Math.Max(max.Y, point.Y));
        }
        // Both extremes are cells of the set, hence the added one: columns 2 to 4 are 3 wide.
        return new(min, max - min + Int2.One);
    }

    public static List<RectInt> CombineLinear(IReadOnlyCollection<Int2> points)
    {
        var bounds = GetBounds(points);
        // Covers the whole bounds, so memory grows with their area and not with the number of
        // cells. A width of 0 marks an empty slot.
        var slots = new RectInt[bounds.Width, bounds.Height];
        foreach (var point in points)
            slots[point.X - bounds.X, point.Y - bounds.Y] = new(point, Int2.One);

        // Joins each run into the slot of its first cell and clears the others. Cells in columns
        // 0, 1 and 3 leave width 2 in slot 0 and width 1 in slot 3.
        for (var y = 0; y < bounds.Height; y++)
            for (int x = 0, first = 0; x < bounds.Width; x++)
                if (slots[x, y].Width == 0 || x == first || slots[first, y].Width == 0)
                    first = x;
                else
                {
                    slots[first, y].Width++;
                    slots[x, y] = default;
                }

        var combined = new List<RectInt>();
        for (var x = 0; x < bounds.Width; x++)
            for (var y = 0; y < bounds.Height;)
            {
                var strip = slots[x, y++];
                if (strip.Width == 0)
                    continue;
                // Slots in one column share their left edge, so equal widths are enough to stack
                // them.
                for (; y < bounds.Height && slots[x, y].Width == strip.Width; y++)
                    strip.Height++;
                combined.Add(strip);
            }
        return combined;
    }

    public static List<RectInt> CombineExpansion(IReadOnlyCollection<Int2> points)
    {
        var bounds = GetBounds(points);
        var left = new HashSet<Int2>(points);
        var combined = new List<RectInt>();
        // Seeds come from the leftmost column that still has cells, lowest first, so growing right
        // and up is enough.
        for (var x = bounds.XMin; x < bounds.XMax; x++)
            for (var y = bounds.YMin; y < bounds.YMax; y++)
                if (left.Contains(new(x, y)))
                    combined.Add(Grow(new(x, y), left));
        return combined;
    }

    /// <summary>
    /// Grows a rectangle alternately to the right and up while there are cells, and takes those cells from the set.
    /// </summary>
    static RectInt Grow(Int2 seed, HashSet<Int2> left)
    {
        var grown = new RectInt(seed, Int2.One);
        left.Remove(seed);
        bool canWiden = true, canRise = true;
        for (var widens = true; canWiden || canRise; widens = !widens)
        {
            if (!(widens ? canWiden : canRise))
                continue;
            var strip = widens ? new RectInt(grown.XMax, grown.Y, 1, grown.Height) : new RectInt(grown.X, grown.YMax, grown.Width, 1);
            // A direction that fails once stays closed, because its strip could only get longer
            // and would still lack the same cell. A block 2 wide and 3 high grows to 2 by 1, 2 by
            // 2, then 2 by 3.
            if (!TryTake(strip, left))
                (canWiden, canRise) = (canWiden && !widens, canRise && widens);
            else if (widens)
                grown.Width++;
            else
                grown.Height++;
        }
        return grown;
    }

    /// <summary>
    /// Checks the whole strip before removing anything, so a failed attempt leaves the set as it
    /// was.
    /// </summary>
    static bool TryTake(RectInt strip, HashSet<Int2> left)
    {
        for (var x = strip.XMin; x < strip.XMax; x++)
            for (var y = strip.YMin; y < strip.YMax; y++)
                if (!left.Contains(new(x, y)))
                    return false;
        left.RemoveWhere(strip.Contains);
        return true;
    }
}
