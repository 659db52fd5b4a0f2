namespace Vantor.SDK;

/// <summary>Delays a queued window while the player is busy with something that is no window. The default conditions do not see that.</summary>
public class QueueConditionUndisturbed : Delay.Condition
{
    static readonly QueueConditionUndisturbed shared = new();

    readonly double latest = FrameTime.ExactNow + PlayerHand.Patience;
    Coroutine watch;

    /// <summary>If set, the window also waits for this, but not for ever.</summary>
    public Func<bool> IsDue { get; init; }

    public override bool IsValid => !PlayerHand.IsBusy && (IsDue == null || FrameTime.ExactNow > latest || IsDue());

    /// <summary>Returns the conditions together with this one. Null stands for the defaults.</summary>
    public static List<Delay.Condition> AddTo(IList<Delay.Condition> conditions) => [.. conditions ?? Defaults, shared];

    public override void Subscribe() => Delay.Queue.StartCoroutine(Watch(), ref watch);

    public override void Unsubscribe()
    {
        if (Delay.Queue != null)
            Delay.Queue.StopCoroutine(ref watch);
    }

    // No event reports that the hand rests.
    IEnumerator Watch()
    {
        for (var wasValid = IsValid; ; wasValid = IsValid)
        {
            yield return null;
            if (!wasValid && IsValid)
                CallConditionModified();
        }
    }
}
