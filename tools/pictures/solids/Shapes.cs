/*
 * Builds closed skins of loose triangles for boxes, walls, turned shapes, balls and pipes. Pulled,
 * Turned and Tube make a stack of rings and hand it to Rings, which joins neighbouring rings and
 * closes the ends; Ball is a turned half circle, stretched afterwards. RoundRectangle and Shrunk
 * work on flat outlines, whose second coordinate becomes z when Pulled raises them. Triangles
 * share no corners, so smoothing has to find out again which ones touch.
 */
namespace Cloverfold.Pictures;

/// <summary>Simple solids as triangles: three corners each. They stand on the ground at their origin.</summary>
static class Shapes
{
    /// <summary>The skin around a stack of closed rings.</summary>
    public static List<Vector3> Rings(IReadOnlyList<Vector3[]> rings, bool hasBottom = true, bool hasTop = true)
    {
        var skin = new List<Vector3>();
        // The rings need equally many points, since point i of one is joined to point i of the
        // next.
        int count = rings[0].Length;
        for (int ring = 0; ring + 1 < rings.Count; ring++)
            for (int i = 0; i < count; i++)
            {
                int next = (i + 1) % count;
                Vector3[] lower = rings[ring], upper = rings[ring + 1];
                skin.AddRange([lower[i], lower[next], upper[next], lower[i], upper[next], upper[i]]);
            }
        if (hasBottom)
            Close(rings[0]);
        if (hasTop)
            Close(rings[^1]);
        return skin;

        void Close(Vector3[] ring)
        {
            var middle = Vector3.Zero;
            foreach (var point in ring)
                middle += point / count;
            for (int i = 0; i < count; i++)
                skin.AddRange([middle, ring[i], ring[(i + 1) % count]]);
        }
    }

    public static Vector2[] RoundRectangle(float width, float depth, float radius)
    {
        radius = MathF.Min(radius, MathF.Min(width, depth) * 0.49f);
        int steps = radius > 0.2f ? 9 : radius > 0.07f ? 5 : 2;
        var outline = new List<Vector2>();
        for (int corner = 0; corner < 4; corner++)
            for (int i = 0; i <= steps; i++)
            {
                // Each corner is a quarter turn with both its ends: 2 steps give 12 points in the
                // outline, 5 give 24 and 9 give 40.
                var (sin, cos) = MathF.SinCos((corner + (float)i / steps) * MathF.PI / 2);
                float x = width / 2 - radius, z = depth / 2 - radius;
                outline.Add(new Vector2((corner is 0 or 3 ? x : -x) + radius * cos, (corner < 2 ? z : -z) + radius * sin));
            }
        return [.. outline];
    }

    /// <summary>An outline on the ground, pulled up, with rounded rims. The top may be smaller or larger.</summary>
    public static List<Vector3> Pulled(Vector2[] outline, float height, float rim, float top = 1)
    {
        rim = MathF.Min(rim, height * 0.49f);
        int steps = rim > 0.07f ? 5 : 2;
        var rings = new List<Vector3[]>();
        for (int i = 0; i <= 2 * steps + 1; i++)
        {
            bool isLower = i <= steps;
            // The angle of 90 degrees comes twice, at i = steps and at steps + 1, and between
            // these two rings stands the straight side. A height of 1 with a rim of 0.05 gives
            // rings at 0, 0.015, 0.05, 0.95, 0.985 and 1.
            var (sin, cos) = MathF.SinCos((isLower ? i : i - 1) * MathF.PI / 2 / steps);
            float y = isLower ? rim * (1 - cos) : height - rim - rim * cos, scale = 1 + (top - 1) * y / height;
            rings.Add(Array.ConvertAll(Shrunk(outline, rim * (1 - sin)), p => new Vector3(p.X * scale, y, p.Y * scale)));
        }
        return Rings(rings);
    }

    /// <summary>A shape as turned on a lathe, from pairs of radius and height.</summary>
    public static List<Vector3> Turned(IReadOnlyList<Vector2> profile, int sides = 22, float wobble = 0)
    {
        var rings = new Vector3[profile.Count][];
        for (int i = 0; i < rings.Length; i++)
        {
            rings[i] = new Vector3[sides];
            for (int side = 0; side < sides; side++)
            {
                // The least radius keeps the corners at a tip apart, so that its triangles still
                // have a direction. Wobble makes three bulges around the axis, which turn with the
                // height.
                float angle = side * MathF.Tau / sides, radius = MathF.Max(profile[i].X, 0.0005f) * (1 + wobble * MathF.Sin(angle * 3 + profile[i].Y * 9));
                rings[i][side] = new Vector3(radius * MathF.Cos(angle), profile[i].Y, radius * MathF.Sin(angle));
            }
        }
        return Rings(rings);
    }

    /// <summary>Its middle is at the origin.</summary>
    public static List<Vector3> Ball(Vector3 radius, int sides = 18)
    {
        var profile = new Vector2[sides / 2 + 1];
        for (int i = 0; i < profile.Length; i++)
        {
            // From pole to pole: 18 sides give ten rings, 20 degrees apart.
            var (sin, cos) = MathF.SinCos(i * MathF.PI / (sides / 2) - MathF.PI / 2);
            profile[i] = new Vector2(cos, sin);
        }
        return Turned(profile, sides).ConvertAll(p => p * radius);
    }

    /// <summary>A pipe along points, or a beam if it has four sides.</summary>
    public static List<Vector3> Tube(IReadOnlyList<Vector3> points, float firstRadius, float lastRadius, int sides = 10, float flatness = 1)
    {
        var rings = new Vector3[points.Count][];
        var side = Vector3.Zero;
        for (int i = 0; i < rings.Length; i++)
        {
            var ahead = Vector3.Normalize(points[Math.Min(i + 1, points.Count - 1)] - points[Math.Max(i - 1, 0)]);
            if (side == Vector3.Zero)
                side = MathF.Abs(ahead.Y) > 0.95f ? Vector3.UnitZ : Vector3.Cross(Vector3.UnitY, ahead);
            // Carries the side of the last point on, less its part along the new direction, or the
            // pipe would twist in its bends.
            side = Vector3.Normalize(side - ahead * Vector3.Dot(side, ahead));
            var up = Vector3.Cross(ahead, side);
            float radius = firstRadius + (lastRadius - firstRadius) * i / (points.Count - 1f);
            rings[i] = new Vector3[sides];
            for (int k = 0; k < sides; k++)
            {
                // The half step turns the flat faces of a beam to the sides and upwards, where its
                // edges would be otherwise.
                var (sin, cos) = MathF.SinCos((k + 0.5f) * MathF.Tau / sides);
                rings[i][k] = points[i] + (side * cos * flatness + up * sin) * radius;
            }
        }
        return Rings(rings);
    }

    public static Vector2[] Shrunk(Vector2[] outline, float by)
    {
        int count = outline.Length;
        float area = 0;
        for (int i = 0; i < count; i++)
        {
            Vector2 a = outline[i], b = outline[(i + 1) % count];
            // Sums up twice the signed area. Its sign tells which way round the outline runs, so
            // either order shrinks inward.
            area += a.X * b.Y - b.X * a.Y;
        }
        var shrunk = new Vector2[count];
        for (int i = 0; i < count; i++)
        {
            Vector2 before = Vector2.Normalize(outline[i] - outline[(i + count - 1) % count]), after = Vector2.Normalize(outline[(i + 1) % count] - outline[i]);
            // Adds the normals of both edges. Divided by half its squared length, the sum shifts
            // both edges by the full distance: a square corner moves by that much in each
            // direction, a point on a straight line just once.
            var inward = new Vector2(-before.Y - after.Y, before.X + after.X);
            // Sharp corners would shoot far inside.
            shrunk[i] = outline[i] + inward / MathF.Max(0.3f, inward.LengthSquared() / 2) * by * MathF.Sign(area);
        }
        return shrunk;
    }
}
