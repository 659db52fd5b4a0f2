/*
 * Replaces the mesh of a picture with a strip of triangles along a ring. When the template is
 * loaded, the points and their UVs are computed once as fractions of the frame and kept in two
 * arrays of equal length, inner and outer points in turn. ModifyMesh only scales them to the
 * bounds and the UV range of the mesh it gets, so the other fields have no effect once the points
 * exist.
 */
namespace Vantor.SDK;

/// <summary>Shows a picture as a part of a ring.</summary>
public class Radial : MeshEffect, ITemplateLoaded
{
    [Description("the number of steps along the ring")] public int Segments = 5;

    [Description("extra segments at both ends")]
    public int ExtraSizeSegments;

    [Description("lets the outer edge follow the frame instead of a circle")]
    public bool RectangleEdges;

    [Description("in degrees, anticlockwise from the right")]
    public float AngleStart;
    [Description("the length of the arc, in degrees")] public float Angle = 45;

    [Description("how wide the hole is, from 0 to 1")]
    public float Offset;

    /// <summary>
    /// The share of the way along the ring is raised to this power: with 2, the middle step gets
    /// the horizontal UV 0.75 instead of 0.5.
    /// </summary>
    [Description("above 1, the picture is wider where the ring ends")]
    public float UVPower = 1;

    [Description("stretches the part until it fills the frame")]
    public bool Normalize;

    // For each step along the ring a point of the inner and one of the outer edge.
    [Stored, Description("computed when the template is loaded")] Vector2[] normalizedUV = [];
    [Stored, Description("computed when the template is loaded")] Vector2[] normalizedPos = [];

    public Vector3 GetOffset(float t)
    {
        var (sin, cos) = MathF.SinCos((AngleStart + Angle * t) * MathF.PI / 180);
        return new(cos, sin, 0);
    }

    public static Vector2 UVLerp(Vector2 min, Vector2 size, Vector2 normalized) => min + size * normalized;

    public override void ModifyMesh(VertexBuffer mesh)
    {
        if (mesh.Count == 0)
            return;
        // Colour and bounds must be read before the mesh is cleared. The new vertices all take the
        // colour of the first old one.
        var color = mesh.Get(0).Color;
        Vector2 low = new(float.MaxValue), high = new(float.MinValue), uvLow = Vector2.One, uvHigh = Vector2.Zero;
        foreach (ref var vertex in mesh.Vertices)
        {
            var at = new Vector2(vertex.Position.X, vertex.Position.Y);
            (low, high) = (Vector2.Min(low, at), Vector2.Max(high, at));
            (uvLow, uvHigh) = (Vector2.Min(uvLow, vertex.UV), Vector2.Max(uvHigh, vertex.UV));
        }
        mesh.Clear();
        for (var i = 0; i + 1 < normalizedPos.Length; i += 2)
        {
            for (var k = i; k < i + 2; k++)
                mesh.AddVertex(new(UVLerp(low, high - low, normalizedPos[k]), 0), color, UVLerp(uvLow, uvHigh - uvLow, normalizedUV[k]));
            if (i == 0)
                continue;
            // Even points are inner, odd ones outer. For i = 2 the triangles are 1, 2, 3 and 2, 1,
            // 0, which share an edge and wind the same way.
            mesh.AddTriangle(i - 1, i, i + 1);
            mesh.AddTriangle(i, i - 1, i - 2);
        }
    }

    /// <summary>Computes the points unless they are stored.</summary>
    void ITemplateLoaded.TemplateLoaded()
    {
        if (normalizedPos.Length > 0)
            return;
        // With 5 segments and 1 extra there are 7 steps and 16 points, and t runs from -0.2 to
        // 1.2, beyond both ends of the arc.
        var steps = Math.Max(1, Segments) + 2 * ExtraSizeSegments;
        normalizedPos = new Vector2[(steps + 1) * 2];
        normalizedUV = new Vector2[normalizedPos.Length];
        for (var i = 0; i <= steps; i++)
        {
            var offset = GetOffset((i - ExtraSizeSegments) / (float)Math.Max(1, Segments));
            // The length is 1 here. Dividing by the larger coordinate moves the point onto a
            // square: at 45 degrees, (0.71, 0.71) becomes (1, 1).
            var outer = new Vector2(offset.X, offset.Y);
            if (RectangleEdges)
                outer /= Math.Max(Math.Abs(outer.X), Math.Abs(outer.Y));
            (normalizedPos[i * 2], normalizedPos[i * 2 + 1]) = (Framed(outer * Offset), Framed(outer));
            // This runs from left to right when the ring goes anticlockwise from the right.
            var along = 1 - MathF.Pow(i / (float)steps, UVPower);
            (normalizedUV[i * 2], normalizedUV[i * 2 + 1]) = (new(along, 0), new(along, 1));
        }
        if (Normalize)
            Stretch(normalizedPos);

        static Vector2 Framed(Vector2 point) => (point + Vector2.One) / 2;
    }

    static void Stretch(Vector2[] points)
    {
        Vector2 low = Vector2.One, high = Vector2.Zero;
        foreach (var point in points)
            (low, high) = (Vector2.Min(low, point), Vector2.Max(high, point));
        // The lower limit of the divisor avoids a division by zero when the points share a
        // coordinate.
        for (var i = 0; i < points.Length; i++)
            points[i] = (points[i] - low) / Vector2.Max(high - low, new(1e-6f));
    }
}
