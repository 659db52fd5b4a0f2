namespace Vantor.SDK;

/// <summary>Tweens the scale of an object through several stages in a loop.</summary>
public class TweenScaleIdle : TweenScaleStages
{
    /// <summary>Restarts the tween with stages that are multiples of the base scale.</summary>
    public static void Begin(SceneObject target, float duration, Vector3 baseScale, params Vector3[] scale) =>
        Begin<TweenScaleIdle>(target, duration, baseScale, scale, TweenStyle.Loop);

    /// <summary>Stops after the current cycle.</summary>
    public static void Stop(SceneObject target)
    {
        if (target.Get<TweenScaleIdle>() is { } tween)
            tween.Style = TweenStyle.Once;
    }
}
