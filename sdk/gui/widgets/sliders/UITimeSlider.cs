namespace Vantor.SDK;

/// <summary>Seconds left of a whole time, which is the maximum: the bar fills as they run out.</summary>
public class UITimeSlider : UIValueSlider
{
    public override void SetValue(double _value) =>
        Draw(maxValue > 0 ? (float)((maxValue - _value) / maxValue) : 1, Language.SecToTime((float)_value));
}
