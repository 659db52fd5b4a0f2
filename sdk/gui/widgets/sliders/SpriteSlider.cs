namespace Vantor.SDK;

/// <summary>Changes the size of a sprite in the world, which is sliced or tiled.</summary>
public class SpriteSlider : Slider
{
    [Stored] SpritePainter targetSprite;
    [Stored] Vector2 minSize, maxSize;

    public override float Value
    {
        get => base.Value;
        set
        {
            base.Value = value;
            targetSprite.Size = minSize + (maxSize - minSize) * base.Value;
        }
    }
}
