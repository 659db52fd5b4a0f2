/*
 * Draws one quad over the rectangle of its transform, tinted by Color. Its setters go through
 * Change in UiPainter, which queues the rebuild that later calls OnPopulateMesh.
 */
namespace Vantor.Engine;

/// <summary>Shows a texture, or a part of it, in its rectangle.</summary>
public sealed class TextureImage : UiPainter
{
    /// <summary>
    /// This marks the material too, because UpdateMaterial is what copies MainTexture to
    /// DrawnTexture.
    /// </summary>
    [field: Stored] public Texture? Texture { get; set => Change(ref field, value, andMaterial: true); }

    [field: Stored, Description("the visible part of the texture; beyond 0 to 1 it repeats, when the texture does")]
    public Rect UVRect { get; set => Change(ref field, value); } = new(0, 0, 1, 1);

    public override Texture? MainTexture => Texture;

    protected override void OnPopulateMesh(VertexBuffer mesh) =>
        mesh.AddQuad(Area.Rect.Min, Area.Rect.Max, Color, UVRect.Min, UVRect.Max);
}
