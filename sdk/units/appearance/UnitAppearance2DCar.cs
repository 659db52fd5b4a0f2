namespace Vantor.SDK;

/// <summary>A flat vehicle with a front view and a back view, each driving or standing.</summary>
public class UnitAppearance2DCar : UnitAppearance2D
{
    public StringHashed AnimFwdMove = "edet_levo", AnimBackMove = "edet_pravo", AnimFwdIdle = "stoit_levo", AnimBackIdle = "stoit_pravo";

    /// <summary>The camera's up direction.</summary>
    public Vector3 Up { get; private set; } = Vector3.UnitZ;

    /// <summary>Whether it drives down the screen and so shows its front.</summary>
    public bool IsDown { get; private set; } = true;

    public override void TurnToward(Vector3 position)
    {
        var delta = position - Transform.Position;
        var (right, up) = (Vector3.Dot(delta, Right), Vector3.Dot(delta, Up));
        if (MathF.Abs(right) < 0.001f && MathF.Abs(up) < 0.001f)
            return;
        IsDown = up < 0;
        Reverted = IsDown == right > 0;
    }

    public override void TriggerState(int hash, bool isForced)
    {
        if (IsAnimatorReady)
            Animator.Speed = 1;
        base.TriggerState(hash, isForced);
    }

    public override void OnMove(Vector3 position, float speed)
    {
        if (!IsAnimatorReady)
            return;
        Animator.Speed = MathF.Min(1, Vector3.Distance(Transform.Position, position) * 60 / (speed > 0 ? speed : 3));
        TurnToward(position);
        Animator.Play((IsDown ? AnimFwdMove : AnimBackMove).Hash);
    }

    public override void OnStop()
    {
        if (!IsAnimatorReady)
            return;
        Animator.Speed = 1;
        Animator.Play((IsDown ? AnimFwdIdle : AnimBackIdle).Hash);
    }

    protected override void WhenCreated()
    {
        base.WhenCreated();
        if (GameCamera.Camera != null)
            Up = GameCamera.Camera.Transform.Up;
    }
}
