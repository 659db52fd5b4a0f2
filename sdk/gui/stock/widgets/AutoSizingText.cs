/*
 * Each assignment of the text measures it unwrapped and shrinks the whole rectangle through its
 * scale, leaving the font size alone.
 */
namespace Vantor.SDK;

/// <summary>A text of one line that scales its rectangle down until it fits.</summary>
public class AutoSizingText : Text
{
    const float UsableWidth = 0.9f;

    public override string text
    {
        get => base.text;
        set
        {
            if (Transform is not RectTransform rect)
            {
                EngineLog.Error("An AutoSizingText needs a RectTransform.", this);
                return;
            }
            OverflowX = OverflowX.Overflow;
            OverflowY = OverflowY.Overflow;
            var needed = Font.Width(value ?? "", FontSize, Style);
            var room = UsableWidth * rect.SizeDelta.X;
            // At a width of 200 the room is 180, so a text of 300 gets 0.6, while one of 150 stays
            // at 1.
            var scale = needed > room ? room / needed : 1;
            rect.LocalScale = new(scale, scale, 1);
            base.text = value;
        }
    }
}
