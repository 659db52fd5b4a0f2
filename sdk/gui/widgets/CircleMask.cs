/*
 * Replaces the mesh with a fan of triangles around a centre point, mapping positions and texture
 * coordinates from the bounds of the old vertices.
 */
namespace Vantor.SDK;

/// <summary>Clips a picture to the ellipse that fits its rectangle.</summary>
public class CircleMask : MeshEffect
{
    [Description("points around the edge")]
    public int Segments = 16;

    public override void ModifyMesh(VertexBuffer mesh)
    {
        if (!IsActiveAndEnabled || mesh.Count == 0)
            return;
        // The bounds start inverted so that the first vertex sets them; for the texture
        // coordinates this assumes values from 0 to 1.
        Vector2 from = new(float.MaxValue), to = new(float.MinValue), uvFrom = Vector2.One, uvTo = Vector2.Zero;
        foreach (var vertex in mesh.Vertices)
        {
            var at = new Vector2(vertex.Position.X, vertex.Position.Y);
            (from, to) = (Vector2.Min(from, at), Vector2.Max(to, at));
            (uvFrom, uvTo) = (Vector2.Min(uvFrom, vertex.UV), Vector2.Max(uvTo, vertex.UV));
        }
        var color = mesh.Get(0).Color;
        mesh.Clear();
        if (Segments < 1)
            return;
        mesh.AddVertex(new((from + to) / 2, 0), color, (uvFrom + uvTo) / 2);
        for (var i = 0; i < Segments; i++)
        {
            var (y, x) = MathF.SinCos(MathF.Tau / Segments * i);
            var toEdge = new Vector2(x, y);
            // This is the centre plus half the size times the direction: bounds from 0 to 100 and
            // direction 1 give 100.
            mesh.AddVertex(new((from + to + (to - from) * toEdge) / 2, 0), color, (uvFrom + uvTo + (uvTo - uvFrom) * toEdge) / 2);
            if (i > 0)
                mesh.AddTriangle(0, i, i + 1);
        }
        // Edge points are vertices 1 to Segments, so this joins the last to the first.
        mesh.AddTriangle(0, Segments, 1);
    }
}
