namespace Vantor.Engine;

/// <summary>Shows a mesh that other code has built, such as the pictures inside a text. Its rectangle is ignored but must not be empty.</summary>
public sealed class MeshImage : UiPainter
{
    readonly VertexBuffer made = new();

    public Texture? Texture { get; set => Change(ref field, value, andMaterial: true); }

    public override Texture? MainTexture => Texture;

    /// <summary>Shows a copy of the mesh.</summary>
    public void Show(VertexBuffer mesh)
    {
        made.Clear();
        Copy(mesh, made);
        MarkVertices();
    }

    /// <summary>Shows nothing until the next mesh.</summary>
    public void Clear()
    {
        made.Clear();
        MarkVertices();
    }

    protected override void OnPopulateMesh(VertexBuffer mesh) => Copy(made, mesh);

    static void Copy(VertexBuffer from, VertexBuffer to)
    {
        foreach (ref readonly Vertex vertex in from.Vertices)
            to.AddVertex(vertex);
        for (int i = 0; i + 2 < from.Triangles.Length; i += 3)
            to.AddTriangle(from.Triangles[i], from.Triangles[i + 1], from.Triangles[i + 2]);
    }
}
