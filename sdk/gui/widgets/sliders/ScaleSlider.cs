namespace Vantor.SDK;

/// <summary>Stretches something sideways.</summary>
public class ScaleSlider : Slider
{
    [Stored] Transform fillRect;

    public override float Value
    {
        get => base.Value;
        set
        {
            base.Value = value;
            fillRect.LocalScale = fillRect.LocalScale with { X = base.Value };
        }
    }
}
