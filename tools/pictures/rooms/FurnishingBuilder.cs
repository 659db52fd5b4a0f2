/*
 * Reads one part of a furnishing text and adds the solid it names to a mesh, or a shine in the
 * case of lamps and sunlight. TryAdd picks the first kind that matches; flat shapes, pipes and
 * turned forms start from 2D outlines, while drapes, cloths and pillows are functions of u and v
 * that AddSheet samples on a grid. Points are worked out around the origin, and place moves them
 * into the room. Sheets also hand over flat coordinates, so that a pattern follows the cloth
 * rather than its folds.
 */
namespace Cloverfold.Pictures;

/// <summary>Adds the solids that furniture needs: curved boards, bent pipes and cloth. They face -z.</summary>
sealed class FurnishingBuilder(Mesh mesh, PartText part, Matrix4x4 place, int surface, float tone)
{
    /// <summary>Returns false if the part names none of these solids.</summary>
    public bool TryAdd()
    {
        // The order decides when a part names several kinds: one with both a card and a pipe
        // becomes a card. A drape counts only with exactly one pair of numbers, otherwise the
        // later kinds are tried.
        if (FlatOutline() is { } outline)
            AddBoardOrFrame(outline);
        else if (part.Text("pipe") is { } pipe)
            AddPipe(pipe);
        else if (part.Text("turn") is { } profile)
            AddTurned(profile);
        else if (part.Pairs("drape") is [var drape])
            AddDrape(drape);
        else if (part.Has("cloth"))
            AddCloth(part.Vector("cloth"));
        else if (part.Has("pillow"))
            AddPillow(part.Vector("pillow"));
        else if (part.Has("halo"))
            AddShine([Vector3.Zero], part.Number("halo", 0));
        else if (part.Has("sunshine"))
            AddShine(part.Points("sunshine"), part.Number("blur", 0.03f));
        else
            return false;
        return true;
    }

    string? FlatOutline()
    {
        if (part.Pairs("card") is [var size])
            return Outline.Rectangle(size);
        // One number gives a circle and two give an oval, because the first and last are the same
        // when there is only one.
        if (part.Numbers("disc") is { Length: > 0 } radius)
            return Outline.Oval(new Vector2(radius[0], radius[^1]));
        return part.Numbers("star") is [var points, var outer, var inner] ? Outline.Star((int)points, outer, inner) : part.Text("plate");
    }

    /// <summary>A board reaches from its place towards the eye. With a radius, only a pipe runs around its edge.</summary>
    void AddBoardOrFrame(string outline)
    {
        if (part.Has("r"))
        {
            AddPipe(outline);
            return;
        }
        // The rim stays below the thickness, so the sides keep some depth before they round off. A
        // board of 0.02 gets a rim of 0.008, one of 0.005 only 0.0045.
        float thickness = part.Number("h", 0.02f), rim = MathF.Min(part.Number("round", 0.008f), thickness * 0.9f);
        foreach (var stroke in Outline.Strokes(outline, part))
        {
            // A closed stroke repeats its first point at the end. The repeat is dropped here, as
            // it would make an edge of no length.
            Vector2[] edge = [.. Outline.IsClosed(stroke) ? stroke[..^1] : stroke], face = Shapes.Shrunk(edge, rim);
            // The rings run from the back towards -z. With a thickness of 0.02 and a rim of 0.008
            // they lie at 0, -0.012, -0.0176 and -0.02, the last two drawn in by 0.0024 and 0.008.
            // Neither end is capped; the front is filled separately below.
            Vector3[][] rings = [At(edge, 0), At(edge, rim - thickness), At(Shapes.Shrunk(edge, rim * 0.3f), rim * 0.3f - thickness), At(face, -thickness)];
            mesh.Add(Shapes.Rings(rings, hasBottom: false, hasTop: false), place, surface, 50, tone);
            mesh.Add(Outline.Fill(face).ConvertAll(corner => rings[^1][corner]), place, surface, 1, tone);
        }

        static Vector3[] At(Vector2[] points, float z) => Array.ConvertAll(points, point => new Vector3(point, z));
    }

    void AddPipe(string path)
    {
        // Two different radii make a pipe that tapers from the start of each stroke to its end.
        var radius = part.Numbers("r") is { Length: > 0 } given ? given : [0.02f];
        float deep = part.Number("flat", 1);
        int sides = (int)part.Number("sides", radius[0] < 0.02f ? 6 : 10);
        foreach (var stroke in Outline.Strokes(path, part))
        {
            bool isClosed = Outline.IsClosed(stroke);
            var rings = new Vector3[stroke.Count][];
            for (int i = 0, last = stroke.Count - 1; i <= last; i++)
            {
                // The ends of a closed stroke borrow the direction from across the seam, so the
                // first and last rings coincide. The ends of an open stroke use their only
                // neighbour.
                var before = Vector2.Normalize(i > 0 ? stroke[i] - stroke[i - 1] : isClosed ? stroke[last] - stroke[last - 1] : stroke[1] - stroke[0]);
                var after = i < last ? Vector2.Normalize(stroke[i + 1] - stroke[i]) : isClosed ? Vector2.Normalize(stroke[1] - stroke[0]) : before;
                // Corners are mitred, as those of a picture frame.
                var outward = new Vector2(before.Y + after.Y, -before.X - after.X);
                // The sum of two unit directions is 2 long on a straight run, and dividing by 2
                // gives 1. At a right angle its squared length is 2, so it is divided by 1 and
                // stays 1.41 long, which keeps the pipe's width through the corner. The lower
                // bound of 0.5 limits the mitre to a length of 2 at sharp turns.
                outward /= MathF.Max(0.5f, outward.LengthSquared() / 2);
                float size = float.Lerp(radius[0], radius[^1], (float)i / last);
                rings[i] = new Vector3[sides];
                for (int side = 0; side < sides; side++)
                {
                    // The half step turns flat sides, not edges, outward and to the front: four
                    // sides have their corners at 45, 135, 225 and 315 degrees.
                    var (sin, cos) = MathF.SinCos((side + 0.5f) * MathF.Tau / sides);
                    rings[i][side] = new Vector3(stroke[i] + outward * cos * size, sin * size * deep);
                }
            }
            // A closed pipe needs no caps, because its last ring meets its first.
            mesh.Add(Shapes.Rings(rings, !isClosed, !isClosed), place, surface, sides < 6 ? 30 : 65, tone);
        }
    }

    /// <summary>The pattern winds around the widest place.</summary>
    void AddTurned(string path)
    {
        // Only the first stroke is turned; X is the distance from the axis.
        var profile = Outline.Strokes(path, part)[0];
        float widest = profile.Max(point => point.X);
        // Wider forms get more sides so that their outline looks round: a widest radius of 0.07
        // gives 10, 0.2 gives 18 and 0.3 gives 32.
        mesh.Add(Shapes.Turned(profile, (int)part.Number("sides", widest < 0.08f ? 10 : widest < 0.25f ? 18 : 32)), place, surface, part.Number("crease", 50), tone, widest);
    }

    /// <summary>A curtain hangs down from its place and reaches to the right. A tie gathers it to the left, at a share of its height.</summary>
    void AddDrape(Vector2 size)
    {
        float folds = part.Number("folds", 5), tie = part.Number("tie", 0), sag = part.Number("sag", 0), depth = part.Number("h", 0.035f);
        // Eight columns for each fold are enough to follow its sine wave, so 5 folds make 40
        // columns. For a plain curtain u runs across and v down; a swag swaps them.
        AddSheet((int)folds * 8, 20, (u, v) =>
        {
            if (sag > 0)
            {
                // A swag hangs between two points, so its folds run across.
                float belly = 4 * v * (1 - v);
                // Belly is 0 at both ends and 1 in the middle. With a height of 0.3 and a sag of
                // 0.2 the lower edge hangs at -0.3 at the ends and at -0.53 in the middle.
                return (new Vector3(v * size.X, -u * (size.Y + sag * belly) - 0.15f * sag * belly, -belly * (0.06f + depth * MathF.Sin(u * folds * MathF.Tau))), new Vector2(v * size.X, -u * (size.Y + sag)));
            }
            // With a tie, the width narrows from all of it at the top to 0.3 at the tie, then
            // widens again to 0.52 at the hem. Without one it stays 1, which also avoids dividing
            // by a tie of 0.
            float width = tie == 0 ? 1 : v < tie ? 0.3f + 0.7f * MathF.Pow(MathF.Max(0, 1 - v * v / tie / tie), 0.8f) : 0.3f + 0.22f * MathF.Sqrt((v - tie) / (1 - tie));
            float wave = MathF.Sin(u * folds * MathF.Tau + 1.1f * MathF.Sin(u * 9 + v * 2));
            return (new Vector3(u * size.X * width, -v * (size.Y + 0.012f * wave), depth * wave * (0.55f + 0.45f * v)), new Vector2(u * size.X, -v * size.Y));
        });
    }

    /// <summary>A cloth lies at its place on a top of some width and depth, and hangs over the edge.</summary>
    void AddCloth(Vector3 size)
    {
        const float Bend = 0.06f;
        float drop = size.Y, corner = part.Number("round", 0.05f), puff = part.Number("puff", 0), lumps = part.Number("lumps", 0), waves = part.Number("h", 0.03f);
        Vector2 half = new Vector2(size.X, size.Z) / 2, straight = half - new Vector2(corner);
        AddSheet(64, 56, (u, v) =>
        {
            // The cloth is first laid out flat, larger than the top by the drop on each side. The
            // steps below fold down whatever lies outside the top.
            var flat = new Vector2(2 * u - 1, 2 * v - 1) * (half + new Vector2(drop));
            var inner = Vector2.Clamp(flat, -straight, straight);
            // Inner is the nearest point of the top without its rounded border, so beyond is the
            // distance past the rounded edge and is zero or less on the top itself.
            float beyond = (flat - inner).Length() - corner;
            float swell = lumps * Noise.Soft(flat.X * 2.6f + 5, flat.Y * 2.6f + 9);
            if (puff > 0)
                swell += 0.028f * MathF.Sqrt(MathF.Abs(MathF.Sin(flat.X * MathF.PI / puff) * MathF.Sin(flat.Y * MathF.PI / puff)));
            if (beyond <= 0)
                return (new Vector3(flat.X, swell, flat.Y), flat);
            var outward = Vector2.Normalize(flat - inner);
            var edge = inner + outward * corner;
            // The corners hang only a little lower than the sides.
            if (beyond > drop)
                beyond = drop + (beyond - drop) * 0.3f;
            // The cloth first follows a quarter circle with the radius Bend, which uses up about
            // 0.094 of its length, and then falls straight. A point 0.2 beyond the edge hangs
            // 0.106 below the bend, at a height of -0.166.
            var (sin, cos) = MathF.SinCos(MathF.Min(beyond / Bend, MathF.PI / 2));
            float hanging = MathF.Max(0, beyond - Bend * MathF.PI / 2), along = MathF.Atan2(flat.Y, flat.X) * 7 + MathF.Atan2(edge.Y, edge.X) * 11;
            // Waves grow with the share of the drop, so they vanish at the bend and are strongest
            // at the hem.
            edge += outward * (sin * (Bend + (puff > 0 ? swell : 0)) + hanging / drop * waves * (1.2f + MathF.Sin(along + MathF.Sin(along / 3))));
            return (new Vector3(edge.X, Bend * (cos - 1) - hanging + swell * (puff > 0 ? cos : 1 - beyond / drop), edge.Y), flat);
        });
    }

    /// <summary>A cushion stands around its place and has pointed corners.</summary>
    void AddPillow(Vector3 size)
    {
        for (int side = -1; side <= 1; side += 2)
            AddSheet(12, 12, (u, v) =>
            {
                // The cosine sets grid lines closer together near the rim, where the cushion's
                // thickness changes fastest.
                float x = -MathF.Cos(u * MathF.PI), y = -MathF.Cos(v * MathF.PI);
                // The middle of a side reaches 0.45 of the size and a corner 0.5, which draws the
                // corners out: a width of 0.4 gives 0.18 and 0.2.
                var flat = new Vector2(x * size.X * (0.45f + 0.05f * y * y), y * size.Y * (0.45f + 0.05f * x * x));
                // The thickness is zero along the whole rim, so the front and back sheets meet
                // there without a gap.
                return (new Vector3(flat, side * size.Z / 2 * MathF.Pow(MathF.Max(0, (1 - x * x) * (1 - y * y)), 0.42f)), flat);
            });
    }

    void AddSheet(int columns, int rows, Func<float, float, (Vector3 Point, Vector2 Flat)> at)
    {
        var grid = new (Vector3 Point, Vector2 Flat)[columns + 1, rows + 1];
        for (int x = 0; x <= columns; x++)
            for (int y = 0; y <= rows; y++)
                grid[x, y] = at((float)x / columns, (float)y / rows);
        var corners = new List<(Vector3 Point, Vector2 Flat)>();
        // Each cell becomes two triangles that share a diagonal, with every three entries forming
        // one triangle.
        for (int x = 0; x < columns; x++)
            for (int y = 0; y < rows; y++)
                corners.AddRange([grid[x, y], grid[x + 1, y], grid[x + 1, y + 1], grid[x, y], grid[x + 1, y + 1], grid[x, y + 1]]);
        // Points and flat places come from the same list, so their order matches corner by corner.
        // Keep it so, or patterns land on the wrong triangles.
        mesh.Add(corners.ConvertAll(corner => corner.Point), place, surface, 85, tone, unfolded: corners.ConvertAll(corner => corner.Flat));
    }

    /// <summary>
    /// The number of points later tells the kinds apart: LayerPicture draws a shine with one point
    /// as a halo and one with more as a patch of sunshine.
    /// </summary>
    void AddShine(Vector3[] points, float reach) =>
        mesh.Shines.Add(new Shine(Array.ConvertAll(points, point => Vector3.Transform(point, place)), reach, mesh.Surfaces[surface].Color, part.Number("strength", 0.4f)));
}
