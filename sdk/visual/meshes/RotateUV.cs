/*
 * Moves each UV around the middle of the UV range by an angle, in two passes, because the range
 * must be known before the first UV changes.
 */
namespace Vantor.SDK;

/// <summary>Turns what a picture shows inside its frame.</summary>
public class RotateUV : MeshEffect
{
    /// <summary>Degrees.</summary>
    [field: Stored, Description("in degrees")]
    public float angle { get; set { field = value; MarkOwner(); } }

    public override void ModifyMesh(VertexBuffer mesh)
    {
        Vector2 low = Vector2.One, high = Vector2.Zero;
        foreach (ref var vertex in mesh.Vertices)
            (low, high) = (Vector2.Min(low, vertex.UV), Vector2.Max(high, vertex.UV));
        Vector2 middle = (low + high) / 2, half = high - middle;
        foreach (ref var vertex in mesh.Vertices)
        {
            // Only the direction is kept. The distance comes from half the range, so the result
            // lies on the ellipse that fits into it.
            var way = vertex.UV - middle;
            var (sin, cos) = MathF.SinCos(MathF.Atan2(way.Y, way.X) + angle * MathF.PI / 180);
            vertex.UV = middle + half * new Vector2(cos, sin);
        }
    }
}
