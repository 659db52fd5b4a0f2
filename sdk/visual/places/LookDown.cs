namespace Vantor.SDK;

/// <summary>Keeps its object upright while its parent turns.</summary>
public class LookDown : SceneComponent
{
    protected virtual Quaternion Upright => Quaternion.Identity;

    protected override void WhenStarted() => AfterFrame();

    protected override void AfterFrame()
    {
        if (MathF.Abs(Quaternion.Dot(Transform.Rotation, Upright)) < 0.9999999f)
            Transform.Rotation = Upright;
    }
}
