namespace Vantor.SDK;

/// <summary>Moves its object once by a small random offset.</summary>
public class RandomOffset : SceneComponent
{
    [Description("the most on each axis, to both sides")]
    public Vector3 MaxOffset;

    protected override void WhenCreated()
    {
        Transform.Position += MaxOffset.RandomXYZ(-1);
        Destroy(this);
    }
}
