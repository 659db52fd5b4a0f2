namespace Vantor.SDK;

/// <summary>Base class of components that display a fraction from 0 to 1.</summary>
public class Slider : SceneComponent
{
    float value;
    Coroutine routine;

    public virtual float Value
    {
        get => value;
        set => this.value = Math.Clamp(value, 0, 1);
    }

    /// <summary>Animates to the value over some seconds, or sets it at once when the slider is not visible.</summary>
    public void SetAnimated(float _value, float _time, Easing.EaseFunction _easeFunction = null, bool _useFixedUpdate = false)
    {
        this.StopCoroutine(ref routine);
        routine = this.StartCoroutineSafe(AnimEnum(_value, _time, _easeFunction ?? Easing.linear, _useFixedUpdate));
        if (routine == null)
            Value = _value;
    }

    IEnumerator AnimEnum(float target, float time, Easing.EaseFunction ease, bool inSteps)
    {
        var start = value;
        for (var past = 0f; past < time;)
        {
            Value = ease(start, target, past / time);
            past += inSteps ? FrameTime.StepLength : FrameTime.Delta;
            yield return inSteps ? Yield.Step : null;
        }
        Value = target;
        routine = null;
    }
}
