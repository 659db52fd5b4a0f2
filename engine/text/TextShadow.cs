namespace Vantor.Engine;

/// <summary>
/// Draws a shadow: a copy of its object's picture in one colour, below the picture. The copy includes the effects that come before this one.
/// </summary>
public sealed class TextShadow : MeshEffect
{
    [field: Stored] public Color Color { get; set { field = value; MarkOwner(); } } = new(0, 0, 0, 0.5f);

    [field: Stored, Description("where it falls, in canvas units")]
    public Vector2 Distance { get; set { field = value; MarkOwner(); } } = new(1, -2);

    public override void ModifyMesh(VertexBuffer mesh)
    {
        int count = mesh.Count, indices = mesh.Triangles.Length;
        if (!mesh.HasRoomFor(count))
            return;
        var shift = new Vector3(Distance, 0);
        Color32 color = Color;
        for (int i = 0; i < count; i++)
        {
            Vertex own = mesh.Get(i);
            mesh.AddVertex(own);
            mesh.Set(i, new(own.Position + shift, new(color.R, color.G, color.B, (byte)(color.A * own.Color.A / 255)), own.UV));
        }
        for (int i = 0; i < indices; i += 3)
            mesh.AddTriangle(mesh.Triangles[i] + count, mesh.Triangles[i + 1] + count, mesh.Triangles[i + 2] + count);
    }
}
