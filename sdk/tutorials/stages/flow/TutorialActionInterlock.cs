namespace Vantor.SDK;

/// <summary>Takes or releases a lock that all tutorials and quests share. A root that stops leaves the lock and the queue for it.</summary>
public class TutorialActionInterlock : TutorialAction
{
    /// <summary>By the hash of the tag: the stages that hold or wait for the lock, in the order in which they came.</summary>
    static readonly Dictionary<int, List<TutorialActionInterlock>> lockers = [];

    static readonly Dictionary<int, TutorialActionInterlock> currentLockers = [];

    [Description("stages with the same tag share one lock")]
    public StringHashed lockTag = "lock";

    [Description("releases the lock instead of waiting for it")] public bool isRelease;

    static TutorialActionInterlock() => Player.OnBeforeLoad += (_, _) =>
    {
        lockers.Clear();
        currentLockers.Clear();
    };

    int hash => lockTag.Hash;

    List<TutorialActionInterlock> Queue => lockers.TryGetValue(hash, out var queue) ? queue : lockers[hash] = [];

    protected override void Begin()
    {
        if (isRelease)
        {
            if (currentLockers.Remove(hash, out var holder))
                Queue.Remove(holder);
            Complete();
            return;
        }
        Root.OnStopEvent -= Leave;
        Root.OnStopEvent += Leave;
        Queue.AddOnce(this);
        if (currentLockers.GetValueOrDefault(hash) == this)
            Complete();
        else
            HandOn();
    }

    protected override void End()
    {
        if (isRelease)
            HandOn();
    }

    void Leave(ITutorialStageController root)
    {
        root.OnStopEvent -= Leave;
        if (!Queue.Remove(this))
            return;
        if (ReferenceEquals(currentLockers.GetValueOrDefault(hash), this))
            currentLockers.Remove(hash);
        HandOn();
    }

    /// <summary>Gives a free lock to the first stage of its queue.</summary>
    void HandOn()
    {
        Queue.RemoveAll(stage => stage == null);
        if (currentLockers.GetValueOrDefault(hash) != null || Queue is not [var next, ..])
            return;
        currentLockers[hash] = next;
        next.Complete();
    }
}
