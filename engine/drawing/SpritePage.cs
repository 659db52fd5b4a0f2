namespace Vantor.Engine;

/// <summary>One texture of <see cref="SpritePages"/>. Sprites stand in rows and bring clear margins, so that none runs into another at half and quarter size.</summary>
sealed class SpritePage(int width, int height) : ContentTexture(width, height, Levels, static () => [])
{
    public const int Levels = 3;
    const int Grid = 1 << (Levels - 1);

    // Many sprites come at once, and the collector would let their pixels lie for long.
    static byte[] buffer = [];

    readonly List<(RectInt Place, Reader Read)> sprites = [];
    readonly List<(int Bottom, int Height, int Used)> rows = [];
    int top, sent;

    /// <summary>Fills in the pixels of a sprite with their margin and all levels.</summary>
    public delegate void Reader(Span<byte> pixels);

    /// <summary>The size of a sprite's pixels with their margin, which lies at the right and above.</summary>
    public static Int2 SizeOf(Int2 sprite) => new((sprite.X + Grid - 1) / Grid * Grid + Grid, (sprite.Y + Grid - 1) / Grid * Grid + Grid);

    /// <summary>Where a sprite now has its place; none if there is no room. Its pixels, with margin and all levels, are read when the page is next drawn.</summary>
    public Int2? Add(Int2 size, Reader read)
    {
        int best = -1;
        for (int i = 0; i < rows.Count; i++)
            if (rows[i].Height >= size.Y && Width - rows[i].Used >= size.X && (best < 0 || rows[i].Height < rows[best].Height))
                best = i;
        // A row of its own, unless another one is hardly higher.
        bool hasRoom = Height - top >= size.Y && Width >= size.X;
        if (best < 0 || hasRoom && rows[best].Height > size.Y * 5 / 4)
        {
            if (!hasRoom) return null;
            best = rows.Count;
            rows.Add((top, size.Y, 0));
            top += size.Y;
        }
        var (bottom, height, used) = rows[best];
        rows[best] = (bottom, height, used + size.X);
        sprites.Add((new RectInt(used, bottom, size.X, size.Y), read));
        return new Int2(used, bottom);
    }

    internal override int Prepare()
    {
        int number = base.Prepare();
        for (; number != 0 && sent < sprites.Count; sent++)
        {
            var (place, read) = sprites[sent];
            int length = PictureMath.SizeWithLevels(place.Width, place.Height, Levels);
            if (buffer.Length < length) buffer = GC.AllocateUninitializedArray<byte>(Math.Max(length, 1 << 21));
            read(buffer.AsSpan(0, length));
            Drawing.Device!.UpdateTexture(number, place, Levels, buffer.AsSpan(0, length));
        }
        return number;
    }

    private protected override int Create(IDrawDevice device)
    {
        sent = 0;
        return base.Create(device);
    }
}
