using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;
using BitOperations = System.Numerics.BitOperations;

namespace Cloverfold;

/// <summary>
/// Keeps the ground of a view, with its lanes and shadows, in a texture, because one copy of that costs a fraction of its many layers. The texture
/// consists of tiles and wraps around as the view scrolls. A tile is drawn anew when other triangles lie on it than before. Where water flows, the
/// texture has a hole: the water is drawn first, onto black, and shows through below the shadows.
/// </summary>
sealed class KeptGround(GpuDevice driver, BatchMerger merger)
{
    const int Tile = 32;

    readonly DrawList quad = new();
    readonly List<DrawBatch> batches = [];
    ushort[] indices = [];
    // In tiles, with the world's origin at 0.
    Vector2[] points = [];
    // The tiles that each triangle touches.
    RectInt[] places = [];
    // A checksum of each vertex.
    uint[] sums = [];
    // How often each texture has changed.
    readonly Dictionary<int, int> versions = [];
    // A checksum of what each tile of the texture shows, and of what each tile of the view shall show.
    uint[] shown = [], wanted = [];
    Int2 screen, size;
    int texture;
    bool showsWholeView;

    /// <summary>Call this when all that was kept is out of date.</summary>
    public void Forget()
    {
        Array.Clear(shown);
        showsWholeView = false;
    }

    /// <summary>Call this when a texture has changed. Only the tiles that show it are drawn anew.</summary>
    public void Forget(int changed)
    {
        versions[changed] = versions.GetValueOrDefault(changed) + 1;
        showsWholeView = false;
    }

    /// <summary>Draws a list of which an older picture may be shown.</summary>
    public void DrawWholeView(DrawList list, in Matrix4x4 toClip, Int2 wholeScreen, Color background)
    {
        Resize(wholeScreen);
        if (!showsWholeView)
        {
            Forget();
            driver.SetTarget(texture, screen.X, screen.Y, background);
            driver.Draw(list, SnapToPixels(toClip, screen).ToClip);
            showsWholeView = true;
        }
        driver.SetTarget(0, screen.X, screen.Y, null);
        Show(default);
    }

    /// <summary>Draws a list, and keeps its ground.</summary>
    public void Draw(DrawList list, in Matrix4x4 view, Int2 wholeScreen, Color background)
    {
        Resize(wholeScreen);
        showsWholeView = false;
        var (toClip, origin) = SnapToPixels(view, screen);
        var seen = new RectInt(new(FloorDivide(-origin.X, Tile), FloorDivide(-origin.Y, Tile)), size);
        bool flows = Read(list, toClip, seen, (uint)background.GetHashCode());
        Update(list, toClip, seen, background);
        driver.SetTarget(0, screen.X, screen.Y, flows ? Color.Black : null);
        if (flows)
            DrawPart(list, toClip, seen, null, onlyFlow: true);
        Show(new Vector2(Wrap(seen.X, size.X) - seen.X, Wrap(seen.Y, size.Y) - seen.Y) * Tile - origin);
        driver.Flush();
        merger.Draw(list, toClip, screen, list.GroundIndexCount);
    }

    /// <summary>
    /// Moves a view by up to half a pixel, so that its ground can be copied. Also returns the pixel at which the world's origin then lies.
    /// </summary>
    public static (Matrix4x4 ToClip, Int2 Origin) SnapToPixels(Matrix4x4 toClip, Int2 screen)
    {
        var half = new Vector2(screen.X, screen.Y) / 2;
        var origin = new Int2(Maths.ToInt((toClip.M41 + 1) * half.X), Maths.ToInt((toClip.M42 + 1) * half.Y));
        return (toClip with { M41 = origin.X / half.X - 1, M42 = origin.Y / half.Y - 1 }, origin);
    }

    void Resize(Int2 wholeScreen)
    {
        if (wholeScreen == screen)
            return;
        if (texture != 0)
            driver.Free(texture);
        screen = wholeScreen;
        size = new((screen.X + 2 * Tile - 2) / Tile, (screen.Y + 2 * Tile - 2) / Tile);
        texture = driver.CreateTarget(size.X * Tile, size.Y * Tile, 1, TextureWrap.Repeat, TextureFilter.Point);
        (shown, wanted, showsWholeView) = (new uint[size.X * size.Y], new uint[size.X * size.Y], false);
    }

    /// <summary>Finds out what lies on each tile. Returns whether there is flowing water.</summary>
    [MethodImpl(MethodImplOptions.AggressiveOptimization)]
    bool Read(DrawList list, in Matrix4x4 toClip, RectInt seen, uint background)
    {
        if (points.Length < list.Vertices.Length)
            (points, sums) = (new Vector2[list.Vertices.Length * 3 / 2], new uint[list.Vertices.Length * 3 / 2]);
        if (places.Length < list.GroundIndexCount / 3)
            (places, indices) = (new RectInt[list.GroundIndexCount / 2], new ushort[list.GroundIndexCount * 3 / 2]);
        var toTiles = toClip with { Translation = default } * Matrix4x4.CreateScale(screen.X / 2f / Tile, screen.Y / 2f / Tile, 1);
        var words = MemoryMarshal.Cast<Vertex, ulong>(list.Vertices);
        for (int i = 0; i < list.Vertices.Length; i++)
        {
            points[i] = System.Numerics.Vector.AsVector2(Vector4.Transform(list.Vertices[i].Position, toTiles));
            sums[i] = BitOperations.Crc32C(BitOperations.Crc32C(BitOperations.Crc32C(0, words[i * 3]), words[i * 3 + 1]), words[i * 3 + 2]);
        }
        wanted.AsSpan().Fill(background);
        bool flows = false;
        foreach (ref readonly var batch in list.Batches)
        {
            flows |= batch.Look.HasSteadyAlpha && batch.FirstIndex < list.GroundIndexCount;
            uint state = (uint)HashCode.Combine(batch.Texture, versions.GetValueOrDefault(batch.Texture), batch.SecondTexture, versions.GetValueOrDefault(batch.SecondTexture),
                RuntimeHelpers.GetHashCode(batch.Look.Body));
            if (!batch.Look.HasSteadyAlpha)
                state = Add(state, list.Values.Slice(batch.FirstValue, batch.Look.Values.Length));
            for (int i = batch.FirstIndex, end = Math.Min(i + batch.IndexCount, list.GroundIndexCount); i < end; i += 3)
            {
                int a = batch.BaseVertex + list.Indices[i], b = batch.BaseVertex + list.Indices[i + 1], c = batch.BaseVertex + list.Indices[i + 2];
                Vector2 low = Vector2.Min(points[a], Vector2.Min(points[b], points[c])), high = Vector2.Max(points[a], Vector2.Max(points[b], points[c]));
                int left = (int)MathF.Floor(low.X), bottom = (int)MathF.Floor(low.Y);
                places[i / 3] = new(left, bottom, (int)MathF.Floor(high.X) - left + 1, (int)MathF.Floor(high.Y) - bottom + 1);
                uint sum = BitOperations.Crc32C(BitOperations.Crc32C(BitOperations.Crc32C(state, sums[a]), sums[b]), sums[c]);
                for (int y = Math.Max(bottom, seen.Y); y < Math.Min(places[i / 3].YMax, seen.YMax); y++)
                    for (int x = Math.Max(left, seen.X); x < Math.Min(places[i / 3].XMax, seen.XMax); x++)
                    {
                        ref uint tile = ref wanted[(y - seen.Y) * size.X + x - seen.X];
                        tile = BitOperations.Crc32C(tile, sum);
                    }
            }
        }
        return flows;
    }

    /// <summary>Draws the tiles that have changed, in rectangles that do not reach over the texture's edges.</summary>
    void Update(DrawList list, in Matrix4x4 toClip, RectInt seen, Color background)
    {
        // A view of the texture's size, whose corner is that of a tile.
        var scale = new Vector2(screen.X, screen.Y) / (new Vector2(size.X, size.Y) * Tile);
        var toTexture = toClip * Matrix4x4.CreateScale(scale.X, scale.Y, 1);
        (toTexture.M41, toTexture.M42) = (-2f * seen.X / size.X - 1, -2f * seen.Y / size.Y - 1);
        bool isBegun = false;
        for (int y = seen.Y; y < seen.YMax; y++)
            for (int x = seen.X; x < seen.XMax; x++)
            {
                if (!HasChanged(x, y))
                    continue;
                int right = x + 1, top = y + 1;
                while (right < seen.XMax && Wrap(right, size.X) > 0 && HasChanged(right, y))
                    right++;
                while (top < seen.YMax && Wrap(top, size.Y) > 0 && IsRowChanged(x, right, top))
                    top++;
                if (!isBegun)
                    driver.SetTarget(texture, size.X * Tile, size.Y * Tile, null);
                isBegun = true;
                Int2 corner = new(Wrap(x, size.X), Wrap(y, size.Y)), shift = corner - new Int2(x, y) + seen.Position;
                var part = new RectInt(x, y, right - x, top - y);
                var clip = new RectInt(corner * Tile, part.Size * Tile);
                GpuDevice.MoveViewport(new(shift * Tile, size * Tile));
                driver.Clear(background, clip);
                driver.FlowErases = true;
                DrawPart(list, toTexture, part, clip, onlyFlow: false);
                driver.FlowErases = false;
                for (int row = y; row < top; row++)
                    for (int column = x; column < right; column++)
                        shown[Number(column, row)] = Wanted(column, row);
            }
        // The copy waits for this anyway. A driver that has begun several pictures keeps the textures that were freed since.
        if (isBegun)
            driver.Finish();

        uint Wanted(int x, int y) => wanted[(y - seen.Y) * size.X + x - seen.X];

        bool HasChanged(int x, int y) => shown[Number(x, y)] != Wanted(x, y);

        bool IsRowChanged(int from, int to, int y)
        {
            while (from < to && HasChanged(from, y))
                from++;
            return from == to;
        }
    }

    /// <summary>Draws the triangles of the ground that touch some tiles.</summary>
    void DrawPart(DrawList list, in Matrix4x4 toClip, RectInt part, RectInt? clip, bool onlyFlow)
    {
        batches.Clear();
        int count = 0;
        foreach (ref readonly var batch in list.Batches)
        {
            if (onlyFlow && !batch.Look.HasSteadyAlpha)
                continue;
            int first = count;
            for (int i = batch.FirstIndex, end = Math.Min(i + batch.IndexCount, list.GroundIndexCount); i < end; i += 3)
                if (places[i / 3].Overlaps(part))
                {
                    list.Indices.Slice(i, 3).CopyTo(indices.AsSpan(count));
                    count += 3;
                }
            if (count > first)
                batches.Add(batch with { FirstIndex = first, IndexCount = count - first, Clip = clip });
        }
        driver.Draw(list, toClip, CollectionsMarshal.AsSpan(batches), indices.AsSpan(0, count));
    }

    /// <param name="from">The point of the texture at the lower left of the window, in pixels.</param>
    void Show(Vector2 from)
    {
        quad.Clear();
        quad.Use(null, null);
        var corners = quad.AddQuads(1);
        for (int i = 0; i < 4; i++)
        {
            var corner = new Vector2(i / 2, i is 1 or 2 ? 1 : 0);
            corners[i] = new(new(corner * 2 - Vector2.One, 0), Color.White, (from + corner * screen) / size / Tile);
        }
        driver.Draw(quad, Matrix4x4.Identity, [quad.Batches[0] with { Texture = texture, Look = Look.Sprite }], quad.Indices);
    }

    int Number(int x, int y) => Wrap(y, size.Y) * size.X + Wrap(x, size.X);

    static int Wrap(int value, int length) => (value % length + length) % length;

    static int FloorDivide(int value, int by) => (value - Wrap(value, by)) / by;

    static uint Add(uint sum, ReadOnlySpan<Vector4> values)
    {
        foreach (ulong word in MemoryMarshal.Cast<Vector4, ulong>(values))
            sum = BitOperations.Crc32C(sum, word);
        return sum;
    }
}
