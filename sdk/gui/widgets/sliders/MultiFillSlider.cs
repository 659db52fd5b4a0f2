namespace Vantor.SDK;

/// <summary>Fills several images one after the other, such as the stars of a rating.</summary>
public class MultiFillSlider : Slider
{
    [Stored] Image[] fillImages = [];
    [Stored, Description("the total fill at the value 0 and at the value 1")] Vector2 fillBorders = new(0, 1);

    public override float Value
    {
        get => base.Value;
        set
        {
            base.Value = value;
            var total = fillBorders.X + (fillBorders.Y - fillBorders.X) * base.Value;
            for (var i = fillImages.Length - 1; i >= 0; i--)
                fillImages[i].Fill = total * fillImages.Length - i;
        }
    }
}
