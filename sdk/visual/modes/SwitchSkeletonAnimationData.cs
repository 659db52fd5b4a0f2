namespace Vantor.SDK;

/// <summary>A clip of a puppet, and the one that follows it.</summary>
public class SwitchSkeletonAnimationData
{
    public const string None = "[null]";

    [Stored] Puppet target;
    [Stored] string animation = None;
    [Stored] bool loopThisAnimation;
    [Stored, Description("starts when the clip has played once, unless it loops")] SwitchSkeletonAnimationData next;
    [Stored, Description("the clip takes over in mixTime, not in the puppet's usual time")] bool mixTransition;
    [Stored, Description("the seconds of the cross-fade when mixTransition is set")] float mixTime = 0.25f;

    public Puppet Target => target;
    public string AnimationName => animation;
    public bool Loop => loopThisAnimation;
    public SwitchSkeletonAnimationData PossibleNext => next;
    public bool CustomTransition => mixTransition;
    public float CustomTransitionTime => mixTime;

    /// <summary>Null when the puppet has no such clip.</summary>
    public AnimClip Data => target == null ? null : target.Find(animation);
}
