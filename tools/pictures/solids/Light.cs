namespace Cloverfold.Pictures;

/// <summary>The light and the view direction of a sunny afternoon. All colours are in linear light.</summary>
static class Light
{
    /// <summary>Pixels on the screen of one unit of height, in widths of a cell.</summary>
    public const float UpOnScreen = 0.612372f;

    /// <summary>Towards the eye.</summary>
    public static readonly Vector3 View = Vector3.Normalize(new(-0.612372f, 0.5f, -0.612372f));

    /// <summary>Towards the sun: upper left, a little in front.</summary>
    public static readonly Vector3 Sun = Vector3.Normalize(new(-0.56f, 0.86f, 0.30f));

    static readonly Vector3 sunColor = new Vector3(1.00f, 0.90f, 0.70f) * 1.20f, skyColor = new Vector3(0.74f, 0.78f, 0.94f) * 0.58f;
    static readonly Vector3 groundColor = new Vector3(1.0f, 0.80f, 0.52f) * 0.48f;

    // Right walls see neither sun nor ground; without this they turn grey.
    static readonly Vector3 warmColor = new Vector3(1.0f, 0.82f, 0.80f) * 0.50f, warmFrom = new(-0.1f, 0.55f, -0.8f);

    /// <summary>The colour that leaves a point, given how much of the sun and the sky it sees.</summary>
    public static Vector3 Reflect(Surface surface, Vector3 color, Vector3 normal, float height, float sunSeen, float skySeen)
    {
        float facing = Vector3.Dot(normal, Sun);
        // The exponent is below 1, so that walls in slanting light stay bright.
        float sun = facing > 0 ? MathF.Pow(facing, 0.52f) * sunSeen : 0;
        float near = Math.Clamp(0.45f + height * 1.3f, 0.45f, 1), open = 0.35f + 0.65f * MathF.Min(1, skySeen * 1.8f);
        var light = sunColor * sun + skyColor * skySeen + groundColor * ((0.55f - 0.45f * normal.Y) * near * open)
            + warmColor * (MathF.Max(0, Vector3.Dot(normal, warmFrom)) * open);
        light = Vector3.Lerp(light, new Vector3(1.2f), surface.Glow);

        // Colours in the shade get richer, not greyer.
        float shade = 1 - MathF.Min(1, sun * 1.5f), brightest = MathF.Max(0.02f, MathF.Max(color.X, MathF.Max(color.Y, color.Z)));
        var result = color * Vector3.Lerp(Vector3.One, color / brightest, 0.2f * shade) * light;
        if (surface.Gloss > 0)
            result += sunColor * (surface.Gloss * MathF.Pow(MathF.Max(0, Vector3.Dot(normal, Vector3.Normalize(Sun + View))), 36) * (0.3f + 0.7f * sun));
        return result;
    }

    /// <summary>Linear light as a colour of the screen. A positive line darkens it within its own hue, a negative one lightens it.</summary>
    public static Vector3 ToScreen(Vector3 light, float line = 0)
    {
        light *= 0.9f;
        // Bright colours are compressed by their brightest channel. Compressing each channel separately would make them neon.
        float brightest = MathF.Max(0.001f, MathF.Max(light.X, MathF.Max(light.Y, light.Z)));
        var color = Vector3.Lerp(new Vector3(Bend(light.X), Bend(light.Y), Bend(light.Z)), light * (Bend(brightest) / brightest), 0.65f);
        color = Saturate(new Vector3(Gamma(color.X), Gamma(color.Y), Gamma(color.Z)), 1.05f);
        color = Vector3.Lerp(color, color * color * (new Vector3(3) - 2 * color), 0.26f) * new Vector3(1.015f, 1, 0.975f);
        if (line > 0)
            color = Vector3.Lerp(color, Saturate(color, 1.35f) * new Vector3(0.46f, 0.38f, 0.42f), line);
        if (line < 0)
            color = Vector3.Lerp(color, new Vector3(1, 0.97f, 0.86f), -line);
        return Vector3.Clamp(color, Vector3.Zero, Vector3.One);

        static float Bend(float x) => x < 0.6f ? MathF.Max(0, x) : 0.6f + 0.4f * (1 - MathF.Exp((0.6f - x) / 0.4f));
        static float Gamma(float x) => MathF.Pow(x, 1 / 2.2f);
    }

    static Vector3 Saturate(Vector3 color, float by)
    {
        var grey = new Vector3(Vector3.Dot(color, new Vector3(0.3f, 0.59f, 0.11f)));
        return grey + (color - grey) * by;
    }
}
