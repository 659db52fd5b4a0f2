namespace Vantor.SDK;

/// <summary>Turns a picture like a wheel.</summary>
public class Rotator : SceneComponent
{
    [Description("degrees a second")]
    public float RotationSpeed = 15;

    protected override void EveryFrame() => Transform.Turn(new(0, 0, RotationSpeed * FrameTime.Delta));
}
