namespace Cloverfold.Pictures;

/// <summary>Lays leaves over an ellipsoid or a cone. They are lit like the big shape, so that a crown reads as one soft mass.</summary>
static class Foliage
{
    public static void Add(Mesh mesh, Vector3 radius, bool isCone, int count, float leaf, in Matrix4x4 place, int surface, float tone)
    {
        var core = isCone ? Shapes.Turned([new(radius.X * 0.9f, 0), new(0, radius.Y * 0.95f)], 16) : Shapes.Ball(radius * 0.9f, 14);
        mesh.Add(core, place, surface, crease: 80, tint: 0.74f);
        for (int i = 0; i < count; i++)
        {
            // The golden angle spreads them evenly.
            var (sin, cos) = MathF.SinCos(i * 2.39996f + mesh.Between(-0.2f, 0.2f));
            float height = isCone ? 1 - MathF.Sqrt((i + 0.5f) / count) : 1 - 1.75f * (i + 0.5f) / count;
            float reach = isCone ? 1 - height : MathF.Sqrt(1 - height * height);
            var onUnit = new Vector3(sin * reach, height, cos * reach);
            var outward = Vector3.Normalize(isCone ? new Vector3(sin * radius.Y, radius.X, cos * radius.Y) : onUnit / radius);
            var side = Vector3.Normalize(Vector3.Cross(Vector3.UnitY, outward) + new Vector3(0.001f, 0, 0));
            var down = Vector3.Cross(side, outward);
            if (down.Y > 0) down = -down;

            var (lean, straight) = MathF.SinCos(mesh.Between(-0.7f, 0.7f));
            float length = leaf * mesh.Between(0.75f, 1.25f);
            var along = Vector3.Normalize(down * straight + side * lean + outward * mesh.Between(0.15f, 0.55f));
            var half = Vector3.Normalize(Vector3.Cross(along, outward)) * length * 0.36f;
            var root = onUnit * radius - along * length * 0.4f;
            Vector3 left = root + along * length * 0.45f + half, right = root + along * length * 0.45f - half,
                tip = root + along * length, middle = root + along * length * 0.5f + outward * length * 0.1f;
            var light = Vector3.Normalize(outward + new Vector3(0, 0.15f, 0));
            mesh.Add([root, left, middle, root, middle, right, left, tip, middle, middle, tip, right], place, surface, 80,
                1 + mesh.Between(-tone, tone) + 0.1f * height, 0, _ => light);
        }
    }
}
