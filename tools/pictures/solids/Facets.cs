namespace Cloverfold.Pictures;

/// <summary>Breaks the surface of a rock into slabs, each with a slope and a tone of its own, and cracks between them.</summary>
static class Facets
{
    /// <param name="size">Of one slab.</param>
    public static (Vector3 Color, Vector3 Normal) Break(Vector3 color, Vector3 normal, Vector3 point, Vector3 size)
    {
        var place = point / size + new Vector3(50);
        float nearest = 9, second = 9;
        Vector3 own = default;
        for (int i = 0; i < 27; i++)
        {
            int x = (int)place.X + i % 3 - 1, y = (int)place.Y + i / 3 % 3 - 1, z = (int)place.Z + i / 9 - 1;
            var chance = new Vector3(Noise.At(x + 131 * y, z), Noise.At(x + 131 * y, z + 300), Noise.At(x + 131 * y, z + 600));
            float distance = Vector3.Distance(place, new Vector3(x, y, z) + chance);
            if (distance < nearest)
                own = chance - new Vector3(0.5f);
            (nearest, second) = (MathF.Min(nearest, distance), MathF.Min(second, MathF.Max(nearest, distance)));
        }
        float crack = Noise.Step(0.06f, 0, second - nearest) * Noise.Step(0.35f, 0.65f, Noise.Soft(place.X + place.Y, place.Z - place.Y));
        var tilted = Vector3.Normalize(normal + own * 0.7f);
        // The soft light alone would hardly tell the slabs apart.
        float lit = Math.Clamp(0.55f + 0.75f * Vector3.Dot(tilted, Light.Sun) + 0.3f * own.Y, 0, 1.3f);
        return (color * Vector3.Lerp(new(0.52f, 0.52f, 0.64f), new(1.04f, 1.02f, 0.98f), lit) * (1 - 0.3f * crack), tilted);
    }
}
