namespace Cloverfold.Pictures;

/// <summary>The triangles of a model. Coordinates are those of the world: x to the upper right of the screen, y up, z to the upper left.</summary>
sealed class Mesh
{
    int part;

    public List<Triangle> Triangles { get; } = [];
    public List<Surface> Surfaces { get; } = [];

    /// <summary>The positions of a figure's joints.</summary>
    public Dictionary<string, Vector3> Joints { get; } = [];

    /// <summary>It always has the same seed, so that a model looks the same each time.</summary>
    public Random Random { get; init; } = new(7);

    /// <summary>Round shapes get more corners: figures are small, but looked at closely.</summary>
    public bool IsFine { get; init; }

    /// <summary>Rooms are seen along +z, so their patterns run along +x.</summary>
    public bool IsIndoors { get; init; }

    /// <summary>The patches of light that a room's lamps and windows throw.</summary>
    public List<Shine> Shines { get; } = [];

    /// <summary>0 for new things; towards 1 colours fade and roofs lose tiles.</summary>
    public float Age { get; set; }

    /// <summary>Width and depth of the trodden earth around the origin. It is drawn into the shadow.</summary>
    public Vector2 Earth { get; set; }

    public float Between(float low, float high) => low + (high - low) * Random.NextSingle();

    public void BeginPart() => part++;

    /// <summary>
    /// Adds triangles given by their corners. Edges below the crease angle look round. The pattern lies flat on each side, or winds
    /// around the upright axis when there is a radius; cloth brings the places of its corners in the pattern.
    /// </summary>
    public void Add(List<Vector3> corners, in Matrix4x4 place, int surface, float crease = 50, float tint = 1, float radius = 0, Func<Vector3, Vector3>? normal = null,
        List<Vector2>? unfolded = null)
    {
        var points = new Vector3[corners.Count];
        for (int i = 0; i < points.Length; i++)
            points[i] = Vector3.Transform(corners[i], place);
        var smooth = normal == null ? new SmoothNormals(points, crease) : null;
        float seed = Random.NextSingle() * 50;
        for (int at = 0; at < points.Length; at += 3)
        {
            if (Vector3.Cross(points[at + 1] - points[at], points[at + 2] - points[at]).LengthSquared() < 1e-18f)
                continue;
            var triangle = new Triangle
            {
                A = points[at], B = points[at + 1], C = points[at + 2],
                NormalA = NormalAt(at, place), NormalB = NormalAt(at + 1, place), NormalC = NormalAt(at + 2, place),
                Surface = surface, Part = part, Tint = tint, Seed = seed,
            };
            LayPattern(ref triangle, corners[at], corners[at + 1], corners[at + 2], radius);
            if (unfolded != null)
                (triangle.PatternA, triangle.PatternB, triangle.PatternC) = (unfolded[at], unfolded[at + 1], unfolded[at + 2]);
            Triangles.Add(triangle);
        }

        Vector3 NormalAt(int index, in Matrix4x4 turn) =>
            smooth?.At(index) ?? Vector3.Normalize(Vector3.TransformNormal(normal!(corners[index]), turn));
    }

    /// <summary>Adds a copy of another mesh, moved, turned or scaled.</summary>
    public void Add(Mesh other, in Matrix4x4 place, float tint)
    {
        int surface = Surfaces.Count;
        Surfaces.AddRange(other.Surfaces);
        var at = place;
        Shines.AddRange(other.Shines.Select(shine => shine with { Points = Array.ConvertAll(shine.Points, point => Vector3.Transform(point, at)) }));
        foreach (var triangle in other.Triangles)
        {
            var copy = triangle;
            (copy.A, copy.B, copy.C) = (Vector3.Transform(copy.A, place), Vector3.Transform(copy.B, place), Vector3.Transform(copy.C, place));
            (copy.NormalA, copy.NormalB, copy.NormalC) = (Turned(copy.NormalA, place), Turned(copy.NormalB, place), Turned(copy.NormalC, place));
            (copy.Along, copy.Across) = (Vector3.TransformNormal(copy.Along, place), Vector3.TransformNormal(copy.Across, place));
            (copy.Surface, copy.Part, copy.Tint) = (copy.Surface + surface, copy.Part + part, copy.Tint * tint);
            Triangles.Add(copy);
        }
        part += other.part;

        static Vector3 Turned(Vector3 normal, in Matrix4x4 place) => Vector3.Normalize(Vector3.TransformNormal(normal, place));
    }

    void LayPattern(ref Triangle triangle, Vector3 a, Vector3 b, Vector3 c, float radius)
    {
        var facing = Vector3.Cross(b - a, c - a);
        var size = Vector3.Abs(facing);
        bool isWound = radius > 0 && size.Y < 0.9f * size.Length();
        Vector2 Lay(Vector3 p) => isWound ? new Vector2(MathF.Atan2(-p.X, -p.Z) * radius, p.Y)
            : size.Y >= size.X && size.Y >= size.Z ? IsIndoors ? new Vector2(p.X, p.Z) : new Vector2(-p.Z, -p.X)
            : size.Z > size.X ? new Vector2(IsIndoors ? p.X : -p.X, p.Y) : new Vector2(-p.Z, p.Y);
        (triangle.PatternA, triangle.PatternB, triangle.PatternC) = (Lay(a), Lay(b), Lay(c));
        if (isWound)
        {
            // Without this, the triangle at the pattern's seam would show the whole pattern, squeezed and backwards.
            float around = MathF.Tau * radius;
            triangle.PatternB.X = Near(triangle.PatternB.X, triangle.PatternA.X, around);
            triangle.PatternC.X = Near(triangle.PatternC.X, triangle.PatternA.X, around);
        }
        Vector2 ab = triangle.PatternB - triangle.PatternA, ac = triangle.PatternC - triangle.PatternA;
        float area = ab.X * ac.Y - ab.Y * ac.X;
        if (MathF.Abs(area) < 1e-10f)
            return;
        triangle.Along = ((triangle.B - triangle.A) * ac.Y - (triangle.C - triangle.A) * ab.Y) / area;
        triangle.Across = ((triangle.C - triangle.A) * ab.X - (triangle.B - triangle.A) * ac.X) / area;
    }

    static float Near(float value, float other, float period) => value - MathF.Round((value - other) / period) * period;
}
