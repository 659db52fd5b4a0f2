/*
 * Renders a layer's triangles in software to a bitmap that covers just the area they reach. The
 * constructor projects all corners and prepares the light; Paint then runs bands of 32 rows in
 * parallel, each with its own depth map that tells which triangle every point shows. PaintBand
 * measures light at block corners and sends each pixel to PlainPixel, which blends those
 * measurements, or to EdgePixel, which averages nine points and adds outlines. Both use Find to
 * get from a place in the picture back to a point in the room, and ColorOf for its colour. Bands
 * share fields they only read, and each writes its own rows.
 */
namespace Cloverfold.Pictures;

/// <summary>Draws the solids of one layer of a room in perspective, without what they throw on the floor and walls.</summary>
sealed class LayerPainter
{
    // A pixel has 3 × 3 points. The picture is drawn in bands, and inside plain areas the light is measured only at the corners of blocks.
    const int Fineness = 3, Band = 32, Block = 4, Margin = 2;

    /// <summary>
    /// Steps in points, not pixels, so they reach about 1⅓ pixels in eight directions. The margin
    /// of 2 pixels is 6 points, enough for these 4 plus the 1 from a pixel's middle to its rim.
    /// </summary>
    static readonly (int X, int Y)[] around = [(4, 0), (3, 3), (0, 4), (-3, 3), (-4, 0), (-3, -3), (0, -4), (3, -3)];

    readonly Triangle[] triangles;
    readonly Surface[] surfaces;
    readonly Vector3[] corners, faces;
    readonly int[] parts;
    readonly RoomCamera camera;
    readonly float age;
    readonly SKRectI area;

    public LayerPainter(Mesh mesh, RoomCamera camera)
    {
        (triangles, surfaces, this.camera, age) = ([.. mesh.Triangles], [.. mesh.Surfaces], camera, mesh.Age);
        // Surfaces that cast no shadow are left out of the light's triangles, but are still drawn.
        Lighting = new RoomLight(Array.FindAll(triangles, triangle => surfaces[triangle.Surface].CastsShadow), camera);
        (corners, faces, parts) = (new Vector3[triangles.Length * 3], new Vector3[triangles.Length], new int[triangles.Length]);
        Vector3 low = new(1e9f), high = new(-1e9f);
        for (int i = 0; i < triangles.Length; i++)
        {
            ref readonly var triangle = ref triangles[i];
            (corners[3 * i], corners[3 * i + 1], corners[3 * i + 2]) = (camera.Project(triangle.A), camera.Project(triangle.B), camera.Project(triangle.C));
            (faces[i], parts[i]) = (Vector3.Normalize(Vector3.Cross(triangle.B - triangle.A, triangle.C - triangle.A)), triangle.Part);
        }
        foreach (var corner in corners)
            (low, high) = (Vector3.Min(low, corner), Vector3.Max(high, corner));
        // Casting to int cuts off fractions, so the bounds are widened to hold partly covered
        // pixels and the outline, then limited to the room's picture.
        area = SKRectI.Intersect(new SKRectI((int)low.X - 1, (int)low.Y - 1, (int)high.X + 2, (int)high.Y + 2), new SKRectI(0, 0, camera.Size.X, camera.Size.Y));
    }

    public RoomLight Lighting { get; }

    /// <summary>Where the picture lies in that of the whole room.</summary>
    public SKRectI Area => area;

    public SKBitmap Paint()
    {
        var pixels = new byte[area.Width * area.Height * 4];
        // The division rounds up, so a height of 70 makes three bands, the last with 6 rows.
        // Lighting is called from several bands at once and must not keep state that one call
        // changes for another.
        Parallel.For(0, (area.Height + Band - 1) / Band, band => PaintBand(band * Band, pixels));
        return ModelPainter.ToBitmap(pixels, area.Width, area.Height);
    }

    void PaintBand(int top, byte[] pixels)
    {
        var origin = new Vector2(area.Left - Margin, area.Top + top - Margin);
        // The extra block and the extra row make room for the block corners that lie past the last
        // column and row of pixels.
        var depths = new DepthMap((area.Width + Block + 2 * Margin) * Fineness, (Band + 1 + 2 * Margin) * Fineness, hasTriangles: true);
        for (int i = 0; i < triangles.Length; i++)
            depths.Draw(InBand(corners[3 * i]), InBand(corners[3 * i + 1]), InBand(corners[3 * i + 2]), i);
        var shown = depths.Triangle!;

        // One more column than there are blocks, since each block needs corners on both sides. A
        // width of 10 has 3 blocks and 4 columns.
        int columns = (area.Width + Block - 1) / Block + 1;
        var grid = new (int Part, Vector3 Normal, Vector2 Seen)[columns * (Band / Block + 1)];
        for (int i = 0; i < grid.Length; i++)
        {
            int x = i % columns * Block, y = i / columns * Block;
            // A corner over empty space keeps a normal of zero, which fails the comparison of
            // normals in PlainPixel, so it is never blended in.
            if (shown[MiddleOf(x, y)] is not (>= 0 and var index))
                continue;
            var (point, normal, _) = Find(index, PlaceOf(MiddleOf(x, y)));
            grid[i] = (parts[index], normal, Lighting.SeenFrom(point, normal));
        }

        for (int y = 0; y < Math.Min(Band, area.Height - top); y++)
            for (int x = 0; x < area.Width; x++)
            {
                int middle = MiddleOf(x, y);
                var color = IsPlain(middle) ? shown[middle] < 0 ? default : PlainPixel(x, y, middle) : EdgePixel(middle);
                if (color.W == 0)
                    continue;
                int at = ((top + y) * area.Width + x) * 4;
                // The colour comes weighted by coverage, and this undoes it, because the bitmap's
                // source bytes hold colour and alpha separately. A pixel with 6 of 9 points
                // covered gets an alpha of 170 and its full colour.
                float scale = 255 / color.W;
                (pixels[at], pixels[at + 1], pixels[at + 2], pixels[at + 3]) = ((byte)(color.X * scale), (byte)(color.Y * scale), (byte)(color.Z * scale), (byte)(color.W * 255 + 0.5f));
            }

        Vector3 InBand(Vector3 corner) => new((corner.X - origin.X) * Fineness, (corner.Y - origin.Y) * Fineness, corner.Z);
        // The added 1 in both directions picks the centre of the pixel's 3 × 3 points.
        int MiddleOf(int x, int y) => ((y + Margin) * Fineness + 1) * depths.Width + (x + Margin) * Fineness + 1;
        // The reverse of InBand, taken at the centre of a point.
        Vector2 PlaceOf(int at) => origin + new Vector2(at % depths.Width + 0.5f, at / depths.Width + 0.5f) / Fineness;
        int PartAt(int at) => shown[at] < 0 ? 0 : parts[shown[at]];

        // Other triangles nearby do no harm if they belong to the same part and their faces differ
        // by less than about 45 degrees. So a smooth curved form counts as plain.
        bool IsPlain(int middle)
        {
            int index = shown[middle];
            foreach (var (x, y) in around)
            {
                int other = shown[middle + y * depths.Width + x];
                if (other != index && (other < 0 || index < 0 || parts[other] != parts[index] || Vector3.Dot(faces[other], faces[index]) < 0.7f))
                    return false;
            }
            // The ring of neighbours skips the points inside the pixel, so two opposite corners of
            // it are compared too.
            return PartAt(middle - depths.Width - 1) == PartAt(middle) && PartAt(middle + depths.Width + 1) == PartAt(middle);
        }

        Vector4 PlainPixel(int x, int y, int middle)
        {
            int index = shown[middle], cell = y / Block * columns + x / Block;
            var (point, normal, flat) = Find(index, PlaceOf(middle));
            if (!camera.IsInside(point))
                return default;
            Vector2 seen = default, share = new Vector2(x % Block, y % Block) / Block;
            float weights = 0;
            for (int i = 0; i < 4; i++)
            {
                var corner = grid[cell + i % 2 + i / 2 * columns];
                // Light from another part, or from a face turned more than about 32 degrees away,
                // would bleed across an edge.
                if (corner.Part != parts[index] || Vector3.Dot(corner.Normal, normal) < 0.85f)
                    continue;
                // Nearer corners weigh more: one pixel right of a block's upper left corner, the
                // upper two get 0.75 and 0.25 and the lower two nothing.
                float weight = (i % 2 == 0 ? 1 - share.X : share.X) * (i < 2 ? 1 - share.Y : share.Y);
                (seen, weights) = (seen + corner.Seen * weight, weights + weight);
            }
            var color = ColorOf(index, point, normal, flat);
            // The print of a floor is foreshortened, so one look at it would make thin lines ragged.
            if (normal.Y > 0.9f && surfaces[triangles[index].Surface].Print != null)
                color = (ColorOf(index, point, normal, Find(index, PlaceOf(middle) + new Vector2(0.15f, 0.35f)).Flat) + color + ColorOf(index, point, normal, Find(index, PlaceOf(middle) - new Vector2(0.15f, 0.35f)).Flat)) / 3;
            // Skipped corners leave the weights short of 1, so the sum is divided by what remains.
            // With 0.3 or less the light is measured at this point instead.
            seen = weights > 0.3f ? seen / weights : Lighting.SeenFrom(point, normal);
            return new(Light.ToScreen(Lighting.Reflect(surfaces[triangles[index].Surface], color, point, normal, seen)), 1);
        }

        Vector4 EdgePixel(int middle)
        {
            Vector3 sum = default;
            float count = 0, line = 0;
            for (int i = 0; i < Fineness * Fineness; i++)
            {
                int at = middle + (i / Fineness - 1) * depths.Width + i % Fineness - 1, index = shown[at];
                if (index < 0)
                    continue;
                var (point, normal, flat) = Find(index, PlaceOf(at));
                if (!camera.IsInside(point))
                    continue;
                sum += Lighting.Reflect(surfaces[triangles[index].Surface], ColorOf(index, point, normal, flat), point, normal, Lighting.SeenFrom(point, normal, i));
                (count, line) = (count + 1, line + LineAt(at));
            }
            // Colour is averaged over the covered points alone, while their share of all nine
            // becomes the alpha. That keeps empty points from darkening the rim.
            return count == 0 ? default : new Vector4(Light.ToScreen(sum / count, line / count), 1) * (count / (Fineness * Fineness));
        }

        // Lines run around the whole layer and wherever a part lies before another one.
        float LineAt(int at)
        {
            // Depth grows as things come nearer, as the inverse of distance. The factor turns a
            // small difference in depth at this point into a distance in the room.
            float line = 0, near = depths.Depth[at], metres = -camera.Eye.Z * camera.Scale / (near * near);
            foreach (var (x, y) in around)
            {
                int other = at + y * depths.Width + x;
                if (shown[other] < 0)
                    line = 0.55f;
                else if (PartAt(other) != PartAt(at) && (near - depths.Depth[other]) * metres is > 0.002f and var ahead)
                    line = MathF.Max(line, MathF.Min(0.48f, 0.2f + ahead * 3));
            }
            return line * surfaces[triangles[shown[at]].Surface].Line;
        }
    }

    /// <summary>The point of a triangle that a place of the picture shows, its normal, and its place in the pattern.</summary>
    (Vector3 Point, Vector3 Normal, Vector2 Flat) Find(int index, Vector2 place)
    {
        ref readonly var triangle = ref triangles[index];
        var shares = ModelPainter.SharesAt(corners, index, place);
        // Shares in the picture are not shares on the triangle, because perspective squeezes its
        // far end. Weighting them by the inverse distance in Z and dividing by their sum corrects
        // this; without it patterns would bend.
        float a = shares.A * corners[3 * index].Z, b = shares.B * corners[3 * index + 1].Z, c = shares.C * corners[3 * index + 2].Z, all = 1 / (a + b + c);
        Vector3 point = (triangle.A * a + triangle.B * b + triangle.C * c) * all, normal = Vector3.Normalize(triangle.NormalA * a + triangle.NormalB * b + triangle.NormalC * c);
        // Thin sheets are seen from both sides, so a normal is turned round when its face points
        // away from the eye.
        return (point, Vector3.Dot(faces[index], camera.Eye - point) < 0 ? -normal : normal, (triangle.PatternA * a + triangle.PatternB * b + triangle.PatternC * c) * all);
    }

    Vector3 ColorOf(int index, Vector3 point, Vector3 normal, Vector2 flat)
    {
        ref readonly var triangle = ref triangles[index];
        var surface = surfaces[triangle.Surface];
        var pattern = surface.Pattern.Length == 0 ? new Pattern(0, 1, 0) : Pattern.At(surface.Pattern, flat, triangle.Seed, surface.PatternScale);
        var color = Vector3.Lerp(surface.Color, surface.SecondColor, pattern.Mix);
        if (surface.Print != null)
            color = surface.Print.Over(color, flat / surface.PatternScale);
        color *= triangle.Tint * pattern.Value;
        return age > 0 ? Dusty(color, point, normal) : color;
    }

    /// <summary>Old things are stained all over, and pale dust lies on their tops.</summary>
    Vector3 Dusty(Vector3 color, Vector3 point, Vector3 normal)
    {
        // Depth is mixed into both coordinates, so the stains vary on floors and side walls as
        // well as on walls facing the eye.
        float x = point.X + point.Z * 0.4f, y = point.Y + point.Z;
        // The three weights add up to 1, from broad clouds to fine grain.
        float cloud = Noise.Soft(x * 1.7f, y * 1.7f) * 0.6f + Noise.Soft(x * 6, y * 6) * 0.28f + Noise.Soft(x * 23, y * 23) * 0.12f;
        color = Palette.Faded(color, age * 0.36f) * Vector3.Lerp(new Vector3(0.76f, 0.77f, 0.84f), new Vector3(0.56f, 0.52f, 0.5f), Noise.Step(0.45f, 0.75f, cloud) * age);
        // The share of dust follows the upward part of the normal, so walls and undersides get
        // none.
        return Vector3.Lerp(color, new Vector3(0.52f, 0.45f, 0.38f), MathF.Max(0, normal.Y) * age * 0.45f * Noise.Step(0.55f, 0.25f, cloud));
    }
}
