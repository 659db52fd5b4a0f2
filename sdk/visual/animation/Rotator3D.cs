namespace Vantor.SDK;

/// <summary>Turns its object about its own axes.</summary>
public class Rotator3D : SceneComponent
{
    [Description("degrees a second")]
    public Vector3 RotationSpeed = new(0, 0, 15);

    protected override void EveryFrame() => Transform.Turn(RotationSpeed * FrameTime.Delta);
}
