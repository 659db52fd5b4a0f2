namespace Vantor.SDK;

/// <summary>Collects what has happened to the quests since the player last looked at them, for a badge.</summary>
public class UIQuestsProgressTracker : SceneComponent, IViewModel
{
    [Flags]
    public enum TrackedChanges
    {
        Pending = 1,
        New = 2,
        Update = 4,
        Ready = 8,
        All = Pending | New | Update | Ready,
    }

    [Description("the kinds of change that are collected; it is read once, at the start")]
    public TrackedChanges Tracked = TrackedChanges.All;

    public QuestsFilter Filter = new();

    public BDBool GotAnything { get; } = new();
    public BDEnum<TrackedChanges> CurrentChanges { get; } = new();
    public BDAction Reset { get; } = new();

    /// <summary>The player has looked. Only a reward that waits stays flagged.</summary>
    public void ResetFlags() => SetFlags(CurrentChanges.Value & TrackedChanges.Ready);

    public void AddFlag(TrackedChanges change) => SetFlags(CurrentChanges.Value | change);

    public void RemoveFlag(TrackedChanges change)
    {
        if ((CurrentChanges.Value & change) == change)
            SetFlags(CurrentChanges.Value & ~change);
    }

    protected override void WhenCreated()
    {
        Reset.Value = ResetFlags;
        Player.OnUnload += ProfileUnloaded;
        if (Tracked.HasFlag(TrackedChanges.Pending))
            QuestManager.OnQuestPending += QuestPending;
        if (Tracked.HasFlag(TrackedChanges.New))
            QuestManager.OnQuestBegin += QuestBegun;
        if (Tracked.HasFlag(TrackedChanges.Update))
        {
            QuestManager.OnQuestStage += ActBegun;
            QuestManager.OnQuestUpdateProgress += ProgressChanged;
        }
        if (Tracked.HasFlag(TrackedChanges.Ready))
        {
            QuestManager.OnQuestWaitForClaim += RewardWaits;
            QuestManager.OnQuestClaimed += RewardClaimed;
            QuestManager.OnQuestComplete += QuestCompleted;
        }
    }

    protected override void WhenDestroyed()
    {
        Player.OnUnload -= ProfileUnloaded;
        QuestManager.OnQuestPending -= QuestPending;
        QuestManager.OnQuestBegin -= QuestBegun;
        QuestManager.OnQuestStage -= ActBegun;
        QuestManager.OnQuestUpdateProgress -= ProgressChanged;
        QuestManager.OnQuestWaitForClaim -= RewardWaits;
        QuestManager.OnQuestClaimed -= RewardClaimed;
        QuestManager.OnQuestComplete -= QuestCompleted;
    }

    void SetFlags(TrackedChanges changes)
    {
        CurrentChanges.Value = changes;
        GotAnything.Value = changes != 0;
    }

    void Flag(TrackedChanges change, QuestActionsOrder order)
    {
        if (order != null && Filter.Check(order))
            AddFlag(change);
    }

    void ProfileUnloaded(Player player)
    {
        if (player.IsCurrent)
            SetFlags(0);
    }

    void QuestPending(QuestData quest)
    {
        if (Filter.StatusFilter.HasFlag(QuestsFilter.ByStatus.Pending))
            AddFlag(TrackedChanges.Pending);
    }

    void QuestBegun(QuestActionsOrder order, bool isNew)
    {
        if (isNew)
            Flag(TrackedChanges.New, order);
    }

    void ActBegun(QuestActionsOrder order, QuestActions act)
    {
        if (act != null && act.IsConditionalStage)
            Flag(TrackedChanges.Update, order);
    }

    void ProgressChanged(QuestActions act, QuestLogic objective) => Flag(TrackedChanges.Update, act == null ? null : act.Orders);

    void RewardWaits(QuestData quest) => Flag(TrackedChanges.Ready, QuestManager.Current.GetActive(quest));

    /// <summary>A quest that is ended from outside is never claimed.</summary>
    void QuestCompleted(QuestActionsOrder order) => RewardClaimed(order.OwnerQuest, null);

    void RewardClaimed(QuestData quest, List<Item> rewards)
    {
        if (QuestManager.Current.GetRewardsPending().Exists(order => order.OwnerQuest != quest && Filter.Check(order)))
            AddFlag(TrackedChanges.Ready);
        else
            RemoveFlag(TrackedChanges.Ready);
    }
}
