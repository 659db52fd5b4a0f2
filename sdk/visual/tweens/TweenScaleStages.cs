namespace Vantor.SDK;

/// <summary>Leads the scale of an object through several stages. What is mirrored stays so.</summary>
public abstract class TweenScaleStages : TweenBase
{
    public Vector3[] Stages = [];

    public Transform cachedTransform => Transform;

    public Vector3 value { get => Transform.LocalScale; set => Transform.LocalScale = value; }

    /// <summary>Starts it anew with stages that are factors of the base scale. Null without stages.</summary>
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
