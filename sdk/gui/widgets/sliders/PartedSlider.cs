namespace Vantor.SDK;

/// <summary>Divides a row into a full and an empty part.</summary>
public class PartedSlider : Slider
{
    const float Multiplier = 10000;

    [Stored] LayoutItem fillPart, emptyPart;

    public override float Value
    {
        get => base.Value;
        set
        {
            base.Value = value;
            fillPart.flexibleWidth = base.Value * Multiplier;
            emptyPart.flexibleWidth = (1 - base.Value) * Multiplier;
        }
    }
}
