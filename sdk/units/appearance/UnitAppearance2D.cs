namespace Vantor.SDK;

/// <summary>The appearance of a flat picture, which is mirrored to face left or right on the screen.</summary>
public class UnitAppearance2D : UnitAppearance
{
    /// <summary>While the smoothed direction is smaller than this, the facing stays as it is.</summary>
    const float TurnThreshold = 0.1f;

    const float TurnRate = 12;

    float dirSaved;

    /// <summary>The camera's right direction.</summary>
    public Vector3 Right { get; private set; } = Vector3.UnitX;

    public override bool Reverted
    {
        get => ScalingNode != null && ScalingNode.LocalScale.X < 0;
        set
        {
            if (ScalingNode != null && Reverted != (value != IsFlipped))
                ScalingNode.LocalScale = ScalingNode.LocalScale.SetX(-ScalingNode.LocalScale.X);
        }
    }

    public override void TurnToward(Vector3 position) => TurnToward(position, 1);

    /// <param name="speed">The share of the turn that is made now, from 0 to 1.</param>
    public void TurnToward(Vector3 position, float speed)
    {
        var old = dirSaved;
        dirSaved = float.Lerp(old, Vector3.Dot(Maths.Normalize(position - Transform.Position), Right), Math.Clamp(speed, 0, 1));
        if (old == 0 || MathF.Abs(dirSaved) >= TurnThreshold)
            Reverted = dirSaved > 0;
    }

    public override void OnMove(Vector3 position, float speed)
    {
        base.OnMove(position, speed);
        TurnToward(position, FrameTime.Delta * TurnRate);
    }

    public override void OnStop()
    {
        base.OnStop();
        dirSaved = 0;
    }

    protected override void WhenEnabled()
    {
        base.WhenEnabled();
        OnCameraUpdated(GameCamera.Camera);
        ExCamera.OnUpdatedCamera += OnCameraUpdated;
    }

    protected override void WhenDisabled()
    {
        base.WhenDisabled();
        ExCamera.OnUpdatedCamera -= OnCameraUpdated;
    }

    void OnCameraUpdated(Camera camera)
    {
        if (camera != null)
            Right = camera.Transform.Right;
    }
}
