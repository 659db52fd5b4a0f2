namespace Vantor.SDK;

/// <summary>Lets something pop up whenever it is shown.</summary>
public class PopOnEnable : SceneComponent
{
    const float Duration = 0.3f;

    static readonly Vector2[] sizes = [new(0.2f, 0.2f), new(1.1f, 0.8f), new(0.95f, 1.1f), new(1, 1)];

    [Description("what pops; by default its own object")]
    public Transform TransformTarget;

    public static TweenScaleMulti DoScaling(Transform target) => DoScaling(target, Duration, sizes);

    /// <summary>
    /// Starts at the first scale and tweens to the last one. For a billboard the scales are relative to its own scale; for
    /// other objects they are absolute.
    /// </summary>
    public static TweenScaleMulti DoScaling(Transform target, float time, Vector2[] sizes)
    {
        if (target == null || sizes.CountSafe() == 0)
            return null;
        var billboard = target.SceneObject.GetBelow<Billboard>();
        var scaled = billboard != null ? billboard.SceneObject : target.SceneObject;
        var scale = billboard != null ? ScaleAtRest(scaled).Abs() : Vector3.One;
        var stages = Array.ConvertAll(sizes, size => new Vector3(size, billboard != null ? 1 : size.X));
        scaled.Transform.LocalScale = scale * stages[0];
        return TweenScaleMulti.Begin(scaled, time, scale, stages);
    }

    /// <summary>
    /// An object that is still popping, or was hidden during a pop, would otherwise shrink with every further pop.
    /// </summary>
    static Vector3 ScaleAtRest(SceneObject target) =>
        target.Get<TweenScaleMulti>() is { Enabled: true } tween ? tween.Stages.Last() : target.Transform.LocalScale;

    protected override void WhenEnabled()
    {
        if (TransformTarget == null)
            TransformTarget = Transform;
        DoScaling(TransformTarget);
    }
}
