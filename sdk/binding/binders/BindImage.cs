namespace Vantor.SDK;

/// <summary>Shows a sprite in an image.</summary>
public class BindImage : BindLabel<Sprite, Image>
{
    protected override void Render() => target.Sprite = Value;
}
