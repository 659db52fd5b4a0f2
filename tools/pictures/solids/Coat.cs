namespace Cloverfold.Pictures;

/// <summary>Grass or snow on a rock, with a ragged edge.</summary>
/// <param name="From">Snow lies above this height. Grass, which has none, grows wherever the rock is level.</param>
/// <param name="Level">How level a surface must be for grass: 1 is a floor.</param>
sealed record Coat(Vector3 Color, float? From, float Level = 0.68f)
{
    public Vector3 Over(Vector3 color, Vector3 point, Vector3 normal)
    {
        float Ragged(float fineness) => Noise.Soft((point.X - point.Z) * fineness, (point.X + point.Z + point.Y) * fineness * 0.6f) - 0.5f;
        if (From is { } height)
            return Vector3.Lerp(color, Color * Vector3.Lerp(new(0.66f, 0.76f, 1), Vector3.One, Noise.Step(0.35f, 0.75f, Vector3.Dot(normal, Light.Sun))),
                Noise.Step(0, 0.05f, point.Y - height + Ragged(1.1f) * 1.3f + Ragged(3.5f) * 0.45f));
        float inside = normal.Y - Level + Ragged(2.5f) * 0.45f + Ragged(13) * 0.22f;
        // The grass throws a thin shadow on the stone below it.
        color *= 1 - 0.25f * Noise.Step(-0.16f, 0, inside);
        return Vector3.Lerp(color, Color * (1 + Ragged(1.7f) * 0.3f + Ragged(9) * 0.14f), Noise.Step(0, 0.03f, inside));
    }
}
