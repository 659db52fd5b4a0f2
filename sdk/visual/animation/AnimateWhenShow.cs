namespace Vantor.SDK;

/// <summary>Plays the default clip of its object's <see cref="ClipPlayer"/> whenever the object is shown again after the first time.</summary>
public class AnimateWhenShow : SceneComponent
{
    ClipPlayer animation;

    protected override void WhenStarted() => animation = SceneObject.Get<ClipPlayer>();

    protected override void WhenEnabled()
    {
        if (animation != null)
            animation.Play();
    }
}
