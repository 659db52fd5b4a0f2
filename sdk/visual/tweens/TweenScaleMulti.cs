namespace Vantor.SDK;

/// <summary>Tweens the scale of an object through several stages once. It squashes and stretches things that are tapped or appear.</summary>
public class TweenScaleMulti : TweenScaleStages
{
    /// <summary>Restarts the tween with stages that are multiples of the base scale. Returns null without stages.</summary>
    public static TweenScaleMulti Begin(SceneObject target, float duration, Vector3 baseScale, params Vector3[] scale) =>
        Begin<TweenScaleMulti>(target, duration, baseScale, scale, TweenStyle.Once);
}
