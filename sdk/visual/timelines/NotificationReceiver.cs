/*
 * Looks up designer events by the hash of a signal's object name. WhenCreated builds this lookup
 * from the stored reactions, while enabling and disabling keep the shared Active list up to date.
 * A notification walks through that list, so global reactions of other receivers answer too.
 */
namespace Vantor.SDK;

/// <summary>Makes a designer's calls when a timeline sends a signal.</summary>
public class NotificationReceiver : SceneComponent, ISignalReceiver
{
    static readonly List<NotificationReceiver> Active = [];

    [Stored, Description("at most one for each signal")]
    Reaction[] reactions = [];

    readonly Dictionary<int, Reaction> reactionCache = [];

    public void OnNotify(TimelinePlayer origin, Signal signal, object context) => NotifyAll(signal);

    public void NotifyAll(Signal signal)
    {
        if (signal != null)
            NotifyAll(Maths.Hash(signal.ObjectName));
    }

    /// <summary>Runs this receiver's reaction and the global reactions of all others, the last enabled first.</summary>
    public void NotifyAll(int id)
    {
        // A reaction may enable or disable receivers.
        var receivers = Active.ToArray();
        for (var i = receivers.Length - 1; i >= 0; i--)
        {
            var receiver = receivers[i];
            // Asks the live list, because an earlier reaction may have disabled a receiver that is
            // still in the copy. This receiver's own reaction runs whether global or not, but also
            // only while the receiver is enabled.
            if (!Active.Contains(receiver) || !receiver.TryGetReaction(id, out var reaction) || (!reaction.IsGlobal && receiver != this))
                continue;
            // A failing reaction is logged with its receiver and does not keep the remaining ones
            // from running.
            try
            {
                reaction.Action.Invoke();
            }
            catch (Exception e)
            {
                EngineLog.Exception(e, receiver);
            }
        }
    }

    public bool TryGetReaction(int id, out Reaction reaction) => reactionCache.TryGetValue(id, out reaction);

    protected override void WhenCreated()
    {
        // If two reactions name the same signal, the later one replaces the earlier.
        foreach (var reaction in reactions)
            if (reaction.Notification != null)
                reactionCache[Maths.Hash(reaction.Notification.ObjectName)] = reaction;
    }

    protected override void WhenEnabled() => Active.Add(this);

    protected override void WhenDisabled() => Active.Remove(this);

    public class Reaction
    {
        public Signal Notification;

        [Description("it also reacts to the timelines of other objects")]
        public bool IsGlobal;

        public DesignerEvent Action = new();
    }
}
