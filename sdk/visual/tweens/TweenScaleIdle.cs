namespace Vantor.SDK;

/// <summary>Leads the scale of an object through several stages, again and again.</summary>
public class TweenScaleIdle : TweenScaleStages
{
    /// <summary>Starts it anew with stages that are factors of the base scale.</summary>
    public static void Begin(SceneObject target, float duration, Vector3 baseScale, params Vector3[] scale) =>
        Begin<TweenScaleIdle>(target, duration, baseScale, scale, TweenStyle.Loop);

    /// <summary>Lets the present round be the last one.</summary>
    public static void Stop(SceneObject target)
    {
        if (target.Get<TweenScaleIdle>() is { } tween)
            tween.Style = TweenStyle.Once;
    }
}
