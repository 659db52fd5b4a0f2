namespace Vantor.SDK;

/// <summary>Tweens the scale of an object through several stages. A mirrored object stays mirrored.</summary>
public abstract class TweenScaleStages : TweenBase
{
    [Description("the scales that it goes through, in order")] public Vector3[] Stages = [];

    public Transform cachedTransform => Transform;

    public Vector3 value { get => Transform.LocalScale; set => Transform.LocalScale = value; }

    /// <summary>Restarts the tween with stages that are multiples of the base scale. Returns null without stages.</summary>
    protected static T Begin<T>(SceneObject target, float duration, Vector3 baseScale, Vector3[] scale, TweenStyle style) where T : TweenScaleStages
    {
        if (scale.Length == 0)
            return null;
        var tween = Begin<T>(target, duration);
        tween.Stages = Array.ConvertAll(scale, stage => baseScale * stage);
        tween.Style = style;
        if (duration <= 0)
        {
            tween.Sample(1, true);
            tween.Enabled = false;
        }
        return tween;
    }

    protected override void OnUpdate(float factor, bool isFinished)
    {
        if (Stages.Length > 0)
            value = Vector3.Abs(Stages.Lerp(factor)) * value.Sign();
    }
}
