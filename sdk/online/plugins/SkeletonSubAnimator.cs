namespace Vantor.SDK;

/// <summary>Lets buttons and animation events start a clip on a puppet's first track.</summary>
public class SkeletonSubAnimator : SceneComponent
{
    public Puppet Skeleton;
    public bool Loop;

    public void PlayAnimByName(string name) => Skeleton.Play(0, name, Loop);

    public void PlayAnimByRef(AnimClip reference) => PlayAnimByName(reference.ObjectName);
}
