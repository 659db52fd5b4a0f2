namespace Vantor.SDK;

/// <summary>Shows a sprite in the world.</summary>
public class BindSpriteRenderer : BindLabel<Sprite, SpritePainter>
{
    protected override void Render() => target.Sprite = Value;
}
