namespace Vantor.SDK;

/// <summary>Delays a queued window while the player's hand is busy on the map or a lesson's speaker talks. The default conditions see neither.</summary>
public class QueueConditionUndisturbed : Delay.Condition
{
    static readonly QueueConditionUndisturbed shared = new();

    Coroutine watch;

    public override bool IsValid => !PressGuard.IsHandBusy && !WindowBase.Opened.Exists(static window => window.DelaysQueuedWindows);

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
