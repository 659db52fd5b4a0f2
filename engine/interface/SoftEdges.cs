namespace Vantor.Engine;

/// <summary>
/// Lets the sides of a turned picture fade out over a pixel. The device draws the slanted side of a triangle as steps.
/// </summary>
static class SoftEdges
{
    /// <summary>Returns the length of a pixel for a picture that is turned on its canvas, and 0 for one whose sides are upright and level.</summary>
    /// <param name="scale">Window pixels per canvas unit.</param>
    public static float PixelFor(in Matrix4x4 onCanvas, float scale)
    {
        const float LeastSlope = 0.0005f, LeastLength = 0.01f;
        float along = Math.Abs(onCanvas.M11), across = Math.Abs(onCanvas.M12);
        return Math.Min(along, across) <= LeastSlope * Math.Max(along, across) ? 0
            : 1 / Math.Max(LeastLength, scale * MathF.Sqrt(along * along + across * across));
    }

    /// <summary>Returns the new rectangle around the mesh.</summary>
    /// <param name="sides">The rectangle around the mesh.</param>
    /// <param name="pixel">The length of a pixel in the space of the mesh.</param>
    public static Rect Add(VertexBuffer mesh, Rect sides, float pixel)
    {
        // A thin line keeps half of its width.
        Vector2 inset = Vector2.Min(new(pixel / 2), sides.Size / 4), low = sides.Min + inset, high = sides.Max - inset;
        foreach (ref Vertex vertex in mesh.Vertices)
            vertex.Position = new(Vector2.Clamp(new(vertex.Position.X, vertex.Position.Y), low, high), vertex.Position.Z);
        int count = mesh.Triangles.Length;
        for (int i = 0; i < count; i++)
        {
            Vertex from = mesh.Get(mesh.Triangles[i]), to = mesh.Get(mesh.Triangles[i % 3 == 2 ? i - 2 : i + 1]);
            Vector2 fromSide = SideOf(from), toSide = SideOf(to);
            if (fromSide.X * toSide.X > 0 || fromSide.Y * toSide.Y > 0)
                mesh.AddQuad([from, Outside(from, fromSide), Outside(to, toSide), to]);
        }
        return new(sides.Min - new Vector2(pixel / 2), sides.Size + new Vector2(pixel));

        // -1 at the lower side, 1 at the upper one, 0 between them.
        Vector2 SideOf(in Vertex vertex) => new(SideOn(vertex.Position.X, low.X, high.X), SideOn(vertex.Position.Y, low.Y, high.Y));

        Vertex Outside(in Vertex vertex, Vector2 side) =>
            new(vertex.Position + new Vector3(side * (inset + new Vector2(pixel / 2)), 0), vertex.Color with { A = 0 }, vertex.UV);
    }

    static float SideOn(float value, float low, float high) => value <= low ? -1 : value >= high ? 1 : 0;
}
