/*
 * Describes the ground by functions of x and z, over fields that the constructor reads once from
 * the text. The others build on HeightAt, so a change there moves the ground, its slopes, its bare
 * banks and its grass together. AddTo lays a sheet of ground, fine near the camera and coarse far
 * away, and then sows grass where the water and BareAt leave room for it.
 */
namespace Cloverfold.Pictures;

/// <summary>The ground of a vista: hills, a river or a pond, paths, and grass.</summary>
sealed class Land
{
    const float Bank = 0.9f;

    // Each hill has its place (x, z), its radius and its height.
    readonly Vector4[] hills;
    readonly Vector2[] river, path;
    readonly float riverWidth, pathWidth, rough;
    readonly Vector3 grass, darkGrass, earth, sand;

    public Land(PartText text)
    {
        var numbers = text.Numbers("hills");
        // Four numbers make a hill and a rest is dropped: 9 numbers give two hills.
        hills = new Vector4[numbers.Length / 4];
        for (int i = 0; i < hills.Length; i++)
            hills[i] = new Vector4(numbers[4 * i], numbers[4 * i + 1], numbers[4 * i + 2], numbers[4 * i + 3]);
        (river, path) = (text.Pairs("river"), text.Pairs("path"));
        (riverWidth, pathWidth, Water, rough) = (text.Number("width", 3), text.Number("wide", 0.8f), text.Number("water", -0.3f), text.Number("rough", 0.12f));
        (grass, darkGrass) = (Ink.Of(text, "grass", "7CBB48"), Ink.Of(text, "shade", "4A9440"));
        (earth, sand) = (Ink.Of(text, "earth", "DDB778"), Ink.Of(text, "sand", "C9A772"));
        (WaterColor, Blade) = (Ink.Of(text, "waves", "3E9CC4"), text.Number("blades", 0.085f));
    }

    /// <summary>The height of the water.</summary>
    public float Water { get; }

    public Vector3 WaterColor { get; }

    /// <summary>The height of the grass.</summary>
    public float Blade { get; }

    /// <summary>
    /// The points of the river decide; a water height alone makes no water.
    /// </summary>
    public bool HasWater => river.Length > 0;

    public float HeightAt(float x, float z)
    {
        float height = rough * (Noise.Soft(x * 0.35f + 40, z * 0.35f + 40) - 0.5f);
        foreach (var hill in hills)
        {
            // The squared distance, measured in radii of the hill. At one radius 37% of the height
            // is left; from 8 on, about 2.8 radii away, less than a thousandth, which is skipped.
            float reach = ((x - hill.X) * (x - hill.X) + (z - hill.Y) * (z - hill.Y)) / (hill.Z * hill.Z);
            if (reach < 8)
                height += hill.W * MathF.Exp(-reach);
        }
        if (river.Length == 0)
            return height;
        // Positive in the river and negative outside. With a width of 3 the bank begins 2.4 from
        // the middle line and the bed is reached at 1.15, before the noise shifts both.
        float inside = riverWidth / 2 - Distance(river, new Vector2(x, z)) + 0.5f * (Noise.Soft(x * 0.9f, z * 0.9f) - 0.5f);
        return float.Lerp(height, Water - 0.35f, Noise.Step(-Bank, 0.35f, inside));
    }

    public Vector3 NormalAt(float x, float z)
    {
        const float Step = 0.06f;
        float here = HeightAt(x, z);
        // A rise leans the normal the other way: 0.06 higher after a step of 0.06 in x tilts it 45
        // degrees towards -x.
        return Vector3.Normalize(new Vector3(here - HeightAt(x + Step, z), Step, here - HeightAt(x, z + Step)));
    }

    /// <summary>How bare the ground is, on paths and at the water.</summary>
    public float BareAt(float x, float z)
    {
        var point = new Vector2(x, z);
        float ragged = (Noise.Soft(x * 2.3f, z * 2.3f) - 0.5f) * 0.35f + (Noise.Soft(x * 9, z * 9) - 0.5f) * 0.16f;
        float bare = path.Length > 0 ? Noise.Step(0.12f, -0.1f, Distance(path, point) - pathWidth / 2 + ragged) : 0;
        // Takes the larger of path and bank, not their sum, so that ColorAt can use the result as
        // a share.
        return HasWater ? MathF.Max(bare, Noise.Step(0.2f, 0.05f, HeightAt(x, z) - Water + ragged * 0.3f)) : bare;
    }

    public Vector3 ColorAt(float x, float z)
    {
        float cloud = Noise.Soft(x * 0.24f + 9, z * 0.24f) * 0.55f + Noise.Soft(x * 0.9f, z * 0.9f) * 0.3f + Noise.Soft(x * 4, z * 4) * 0.15f;
        var color = Vector3.Lerp(darkGrass, grass, Noise.Step(0.25f, 0.7f, cloud)) * (0.93f + 0.14f * Noise.Soft(x * 17, z * 17));
        float bare = BareAt(x, z);
        if (bare == 0)
            return color;
        bool isBank = HasWater && HeightAt(x, z) - Water < 0.2f;
        return Vector3.Lerp(color, (isBank ? sand : earth) * (0.84f + 0.2f * Noise.Soft(x * 5, z * 5) + 0.1f * Noise.Soft(x * 31, z * 31)), bare);
    }

    /// <summary>Adds the ground and its grass, as finely as the eye can see them.</summary>
    public void AddTo(Mesh mesh, VistaCamera camera, int ground, int blades)
    {
        const int Columns = 240, Rows = 330;
        const float First = 0.35f, Last = 420;
        // Sixty pixels beyond the picture on either side, or the ends of the sheet could show.
        Vector3 left = Flat(camera.RayAt(new Vector2(-60, camera.Size.Y / 2f))), right = Flat(camera.RayAt(new Vector2(camera.Size.X + 60, camera.Size.Y / 2f)));
        mesh.BeginPart();
        var corners = new List<Vector3>();
        for (int row = 0; row < Rows; row++)
            for (int column = 0; column < Columns; column++)
            {
                Vector3 a = At(row, column), b = At(row, column + 1), c = At(row + 1, column + 1), d = At(row + 1, column);
                corners.AddRange([a, c, b, a, d, c]);
            }
        mesh.Add(corners, Matrix4x4.Identity, ground, normal: static _ => Vector3.UnitY);
        if (Blade > 0)
            AddGrass();

        // Each row lies about 2.2% further away than the one before, so half of the 330 rows fall
        // within a distance of 12.
        float DistanceOf(float row) => First * MathF.Pow(Last / First, row / Rows);
        Vector3 Direction(float column) => Vector3.Lerp(left, right, column / Columns);
        Vector3 At(int row, int column)
        {
            var point = camera.Eye + Direction(column) * DistanceOf(row);
            float height = HeightAt(point.X, point.Z);
            // Ground below the water is raised to its level, so the water is a flat stretch of the
            // same sheet and the bed isn't drawn.
            return new Vector3(point.X, HasWater ? MathF.Max(height, Water) : height, point.Z);
        }

        void AddGrass()
        {
            const int Count = 110000;
            mesh.BeginPart();
            for (int i = 0; i < Count; i++)
            {
                // As dense on the picture far away as near.
                float distance = 1 / float.Lerp(1 / 1.1f, 1 / 17f, mesh.Random.NextSingle());
                var point = camera.Eye + Direction(mesh.Random.NextSingle() * Columns) * distance;
                float height = HeightAt(point.X, point.Z);
                // Where the ground is 0.4 bare, half of the blades are dropped; above 0.8 none is
                // left.
                if (HasWater && height < Water + 0.06f || BareAt(point.X, point.Z) > mesh.Random.NextSingle() * 0.8f)
                    continue;
                var root = new Vector3(point.X, height - 0.01f, point.Z);
                // Blades grow wider from a distance of about 4.6 on, or they would get too thin to
                // see.
                float tall = Blade * mesh.Between(0.55f, 1.35f) * (0.7f + 0.7f * Noise.Soft(point.X * 1.3f, point.Z * 1.3f)), half = MathF.Max(0.006f, 0.0013f * distance);
                var lean = new Vector3(mesh.Between(-0.6f, 0.6f), 1, mesh.Between(-0.3f, 0.3f)) * tall;
                var side = new Vector3(half, 0, 0);
                // A blade takes the normal of the ground, so it is lit like the slope it stands on
                // and not by its own face.
                var normal = NormalAt(point.X, point.Z);
                mesh.Triangles.Add(new Triangle
                {
                    A = root - side, B = root + side, C = root + lean, NormalA = normal, NormalB = normal, NormalC = normal,
                    PatternC = new Vector2(0, 1), Surface = blades, Tint = mesh.Between(0.86f, 1.16f),
                });
            }
        }
    }

    static Vector3 Flat(Vector3 ray)
    {
        ray.Y = 0;
        // Scaled to z = 1, so a distance along it counts depth, not length. The ray has to point
        // towards +z, as a negative z would turn it round.
        return ray / ray.Z;
    }

    static float Distance(Vector2[] line, Vector2 point)
    {
        // Stays this large for a line of fewer than two points, which is then out of reach of
        // everything.
        float nearest = float.MaxValue;
        for (int i = 0; i + 1 < line.Length; i++)
        {
            var along = line[i + 1] - line[i];
            // Keeps the nearest point between the ends: on a line from 0 to 4, a point at 6 gets a
            // share of 1.5, cut to 1, and a distance of 2.
            float share = Math.Clamp(Vector2.Dot(point - line[i], along) / along.LengthSquared(), 0, 1);
            nearest = MathF.Min(nearest, Vector2.Distance(point, line[i] + along * share));
        }
        return nearest;
    }
}
