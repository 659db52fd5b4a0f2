/*
 * Computes surface patterns from formulas, without textures. At scales the point, picks the
 * formula by name and returns relief, brightness and the share of the second colour together, so
 * that all three follow the same joints and grain. ModelPainter asks once for the colour and twice
 * more, a small step aside, to turn relief into a slope. Nothing is stored, so the same arguments
 * give the same result and threads can share the code.
 */
namespace Cloverfold.Pictures;

/// <summary>What a pattern does at a point: relief in cells, brightness, and the share of the second colour.</summary>
readonly record struct Pattern(float Relief, float Value, float Mix)
{
    /// <summary>
    /// Palette reads a word as a pattern only if it is listed here, so a new pattern needs an entry
    /// as well as a case in At.
    /// </summary>
    public static readonly HashSet<string> Names =
        ["planks", "vplanks", "grain", "vgrain", "bricks", "stone", "plaster", "straw", "soil", "stripes", "glass", "spots", "weave"];

    /// <summary>Whether a pattern only changes the colour and has no relief.</summary>
    public static bool IsFlat(string name) => name is "stripes" or "glass" or "spots";

    /// <summary>A v before the name turns planks and grain upright.</summary>
    public static Pattern At(string name, Vector2 point, float seed, float scale)
    {
        // A larger scale makes the pieces larger. Patterns that multiply their relief by it again
        // keep their slopes equally steep. It must not be zero.
        float u = point.X / scale, v = point.Y / scale;
        return name switch
        {
            "planks" => Planks(u, v, scale),
            "vplanks" => Planks(v, u, scale),
            "grain" => Grain(u, v, seed, scale),
            "vgrain" => Grain(v, u, seed, scale),
            "bricks" => Bricks(u, v, scale),
            "stone" => Stones(u, v, scale),
            "plaster" => Plaster(u, v, seed),
            "straw" => Straw(u, v, seed, scale),
            "soil" => Soil(u, v, seed, scale),
            "stripes" => Stripes(u),
            "glass" => Glass(u, v),
            "spots" => new Pattern(0, 1, Math.Clamp((Noise.Soft(u * 5 + seed, v * 5 + seed * 2) - 0.56f) * 18, 0, 1)),
            "weave" => Weave(u, v),
            _ => new Pattern(0, 1, 0),
        };
    }

    static Pattern Planks(float u, float v, float scale)
    {
        // The added 100 keeps rows positive, where the cast rounds down as needed. For v = 0.425
        // the row is 102.5: plank 102, at its middle, where Edge gives 1.
        float row = v / 0.17f + 100;
        int plank = (int)row;
        // Noise shifts each plank by its own amount, so that the ends of neighbours don't line up.
        float along = u / 1.3f + Noise.At(plank, 7) + 50, joint = MathF.Min(Edge(row - plank, 0.11f), Edge(along - (int)along, 0.016f));
        float grain = Noise.Soft(u * 4 + plank * 9, v * 55);
        return new Pattern(joint * 0.010f * scale, (0.72f + 0.28f * joint) * (0.95f + 0.12f * Noise.At(plank, (int)along)) * (0.96f + 0.08f * grain), 0);
    }

    static Pattern Grain(float u, float v, float seed, float scale)
    {
        // The inner noise bends the lines, which would otherwise run straight along u.
        float grain = Noise.Soft(u * 3 + seed, v * 38 + seed + 3 * Noise.Soft(u * 2 + seed, v * 5));
        return new Pattern(grain * 0.0025f * scale, 0.88f + 0.2f * grain, 0);
    }

    static Pattern Bricks(float u, float v, float scale)
    {
        float row = v / 0.105f + 100;
        int j = (int)row;
        // Odd rows move by half a brick. The remainder is 0 or 1 only because row numbers are kept
        // positive.
        float column = u / 0.24f + 100 + j % 2 * 0.5f;
        int i = (int)column;
        float joint = MathF.Min(Edge(row - j, 0.16f), Edge(column - i, 0.075f));
        return new Pattern(joint * 0.010f * scale, 0.90f + 0.22f * Noise.At(i, j), 1 - joint);
    }

    /// <summary>A Voronoi pattern: each point belongs to the nearest of some scattered centres, and joints run where two are equally near.</summary>
    static Pattern Stones(float u, float v, float scale)
    {
        float x = u / 0.2f + 100, y = v / 0.15f + 100, nearest = 9, second = 9;
        int stone = 0;
        for (int i = (int)x - 1; i <= (int)x + 1; i++)
            for (int j = (int)y - 1; j <= (int)y + 1; j++)
            {
                // Each centre stays between 0.2 and 0.8 of its own square, so the 3 × 3 squares
                // around the point are searched. The swapped arguments make its second coordinate
                // independent of the first.
                float distance = new Vector2(i + 0.2f + 0.6f * Noise.At(i, j) - x, j + 0.2f + 0.6f * Noise.At(j, i + 99) - y).Length();
                if (distance < nearest)
                    (second, nearest, stone) = (nearest, distance, i * 31 + j);
                else if (distance < second)
                    second = distance;
            }
        // On the border between two stones both distances are equal, which gives 0. The next line
        // rounds the stone's shoulder: 0.5 becomes 0.75.
        float joint = Math.Clamp((second - nearest) / 0.16f, 0, 1);
        joint *= 2 - joint;
        return new Pattern(joint * 0.016f * scale, 0.84f + 0.3f * Noise.At(stone, 5), 1 - joint);
    }

    static Pattern Plaster(float u, float v, float seed)
    {
        float hill = Noise.Soft(u * 3 + seed, v * 3 + 9) * 0.6f + Noise.Soft(u * 9, v * 9 + seed) * 0.4f;
        return new Pattern(hill * 0.004f, 0.93f + 0.13f * hill, 0);
    }

    static Pattern Straw(float u, float v, float seed, float scale)
    {
        // Noise changes fast along u and slowly along v, so the stalks run along v.
        float stalk = Noise.Soft(u * 42 + seed, v * 4 + seed) * 0.6f + Noise.Soft(u * 80, v * 9 + seed) * 0.4f;
        return new Pattern(stalk * 0.010f * scale, 0.72f + 0.5f * stalk, 0);
    }

    static Pattern Soil(float u, float v, float seed, float scale)
    {
        float clod = Noise.Soft(u * 9 + seed, v * 9) * 0.6f + Noise.Soft(u * 21, v * 21 + seed) * 0.4f;
        return new Pattern(clod * 0.035f * scale, 0.80f + 0.38f * clod, 0);
    }

    static Pattern Stripes(float u)
    {
        // The second colour fills the upper half of each period. At u = 0 the fraction is 0.25 and
        // Mix 0; at u = 0.13 it is 0.75 and Mix 1.
        float stripe = u / 0.26f + 100.25f;
        stripe -= (int)stripe;
        return new Pattern(0, 1, Math.Clamp((stripe - 0.5f) * 40, 0, 1) * Math.Clamp((1 - stripe) * 40, 0, 1));
    }

    /// <summary>Two slanting gleams.</summary>
    static Pattern Glass(float u, float v)
    {
        float slant = u + v * 0.7f + 0.03f;
        // A broad gleam and a narrow one beside it. Tripling and capping flatten their middles,
        // and the second colour never exceeds 55%.
        float gleam = Math.Clamp(1 - MathF.Abs(slant) / 0.035f, 0, 1) + Math.Clamp(1 - MathF.Abs(slant - 0.085f) / 0.016f, 0, 1);
        return new Pattern(0, 1, MathF.Min(1, gleam * 3) * 0.55f);
    }

    static Pattern Weave(float u, float v)
    {
        // The product runs from -1 to 1, so threads rise and sink around the surface.
        float thread = MathF.Sin(u * 90) * MathF.Sin(v * 90);
        return new Pattern(thread * 0.003f, 0.9f + 0.12f * thread, 0);
    }

    /// <summary>0 in the joint between two pieces, 1 on the piece.</summary>
    static float Edge(float within, float width) => Math.Clamp(MathF.Min(within, 1 - within) / width, 0, 1);
}
