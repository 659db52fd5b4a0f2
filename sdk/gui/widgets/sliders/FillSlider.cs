namespace Vantor.SDK;

/// <summary>Fills an image, such as a ring.</summary>
public class FillSlider : Slider
{
    [Stored] Image fillImage;

    [Stored, Description("what is filled at 0 and at 1, where the picture has margins")]
    Vector2 fillBorders = new(0, 1);

    public override float Value
    {
        get => base.Value;
        set
        {
            base.Value = value;
            fillImage.Fill = fillBorders.X + (fillBorders.Y - fillBorders.X) * base.Value;
        }
    }
}
