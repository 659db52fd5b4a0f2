namespace Vantor.SDK;

/// <summary>Turns a picture like a wheel.</summary>
public class Rotator : SceneComponent
{
    /// <summary>Degrees a second.</summary>
    public float RotationSpeed = 15;

    protected override void EveryFrame() => Transform.Turn(new(0, 0, RotationSpeed * FrameTime.Delta));
}
