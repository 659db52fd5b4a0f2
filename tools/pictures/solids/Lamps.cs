namespace Cloverfold.Pictures;

/// <summary>
/// The sun and the sky as many small lights with their own shadow maps. This gives soft shadows cheaply, because each point samples only some of the
/// lights.
/// </summary>
sealed class Lamps
{
    const int SunCount = 16, Groups = 16;
    const float GoldenAngle = 2.399963f;

    readonly LightMap[] sky, sun;

    public Lamps(Triangle[] triangles, in Volume volume, bool isFigure)
    {
        // Figures are small and many: coarser lights do for them.
        var (skyCount, skySize, sunSize) = isFigure ? (48, 128, 256) : (96, 384, 768);
        (sky, sun) = (new LightMap[skyCount], new LightMap[SunCount]);
        var around = volume;
        Parallel.For(0, skyCount + SunCount, i =>
        {
            if (i < skyCount)
            {
                float height = (i + 0.5f) / skyCount, reach = MathF.Sqrt(1 - height * height);
                var (sin, cos) = MathF.SinCos(i * GoldenAngle);
                sky[i] = new LightMap(triangles, new Vector3(sin * reach, height, cos * reach), around, skySize);
            }
            else
            {
                int at = i - skyCount;
                float reach = 0.075f * MathF.Sqrt((at + 0.5f) / SunCount);
                var (sin, cos) = MathF.SinCos(i * GoldenAngle);
                sun[at] = new LightMap(triangles, Vector3.Normalize(Light.Sun + new Vector3(sin, 0, cos) * reach), around, sunSize);
            }
        });
    }

    /// <summary>Returns how much sun and sky reach a point, sampled from one group of lights. Neighbouring points use different groups.</summary>
    public (float Sun, float Sky) At(Vector3 point, Vector3 normal, int group)
    {
        float light = 0, count = 0;
        for (int i = group % Groups; i < sky.Length; i += Groups, count++)
        {
            float facing = Vector3.Dot(normal, sky[i].Direction);
            if (facing > 0)
                light += 2 * facing * sky[i].Lights(point, 0.006f);
        }
        return (sun[group % SunCount].Lights(point, 0.008f), light / count);
    }

    /// <summary>The strength of the shadow on the ground, 0 to 1.</summary>
    public float ShadowAt(Vector3 ground)
    {
        float seen = 0, all = 0, sunSeen = 0;
        foreach (var lamp in sky)
            (seen, all) = (seen + lamp.Direction.Y * lamp.Lights(ground, 0.004f), all + lamp.Direction.Y);
        foreach (var lamp in sun)
            sunSeen += lamp.Lights(ground, 0.004f) / SunCount;
        return 1 - (0.52f * sunSeen + 0.48f * MathF.Pow(seen / all, 1.3f));
    }
}
