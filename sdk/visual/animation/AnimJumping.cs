namespace Vantor.SDK;

/// <summary>Lets something pop up and then jump for joy every few seconds.</summary>
public class AnimJumping : PopOnEnable
{
    const float JumpsPerSecond = 1.5f;

    static readonly Vector3
        rest = Vector3.One, crouched = new(1.05f, 0.95f, 1.05f), stretched = new(0.9f, 1.15f, 0.9f), flying = new(0.95f, 1.1f, 0.95f),
        landed = new(1.09f, 0.88f, 1.09f), risen = new(0.98f, 1.05f, 0.98f);

    public float JumpHeight = 0.8f;

    [Description("along its own upward axis, else along that of the world")]
    public bool JumpInLocalSpace = true;

    protected Vector3 baseScale;

    // How far it is above the ground.
    Vector3 lift;

    public static IEnumerator JumpAnimation(Transform target, float height, bool isLooped, Vector3? baseScale = null) =>
        JumpAnimation(target, Vector3.UnitY * height, isLooped, baseScale);

    /// <summary>Jumps after a moment, once or again and again. The caller runs it.</summary>
    /// <param name="onMoved">Gets how far it is above the ground.</param>
    public static IEnumerator JumpAnimation(Transform target, Vector3 jumpOffset, bool isLooped, Vector3? baseScale = null, Action<Vector3> onMoved = null)
    {
        yield return Yield.Seconds(Dice.Range(0.1f, 2));
        var scale = baseScale ?? target.LocalScale;
        do
        {
            var tween = TweenScaleMulti.Begin(target.SceneObject, 0.15f, scale, rest, crouched);
            while (tween != null && tween.Enabled)
                yield return null;

            TweenScaleMulti.Begin(target.SceneObject, 0.3f, scale, crouched, stretched, flying);
            var ground = target.LocalPosition;
            for (var t = 0f; t <= 1; t += JumpsPerSecond * FrameTime.Delta)
            {
                var lift = jumpOffset * MathF.Sin(MathF.PI * t);
                target.LocalPosition = ground + lift;
                onMoved?.Invoke(lift);
                yield return null;
            }
            target.LocalPosition = ground;
            onMoved?.Invoke(Vector3.Zero);

            tween = TweenScaleMulti.Begin(target.SceneObject, 0.6f, scale, crouched, landed, risen, rest);
            while (tween != null && tween.Enabled)
                yield return null;
            if (isLooped)
                yield return Yield.Seconds(Dice.Range(1f, 4));
        }
        while (isLooped && target != null);
    }

    protected override void WhenCreated()
    {
        if (TransformTarget == null)
            TransformTarget = Transform;
        baseScale = TransformTarget.LocalScale;
    }

    protected override void WhenEnabled()
    {
        TransformTarget.LocalScale = baseScale;
        base.WhenEnabled();
        var up = JumpInLocalSpace ? TransformTarget.Up : Vector3.UnitY;
        StartCoroutine(JumpAnimation(TransformTarget, up * JumpHeight, true, baseScale, moved => lift = moved));
    }

    protected override void WhenDisabled()
    {
        StopAllCoroutines();
        TransformTarget.LocalPosition -= lift;
        lift = default;
    }
}
