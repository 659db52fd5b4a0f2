namespace Vantor.SDK;

/// <summary>Moves the right end of a rectangle within its parent. Its corners keep their shape, unlike those of a filled image.</summary>
public class AnchorSlider : Slider
{
    [Description("its own if not set")]
    public RectTransform Image;

    public override float Value
    {
        get => base.Value;
        set
        {
            base.Value = value;
            var area = Image != null ? Image : (RectTransform)Transform;
            area.AnchorMax = new(base.Value, area.AnchorMax.Y);
        }
    }
}
