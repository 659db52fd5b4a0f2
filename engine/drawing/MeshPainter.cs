/*
 * Hands a mesh to the draw list part by part, with the transform's matrix and white as tint.
 */
namespace Vantor.Engine;

/// <summary>Shows a mesh, each part with its own material.</summary>
public sealed class MeshPainter : Painter
{
    [field: Stored]
    public Mesh? Mesh
    {
        get;
        set
        {
            if (ReferenceEquals(field, value))
                return;
            field = value;
            Drawing.Touch();
        }
    }

    /// <summary>
    /// Without a mesh this is an empty box at the painter's position.
    /// </summary>
    public override Bounds Bounds => Mesh == null ? new Bounds(Transform.Position, default) : Mesh.Bounds.Through(Transform.LocalToWorld);

    protected internal override void Draw(DrawList list)
    {
        if (Mesh == null)
            return;
        var toWorld = Transform.LocalToWorld;
        // Pieces is asked for last, so a part without triangles, or one that Use turns down, never
        // has its arrays built.
        for (int part = 0; part < Mesh.PartCount; part++)
            if (Mesh.GetTriangles(part).Length > 0 && list.Use(null, MaterialOf(part), Block))
                foreach (var (vertices, triangles) in Mesh.Pieces(part))
                    list.Add(vertices, triangles, toWorld, Vector4.One);
    }
}
