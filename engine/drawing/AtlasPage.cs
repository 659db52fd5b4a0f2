namespace Vantor.Engine;

/// <summary>
/// One texture of an atlas while it is filled. Sprites stand in rows, four pixels apart and on multiples of four, so that they do
/// not run into each other at half and quarter size.
/// </summary>
sealed class AtlasPage(int width, int maxHeight)
{
    public const int Levels = 3;
    const int Grid = 1 << (Levels - 1);

    int rowTop, rowX = Grid, rowHeight;

    public int Width { get; } = width;
    public int Height => Math.Max(Grid, rowTop + rowHeight + Grid);

    /// <summary>The page's place for a picture, tallest pictures first; none if it is full.</summary>
    public Int2? Add(int width, int height)
    {
        width = Align(width) + Grid;
        height = Align(height) + Grid;
        if (rowX + width > Width && rowHeight > 0)
        {
            if (rowTop + rowHeight + height + Grid > maxHeight) return null;
            (rowTop, rowX, rowHeight) = (rowTop + rowHeight, Grid, 0);
        }
        if (rowX + width > Width || rowTop + height + Grid > maxHeight) return null;
        var place = new Int2(rowX, rowTop + Grid);
        rowX += width;
        rowHeight = Math.Max(rowHeight, height);
        return place;
    }

    /// <summary>The side of a page that wastes little when this many pixels are to come.</summary>
    public static int GoodWidth(long pixels, int widest, int limit)
    {
        int width = 64;
        while (width < limit && (width < widest + 2 * Grid || width * (long)width < pixels)) width *= 2;
        return width;
    }

    static int Align(int length) => (length + Grid - 1) / Grid * Grid;
}
