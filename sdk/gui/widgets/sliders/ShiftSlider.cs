namespace Vantor.SDK;

/// <summary>Moves a handle along a track.</summary>
public class ShiftSlider : Slider
{
    /// <summary>What the handle's middle leaves free at the ends of the track.</summary>
    [Stored] float left, right;

    [Stored] RectTransform slider;

    /// <summary>The track; the handle's parent if not set.</summary>
    [Stored] RectTransform space;

    public override float Value
    {
        get => base.Value;
        set
        {
            base.Value = value;
            if (space == null)
            {
                space = (RectTransform)slider.Transform.Parent;
                slider.AnchorMin = slider.AnchorMin with { X = 0 };
                slider.AnchorMax = slider.AnchorMax with { X = 0 };
            }
            slider.AnchoredPosition = slider.AnchoredPosition with { X = left + base.Value * (space.Size.X - left - right) };
        }
    }
}
