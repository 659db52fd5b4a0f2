/*
 * Gives the colour of the sky at any place of the picture. The constructor reads the colours and
 * lays out clouds and lightning once with a seeded Random; after that nothing changes, so At can
 * be called from many threads. At builds the colour from back to front: the gradient, stars, the
 * sun's glow, each cloud in the order of the text, and the lightning on top. Places grow
 * downwards, so a smaller Y is higher in the sky.
 */
namespace Cloverfold.Pictures;

/// <summary>The sky of a vista, painted on the picture itself: places are shares of its height, from the upper left.</summary>
sealed class VistaSky
{
    readonly record struct Puff(Vector2 Middle, float Radius, float Base);

    readonly Vector3[] colors;
    readonly Vector3 light, shade, glow;
    /// <summary>
    /// Low and High bound each cloud, so that At runs the costly loop over its puffs only for
    /// places near it.
    /// </summary>
    readonly List<(Puff[] Puffs, Vector2 Low, Vector2 High)> clouds = [];
    readonly float horizon, stars, glowReach;
    readonly Vector2 sun;
    readonly Vector3 toSun;
    readonly List<(Vector2 From, Vector2 To, float Width)> bolt = [];

    /// <param name="horizon">As a share of the picture's height.</param>
    /// <param name="sun">Where the sun stands or would stand.</param>
    public VistaSky(PartText vista, float horizon, Vector2 sun)
    {
        (this.horizon, this.sun, stars) = (horizon, sun, vista.Number("stars", 0));
        colors = Ink.All(vista, "sky", "4FAEEA 8FD0F4 DDF2F6");
        (light, shade) = (Ink.Of(vista, "clouds", "FFFFFF"), Ink.Of(vista, "undersides", "B4CBEA"));
        (glow, glowReach) = (Ink.Light(vista, "sunglow", "FFF2C8 .5"), vista.Number("spread", 0.5f));
        var towards = sun - new Vector2(0.8f, 0.3f);
        // One direction serves all clouds: mostly sideways in the picture, with 0.55 towards the
        // viewer so that their fronts catch light too.
        toSun = Vector3.Normalize(new Vector3(Vector2.Normalize(towards) * 0.75f, 0.55f));
        // Clouds and lightning draw from the same numbers in turn, so an added cloud also changes
        // the shape of the lightning.
        var random = new Random((int)vista.Number("seed", 7));
        var numbers = vista.Numbers("cloud");
        for (int i = 0; i + 3 < numbers.Length; i += 4)
            AddCloud(new Vector2(numbers[i], numbers[i + 1]), new Vector2(numbers[i + 2], numbers[i + 3]), random);
        if (vista.Pairs("lightning") is { Length: > 1 } points)
            for (int i = 0; i + 1 < points.Length; i++)
                AddBolt(points[i], points[i + 1], 0.011f * (1 - 0.75f * i / points.Length), 4, random);
    }

    /// <summary>A heap of round puffs on a flat base, at its lower middle.</summary>
    void AddCloud(Vector2 at, Vector2 size, Random random)
    {
        // Wide clouds get more puffs: a size of 0.6 by 0.2 gives 44.
        var puffs = new Puff[(int)(14 + 10 * size.X / size.Y)];
        for (int i = 0; i < puffs.Length; i++)
        {
            // along runs from nearly -1 to nearly 1, and tall drops towards 0 at both ends, which
            // makes the heap highest in the middle.
            float along = 2 * (i + 0.5f) / puffs.Length - 1, tall = MathF.Pow(1 - along * along, 0.7f) * (0.55f + 0.45f * random.NextSingle());
            float radius = size.Y * (0.16f + 0.24f * tall) * (0.8f + 0.5f * random.NextSingle());
            puffs[i] = new Puff(at + new Vector2(along * size.X / 2, -radius * 0.45f - size.Y * 0.55f * tall * random.NextSingle()), radius, at.Y);
        }
        // The margin of a fifth of the height leaves room for the soft edge and the shaking in
        // Over, which reach beyond a puff's radius.
        Vector2 low = puffs[0].Middle, high = low;
        foreach (var puff in puffs)
            (low, high) = (Vector2.Min(low, puff.Middle - new Vector2(puff.Radius + size.Y * 0.2f)), Vector2.Max(high, puff.Middle + new Vector2(puff.Radius + size.Y * 0.2f)));
        clouds.Add((puffs, low, high));
    }

    /// <summary>
    /// Halves a stretch again and again and pushes each middle aside by at most 0.21 of its length.
    /// From a depth of 4 this gives 16 pieces, and the two halves at depth 3 each send out a
    /// thinner branch of 4 more, 24 in all. A branch starts at depth 2, so it never branches again.
    /// </summary>
    void AddBolt(Vector2 from, Vector2 to, float width, int depth, Random random)
    {
        if (depth == 0)
        {
            bolt.Add((from, to, width));
            return;
        }
        var along = to - from;
        var middle = (from + to) / 2 + new Vector2(-along.Y, along.X) * (random.NextSingle() - 0.5f) * 0.42f;
        AddBolt(from, middle, width, depth - 1, random);
        AddBolt(middle, to, width * 0.9f, depth - 1, random);
        if (depth == 3)
            AddBolt(middle, middle + along * 0.7f + new Vector2(-along.Y, along.X) * (random.NextSingle() - 0.5f), width * 0.4f, 2, random);
    }

    /// <summary>The colour at a place, in linear light.</summary>
    public Vector3 At(Vector2 place)
    {
        // The colours are spread evenly from the top to the horizon, and the last one goes on
        // below it. With three colours and a horizon of 0.5, a Y of 0.125 lies halfway between the
        // first two.
        float up = Math.Clamp(place.Y / MathF.Max(0.05f, horizon), 0, 1) * (colors.Length - 1);
        // At the horizon itself this keeps first + 1 inside the array. It needs at least two
        // colours.
        int first = Math.Min((int)up, colors.Length - 2);
        var color = Vector3.Lerp(colors[first], colors[first + 1], up - first);
        if (stars > 0 && place.Y < horizon)
            color += StarAt(place) * (1 - place.Y / horizon);
        float far = Vector2.Distance(place, sun) / glowReach;
        color += glow * MathF.Exp(-far * far * 2.2f);
        foreach (var (puffs, low, high) in clouds)
            if (place.X > low.X && place.X < high.X && place.Y > low.Y && place.Y < high.Y)
                color = Over(color, puffs, place, far);
        return color + BoltAt(place);
    }

    Vector3 Over(Vector3 color, Puff[] puffs, Vector2 place, float far)
    {
        // Wisps: the place itself is shaken a little.
        float size = puffs[puffs.Length / 2].Radius;
        place += (new Vector2(Noise.Soft(place.X / size * 2.2f, place.Y / size * 2.2f), Noise.Soft(place.X / size * 2.2f + 40, place.Y / size * 2.2f)) - new Vector2(0.5f)) * size * 0.5f
            + (new Vector2(Noise.Soft(place.X / size * 7, place.Y / size * 7), Noise.Soft(place.X / size * 7 + 40, place.Y / size * 7)) - new Vector2(0.5f)) * size * 0.16f;
        float cover = 0, weights = 0.0001f;
        var normal = Vector3.Zero;
        foreach (var puff in puffs)
        {
            var from = (place - puff.Middle) / puff.Radius;
            float reach = from.LengthSquared();
            if (reach >= 1.1f)
                continue;
            // The exponential lets the puff that bulges most towards the viewer decide the normal,
            // yet blends smoothly where two meet.
            float height = MathF.Sqrt(MathF.Max(0, 1 - reach)), weight = MathF.Exp(height * puff.Radius / size * 5);
            // Full cover up to a squared distance of 0.72, then a soft edge that ends at 1.1,
            // where the loop skips the puff.
            cover = MathF.Max(cover, Noise.Step(1.1f, 0.72f, reach));
            (normal, weights) = (normal + new Vector3(from, height) * weight, weights + weight);
        }
        if (cover == 0)
            return color;
        normal = Vector3.Normalize(normal / weights + new Vector3(0, 0, 0.05f));
        float below = Noise.Step(0, size * 1.5f, puffs[0].Base - place.Y), lit = Noise.Step(-0.35f, 0.95f, Vector3.Dot(normal, toSun)) * (0.45f + 0.55f * below);
        var painted = Vector3.Lerp(shade, light, lit) + glow * (0.25f * MathF.Exp(-far * far));
        // Fades the cloud out around its base line, so that it ends flat although the puffs hang
        // lower.
        return Vector3.Lerp(color, painted, cover * Noise.Step(-size * 0.25f, size * 0.12f, puffs[0].Base - place.Y));
    }

    Vector3 StarAt(Vector2 place)
    {
        const float Cell = 0.045f;
        int x = (int)(place.X / Cell), y = (int)(place.Y / Cell);
        // Each cell holds at most one star, kept away from the cell's edges, since a place looks
        // only at its own cell and a star across the border would be cut off.
        var star = new Vector2(x + 0.2f + 0.6f * Noise.At(x, y), y + 0.2f + 0.6f * Noise.At(x + 70, y)) * Cell;
        float size = 0.0011f + 0.0022f * Noise.At(x, y + 90);
        return Noise.At(x + 30, y + 30) > 0.55f ? default : new Vector3(1, 0.95f, 0.8f) * (stars * Noise.Step(size, size * 0.3f, Vector2.Distance(place, star)));
    }

    Vector3 BoltAt(Vector2 place)
    {
        float core = 0, aura = 0;
        foreach (var (from, to, width) in bolt)
        {
            var along = to - from;
            // The clamp holds the nearest point on the piece itself, so that far is the distance
            // to a piece and not to an endless line.
            float share = Math.Clamp(Vector2.Dot(place - from, along) / along.LengthSquared(), 0, 1), far = Vector2.Distance(place, from + along * share);
            // The largest value counts, not the sum, so that joints where pieces meet do not light
            // up as knots.
            core = MathF.Max(core, Noise.Step(width * 0.55f, width * 0.25f, far));
            aura = MathF.Max(aura, width / 0.011f * MathF.Exp(-far / 0.035f));
        }
        return new Vector3(1, 0.97f, 0.8f) * core * 2.2f + new Vector3(0.55f, 0.6f, 1) * aura * 0.55f;
    }
}
