namespace Vantor.SDK;

/// <summary>Skews the halves of a picture apart or together. The higher a vertex is, the further it moves.</summary>
public class Heeling : MeshEffect
{
    /// <summary>For the right and the left half.</summary>
    [field: Stored, Description("the horizontal shear of the right and of the left half")]
    public Vector2 heelX { get; set { field = value; MarkOwner(); } }

    /// <summary>For the upper and the lower half.</summary>
    [field: Stored, Description("the vertical shear of the upper and of the lower half")]
    public Vector2 heelY { get; set { field = value; MarkOwner(); } }

    public override void ModifyMesh(VertexBuffer mesh)
    {
        if (mesh.Triangles.Length == 0)
            return;
        var middle = Vector3.Zero;
        foreach (var index in mesh.Triangles)
            middle += mesh.Vertices[index].Position / mesh.Triangles.Length;
        foreach (ref var vertex in mesh.Vertices)
        {
            ref var at = ref vertex.Position;
            at.X += at.Y * (at.X > middle.X ? heelX.X : -heelX.Y);
            at.Y += at.X * (at.Y > middle.Y ? heelY.X : -heelY.Y);
        }
    }
}
