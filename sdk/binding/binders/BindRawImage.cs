namespace Vantor.SDK;

/// <summary>Shows a texture, and hides the image when there is none.</summary>
public class BindRawImage : BindLabel<Texture, TextureImage>
{
    protected override void Render()
    {
        var texture = Value;
        target.Texture = texture;
        target.Enabled = texture != null;
    }
}
