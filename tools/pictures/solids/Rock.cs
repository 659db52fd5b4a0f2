namespace Cloverfold.Pictures;

/// <summary>A block of stone with flat faces and soft edges: what is left of space when random planes have cut the rest away.</summary>
static class Rock
{
    const int Around = 72, Rings = 40;

    /// <summary>The higher, the sharper the edges.</summary>
    const float Sharpness = 26;

    /// <param name="size">Width, height and depth. It stands on the ground.</param>
    /// <param name="taper">0 gives upright walls and a flat top, 1 a peak.</param>
    public static void Add(Mesh mesh, Vector3 size, int sides, float taper, in Matrix4x4 place, int surface, float tone)
    {
        // A plane is its normal divided by its distance, for a rock that is 2 wide and 1 high.
        List<Vector3> planes = [new(mesh.Between(-0.06f, 0.06f), 1, mesh.Between(-0.06f, 0.06f))];
        float start = mesh.Between(0, 1);
        for (int i = 0; i < sides; i++)
        {
            var (sin, cos) = MathF.SinCos((start + i + mesh.Between(-0.28f, 0.28f)) * MathF.Tau / sides);
            planes.Add(new Vector3(cos, taper * mesh.Between(0.85f, 1.1f) + mesh.Between(0.02f, 0.12f), sin) * mesh.Between(0.98f, 1.14f));
            // A shoulder between two walls.
            (sin, cos) = MathF.SinCos((start + i + mesh.Between(0.2f, 0.8f)) * MathF.Tau / sides);
            float reach = mesh.Between(0.45f, 0.8f);
            planes.Add(new Vector3(cos * reach, 1 - reach * (1 - taper) * mesh.Between(0.68f, 0.95f) + taper * 0.06f, sin * reach));
        }
        var scale = size * new Vector3(0.5f, 1, 0.5f);
        var rings = new Vector3[Rings][];
        for (int ring = 0; ring < Rings; ring++)
        {
            var (up, level) = MathF.SinCos(ring * MathF.PI / 2 / Rings);
            rings[ring] = new Vector3[Around];
            for (int i = 0; i < Around; i++)
            {
                var (sin, cos) = MathF.SinCos(i * MathF.Tau / Around);
                var direction = new Vector3(cos * level, up, sin * level);
                rings[ring][i] = direction / MathF.Pow(planes.Sum(plane => Weight(plane, direction)), 1 / Sharpness) * scale;
            }
        }
        mesh.Add(Shapes.Rings(rings, hasBottom: false), place, surface, tint: tone,
            normal: point => planes.Aggregate(Vector3.Zero, (sum, plane) => sum + plane * MathF.Pow(Weight(plane, point / scale), 2)) / scale);
    }

    static float Weight(Vector3 plane, Vector3 point) => MathF.Pow(MathF.Max(0, Vector3.Dot(plane, point)), Sharpness);
}
