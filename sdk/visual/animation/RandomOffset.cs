using System.ComponentModel;

namespace Vantor.SDK;

/// <summary>Puts its object a little beside its place, once.</summary>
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
