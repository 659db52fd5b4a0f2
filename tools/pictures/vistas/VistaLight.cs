namespace Cloverfold.Pictures;

/// <summary>The light of a vista: a sun with soft shadows, the sky from all around, light from the ground, and haze.</summary>
sealed class VistaLight
{
    const int SunCount = 9, SkyCount = 45, Groups = 9;
    const float GoldenAngle = 2.399963f, ClearNear = 8;

    readonly LightMap[] suns = new LightMap[SunCount], skies = new LightMap[SkyCount];
    readonly Vector3 sunColor, skyColor, groundColor, haze;
    readonly float hazeReach, lift;
    readonly IReadOnlyList<Shine> lamps;

    /// <param name="lamps">Each lights what is near it.</param>
    public VistaLight(PartText vista, Triangle[] casters, IReadOnlyList<Shine> lamps)
    {
        this.lamps = lamps;
        Sun = Vector3.Normalize(vista.Vector("sun", new(-0.6f, 0.8f, -0.45f)));
        (sunColor, skyColor) = (Ink.Light(vista, "sunlight", "FFE9C0 1.5"), Ink.Light(vista, "skylight", "CFDDFF .62"));
        groundColor = Ink.Light(vista, "groundlight", "FFE2B0 .4");
        (haze, hazeReach) = (Ink.Of(vista, "haze", "CFE6F4"), vista.Number("clear", 60));
        var volume = Volume.Around(casters);
        lift = volume.Radius / 900;
        float softness = vista.Number("softness", 0.045f);
        Parallel.For(0, SunCount + SkyCount, i =>
        {
            var (sin, cos) = MathF.SinCos(i * GoldenAngle);
            if (i < SunCount)
            {
                float reach = softness * MathF.Sqrt((i + 0.5f) / SunCount);
                suns[i] = new LightMap(casters, Vector3.Normalize(Sun + new Vector3(sin, 0, cos) * reach), volume, 2400);
            }
            else
            {
                float height = (i - SunCount + 0.5f) / SkyCount, reach = MathF.Sqrt(1 - height * height);
                skies[i - SunCount] = new LightMap(casters, new Vector3(sin * reach, height, cos * reach), volume, 700);
            }
        });
    }

    /// <summary>Towards the sun.</summary>
    public Vector3 Sun { get; }

    /// <param name="group">Neighbouring points ask different lights.</param>
    /// <param name="view">Towards the eye.</param>
    /// <param name="lets">The share of light that comes through, as through leaves.</param>
    public Vector3 Reflect(Surface surface, Vector3 color, Vector3 point, Vector3 normal, Vector3 view, int group, float lets)
    {
        float away = lift + surface.LightDistance;
        float facing = Vector3.Dot(normal, Sun), sun = MathF.Pow(MathF.Max(facing, MathF.Max(0, -facing) * lets), 0.62f);
        if (sun > 0)
            sun *= suns[group % SunCount].Lights(point + normal * away, lift * 2);
        float sky = 0, all = 0.001f;
        for (int i = group % Groups; i < SkyCount; i += Groups)
            if (Vector3.Dot(normal, skies[i].Direction) is > 0 and var towards)
                (sky, all) = (sky + towards * skies[i].Lights(point + normal * (away + lift * 2), lift * 3), all + towards);
        sky /= all;
        var light = sunColor * sun + skyColor * ((0.25f + 0.75f * sky) * (0.72f + 0.28f * normal.Y)) + groundColor * ((0.55f - 0.45f * normal.Y) * (0.3f + 0.7f * sky));
        foreach (var lamp in lamps)
        {
            var towards = lamp.Points[0] - point;
            float far = towards.LengthSquared() / (lamp.Reach * lamp.Reach * 12);
            if (far < 12)
                light += lamp.Color * (lamp.Strength * (0.25f + 0.75f * MathF.Max(0, Vector3.Dot(normal, towards) / towards.Length())) / (1 + far) * (1 - far / 12));
        }
        light = Vector3.Lerp(light, new Vector3(1.2f), surface.Glow);
        // Colours in the shade get richer, not greyer.
        float brightest = MathF.Max(0.02f, MathF.Max(color.X, MathF.Max(color.Y, color.Z)));
        var result = color * Vector3.Lerp(Vector3.One, color / brightest, 0.2f * (1 - MathF.Min(1, sun * 1.5f))) * light;
        if (surface.Gloss > 0)
            result += sunColor * (surface.Gloss * MathF.Pow(MathF.Max(0, Vector3.Dot(normal, Vector3.Normalize(Sun + view))), 36) * (0.3f + 0.7f * sun));
        // The sun behind a thing draws a bright rim around it.
        float rim = MathF.Max(0, -Vector3.Dot(Sun, view)) * MathF.Pow(1 - MathF.Max(0, Vector3.Dot(normal, view)), 3);
        return result + sunColor * color * (rim * 1.2f * sky);
    }

    /// <summary>Far things take the colour of the air. What stands in front keeps its own.</summary>
    public Vector3 Through(Vector3 color, float distance, Vector3 air) =>
        Vector3.Lerp(color, Vector3.Lerp(haze, air, 0.35f), 0.94f * (1 - MathF.Exp(-MathF.Pow(MathF.Max(0, distance - ClearNear) / hazeReach, 1.1f))));
}
