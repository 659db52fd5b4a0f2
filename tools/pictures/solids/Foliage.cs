/*
 * Sinks a solid core, slightly smaller than the crown, into the mesh and lays leaves on the
 * full-size surface around it, so that the core fills the gaps between them. Each leaf is a fan of
 * triangles around a raised middle. Angles, leans and lengths draw on the mesh's random sequence,
 * so an added or reordered draw changes what is built afterwards.
 */
namespace Cloverfold.Pictures;

/// <summary>Lays leaves over an ellipsoid or a cone. They are lit like the big shape, so that a crown reads as one soft mass.</summary>
static class Foliage
{
    /// <summary>A leaf, from its root at 0 to its tip at 1.</summary>
    static readonly Vector2[] rim = [new(0, 0), new(0.75f, 0.18f), new(1, 0.48f), new(0.62f, 0.82f), new(0, 1), new(-0.62f, 0.82f), new(-1, 0.48f), new(-0.75f, 0.18f)];

    public static void Add(Mesh mesh, Vector3 radius, bool isCone, int count, float leaf, in Matrix4x4 place, int surface, float tone)
    {
        var core = isCone ? Shapes.Turned([new(radius.X * 0.92f, 0), new(0, radius.Y * 0.96f)], 16) : Shapes.Ball(radius * 0.94f, 14);
        mesh.Add(core, place, surface, crease: 80, tint: 0.86f);
        for (int i = 0; i < count; i++)
        {
            // The golden angle spreads them evenly.
            var (sin, cos) = MathF.SinCos(i * 2.39996f + mesh.Between(-0.2f, 0.2f));
            // The root spaces leaves evenly by area, so that the cone's tip isn't crowded: of 98
            // leaves, the first sits at 0.86 and the last at 0.005. On the ellipsoid, heights run
            // from almost 1 to about -0.75, which leaves the underside bare.
            float height = isCone ? 1 - MathF.Sqrt((i + 2f) / (count + 2)) : 1 - 1.75f * (i + 0.5f) / count;
            float reach = isCone ? 1 - height : MathF.Sqrt(1 - height * height);
            var onUnit = new Vector3(sin * reach, height, cos * reach);
            var outward = Vector3.Normalize(isCone ? new Vector3(sin * radius.Y, radius.X, cos * radius.Y) : onUnit / radius);
            // The small offset keeps the sum from being zero, and the normalized result from being
            // NaN, where outward points straight up.
            var side = Vector3.Normalize(Vector3.Cross(Vector3.UnitY, outward) + new Vector3(0.001f, 0, 0));
            var down = Vector3.Cross(side, outward);
            if (down.Y > 0)
                down = -down;

            var (lean, straight) = MathF.SinCos(mesh.Between(-0.7f, 0.7f));
            float length = leaf * mesh.Between(0.75f, 1.25f);
            var along = Vector3.Normalize(down * straight + side * lean + outward * mesh.Between(0.15f, 0.55f));
            var half = Vector3.Normalize(Vector3.Cross(along, outward)) * length * 0.4f;
            var middle = onUnit * radius + along * length * 0.1f + outward * length * 0.12f;
            var corners = new List<Vector3>();
            for (int k = 0; k < rim.Length; k++)
                corners.AddRange([middle, RimAt(k), RimAt((k + 1) % rim.Length)]);
            var light = Vector3.Normalize(outward + new Vector3(0, 0.15f, 0));
            // Passing a normal bypasses the smoothing in Mesh.Add, so the crease has no effect
            // here.
            mesh.Add(corners, place, surface, 80, 1 + mesh.Between(-tone, tone) + 0.1f * height, 0, _ => light);

            Vector3 RimAt(int k) => onUnit * radius + along * length * (rim[k].Y - 0.4f) + half * rim[k].X;
        }
    }
}
