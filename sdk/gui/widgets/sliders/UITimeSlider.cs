namespace Vantor.SDK;

/// <summary>Shows the seconds left of a total time, which is the maximum. The bar fills as they run out.</summary>
public class UITimeSlider : UIValueSlider
{
    [Stored, Description("writes 12:05 instead of words, for narrow bars")]
    bool withoutLetters;

    [Stored, Description("the text for no time left")]
    StringLocale endText;

    public override void SetValue(double _value) => Draw(maxValue > 0 ? (float)((maxValue - _value) / maxValue) : 1,
        _value <= 0 && endText is { Tag.Length: > 0 } ? endText
        : withoutLetters ? Clocks.SecToTimeWithoutLetters((float)_value) : Language.SecToTime((float)_value));
}
