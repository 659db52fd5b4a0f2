/*
 * Moves value by speed times the frame's time until it meets one of its ends, and reports each
 * step through onApplyValue. PlayForward and PlayReverse choose the speed, then the base class
 * runs TweenForward or TweenReverse once a frame. When Step returns true, the run ends and
 * onFinished is raised.
 */
namespace Vantor.SDK;

/// <summary>Moves a number at an even speed, which may differ for the way back.</summary>
public class FloatLinearTweener : Tweener
{
    public delegate void FloatEventHandler(float value);

    public float value;

    [Description("the end of a run in reverse")]
    public float from;

    [Description("the end of a run forward")]
    public float to;

    [Description("of the present run, in units a second")]
    public float speed;

    [Description("in units per second")] public float forwardSpeed;
    [Description("in units per second")] public float reverseSpeed;
    public FloatEventHandler onApplyValue;

    /// <summary>Sets all parameters of a run without starting it.</summary>
    public void Set(float value, float from, float to, float forwardSpeed, float reverseSpeed, FloatEventHandler onApplyValue, EventHandler onFinished)
    {
        (this.value, this.from, this.to) = (value, from, to);
        (this.forwardSpeed, this.reverseSpeed) = (forwardSpeed, reverseSpeed);
        (this.onApplyValue, this.onFinished) = (onApplyValue, onFinished);
    }

    public override void ResetToBeginning()
    {
        base.ResetToBeginning();
        value = from;
        ApplyValue();
    }

    public override void SetToFinished()
    {
        base.SetToFinished();
        value = to;
        ApplyValue();
    }

    public override void PlayForward()
    {
        // Set before the base call, so the first step already has it. A run under way takes the
        // new speed at its next step.
        speed = forwardSpeed;
        base.PlayForward();
    }

    public override void PlayReverse()
    {
        speed = reverseSpeed;
        base.PlayReverse();
    }

    protected override bool TweenForward() => Step(to);
    protected override bool TweenReverse() => Step(from);

    public override void ApplyValue() => onApplyValue?.Invoke(value);

    bool Step(float target)
    {
        // The side on which the target lies decides the direction, so speed has to be above 0; at
        // 0 a run short of its target does not end. Min and Max prevent overshooting: from 9.9 to
        // 10 with a step of 0.5 gives 10.
        var step = FrameTime.Delta * speed;
        if (target > value)
            value = Math.Min(value + step, target);
        else if (target < value)
            value = Math.Max(value - step, target);
        ApplyValue();
        return ExGeneric.IsEqual(target, value);
    }
}
