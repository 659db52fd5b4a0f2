namespace Vantor.Engine;

/// <summary>Draws an outline around the letters of the text on its object.</summary>
public sealed class TextOutline : MeshEffect
{
    [field: Stored] public Color Color { get; set { field = value; MarkOwner(); } } = Color.Black;

    [field: Stored, Description("how wide it is, in canvas units")]
    public float Distance { get; set { field = value; MarkOwner(); } } = 1.5f;

    public override void ModifyMesh(VertexBuffer mesh)
    {
        if (Owner is Text && mesh.Count > 0)
            TextLayout.Shared.AddRims(mesh, Color, Distance);
    }
}
