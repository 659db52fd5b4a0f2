/*
 * Interpolates the SizeDelta of a RectTransform; on another kind of transform, value reads as
 * default and writing it does nothing.
 */
namespace Vantor.SDK;

/// <summary>Tweens the size of a rectangle, easing in and out.</summary>
public class TweenSize : TweenBase
{
    public Vector2 from, to;

    public Vector2 value
    {
        get => Transform is RectTransform rect ? rect.SizeDelta : default;
        set
        {
            if (Transform is RectTransform rect)
                rect.SizeDelta = value;
        }
    }

    public override void SetStartToCurrentValue() => from = value;
    public override void SetEndToCurrentValue() => to = value;

    /// <summary>
    /// The sine curve stays within 0 and 1 for any finite factor, so the clamp only trims rounding
    /// errors.
    /// </summary>
    protected override void OnUpdate(float factor, bool isFinished) =>
        value = Vector2.Lerp(from, to, Math.Clamp(Easing.easeInOutSine(0, 1, factor), 0, 1));
}
