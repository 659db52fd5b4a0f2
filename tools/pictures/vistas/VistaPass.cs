namespace Cloverfold.Pictures;

/// <summary>Finds what each point of a picture shows: of the things themselves, or of their reflections in the water.</summary>
sealed class VistaPass
{
    readonly Triangle[] triangles;
    readonly Vector3[] corners;

    /// <param name="fineness">Points in each direction of a pixel.</param>
    /// <param name="water">The height of the water that mirrors the things, or null.</param>
    public VistaPass(Triangle[] triangles, VistaCamera camera, int fineness, float? water = null)
    {
        this.triangles = triangles;
        Map = new DepthMap(camera.Size.X * fineness, camera.Size.Y * fineness, hasTriangles: true);
        corners = new Vector3[triangles.Length * 3];
        Parallel.For(0, triangles.Length, i =>
        {
            ref readonly var triangle = ref triangles[i];
            if (!IsSeen(triangle))
                return;
            (corners[3 * i], corners[3 * i + 1], corners[3 * i + 2]) = (Project(triangle.A), Project(triangle.B), Project(triangle.C));
        });
        Map.Draw(corners);

        bool IsSeen(in Triangle triangle) => camera.IsBefore(triangle.A) && camera.IsBefore(triangle.B) && camera.IsBefore(triangle.C)
            && (water is not { } level || MathF.Min(triangle.A.Y, MathF.Min(triangle.B.Y, triangle.C.Y)) > level - 0.02f);

        Vector3 Project(Vector3 point)
        {
            if (water is { } level)
                point.Y = 2 * level - point.Y;
            var place = camera.Project(point);
            return new Vector3(place.X * fineness, place.Y * fineness, place.Z);
        }
    }

    public DepthMap Map { get; }

    /// <summary>The weights of the triangle's corners at a point that shows it.</summary>
    public (float A, float B, float C) SharesAt(int at, int triangle)
    {
        var flat = ModelPainter.SharesAt(corners, triangle, new Vector2(at % Map.Width + 0.5f, at / Map.Width + 0.5f));
        float a = flat.A * corners[3 * triangle].Z, b = flat.B * corners[3 * triangle + 1].Z, c = flat.C * corners[3 * triangle + 2].Z, all = 1 / (a + b + c);
        return (a * all, b * all, c * all);
    }

    public bool IsSamePart(int at, int other) => triangles[Map.Triangle![at]].Part == triangles[Map.Triangle[other]].Part;
}
