/*
 * Plays a clip on a puppet and, when that clip does not loop, starts a coroutine that waits for
 * its end and plays the follow-up in the same way. A chain therefore runs until a clip loops,
 * cannot be played or has no follow-up. The static dictionary holds each waiting coroutine under
 * the puppet that its follow-up will play on, so that Apply can cancel it before it starts another
 * clip.
 */
namespace Vantor.SDK;

/// <summary>Plays a clip of a puppet, and then its follow-ups, when this mode is chosen.</summary>
public class SwitchSkeletonAnimation : ModeSwitcher.SwitchData<SwitchSkeletonAnimation>
{
    // The waiting follow-up of each puppet.
    static readonly Dictionary<Puppet, Coroutine> delayedAnimations = [];

    public SwitchSkeletonAnimationData data = new();

    public override void Apply(bool _isDefault)
    {
        if (data.Target == null || data.AnimationName is null or "" or SwitchSkeletonAnimationData.None)
            return;
        if (delayedAnimations.Remove(data.Target, out var waiting))
            Delay.StopCoroutineNow(ref waiting);
        SetAnimation(data);
    }

    public override IEnumerable<SwitchSkeletonAnimation> GetDefaults(IEnumerable<SwitchSkeletonAnimation> _allData) => [new()];

    public override bool Equals(SwitchSkeletonAnimation other) => other != null && data.Target == other.data.Target;

    static void SetAnimation(SwitchSkeletonAnimationData data)
    {
        if (data.Target.Play(0, data.AnimationName, data.Loop) is not { } entry)
            return;
        if (data.CustomTransition)
            entry.MixDuration = data.CustomTransitionTime;
        if (!data.Loop && data.PossibleNext is { } next && next.Target != null)
            delayedAnimations[next.Target] = Delay.Coroutine(WaitToStartNext(entry.End, next));
    }

    static IEnumerator WaitToStartNext(float time, SwitchSkeletonAnimationData data)
    {
        yield return Yield.Seconds(time);
        // The entry goes even when the puppet has been destroyed, and before SetAnimation stores
        // another follow-up under the same key.
        if (delayedAnimations.Remove(data.Target) && data.Target != null)
            SetAnimation(data);
    }
}
