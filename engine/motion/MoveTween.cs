/*
 * Sets the position at each update to a mix of from and to, all through the value property, which
 * also supplies either end when it is captured from the current state.
 */
namespace Vantor.Engine;

/// <summary>Tweens its object's local position, or its anchored position in an interface.</summary>
public sealed class MoveTween : TweenBase
{
    public Vector3 from, to;
    [Description("the positions are relative to the anchors")]
    public bool anchored;

    public Vector3 value
    {
        // Without a RectTransform the anchored flag has no effect; the setter makes the same
        // choice, so captured ends match what is written.
        get => anchored && Transform is RectTransform area ? area.AnchoredPosition3D : Transform.LocalPosition;
        set
        {
            if (anchored && Transform is RectTransform area)
                area.AnchoredPosition3D = value;
            else
                Transform.LocalPosition = value;
        }
    }

    public override void SetStartToCurrentValue() => from = value;
    public override void SetEndToCurrentValue() => to = value;

    protected override void OnUpdate(float factor, bool isFinished) => value = Vector3.Lerp(from, to, factor);
}
