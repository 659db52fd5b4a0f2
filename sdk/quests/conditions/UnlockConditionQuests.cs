namespace Vantor.SDK;

/// <summary>Unlocks at a level, once some quests are complete and others have begun.</summary>
public class UnlockConditionQuests : UnlockConditionLevel
{
    [Id(typeof(QuestDatabase))]
    public int[] QuestsStarted = [], QuestsComplete = [];

    [Description("the key of the message that names the missing quest")]
    public string defaultBeginTag = "quest_required", defaultCompleteTag = "quest_required";

    readonly QuestWatcher watcher;

    public UnlockConditionQuests() => watcher = new(QuestsChanged);

    public override bool Init(Player _player)
    {
        base.Init(_player);
        if (CheckQuests(false, null, null))
            return isUnlocked;
        watcher.Start();
        return isUnlocked = false;
    }

    public override void Unsubscribe()
    {
        watcher.Stop();
        base.Unsubscribe();
    }

    /// <summary>The tags replace the keys of the lock message.</summary>
    public bool IsUnlocked(bool _showLockMessage, string questCompleteTag, string questBeginTag) =>
        isUnlocked = isUnlocked || CheckUnlocked(_showLockMessage, questCompleteTag, questBeginTag);

    protected override bool CheckUnlocked(bool _showLockMessage) => CheckUnlocked(_showLockMessage, null, null);

    bool CheckUnlocked(bool _showLockMessage, string questCompleteTag, string questBeginTag) =>
        base.CheckUnlocked(_showLockMessage) && CheckQuests(_showLockMessage, questCompleteTag, questBeginTag);

    bool CheckQuests(bool showMessage, string completeTag, string beginTag)
    {
        var quests = (Owner != null ? Owner : Player.Current).Quests();
        return All(QuestsComplete, quest => quests != null && quests.IsComplete(quest), completeTag, defaultCompleteTag)
            && All(QuestsStarted, quest => quests != null && quests.IsPlayingOrComplete(quest), beginTag, defaultBeginTag);

        bool All(int[] ids, Predicate<QuestData> isMet, string tag, string defaultTag)
        {
            var missing = Array.FindIndex(ids, id => !isMet(QuestDatabase.Get(id)));
            if (missing >= 0 && showMessage)
                QuestHelpers.ShowLockMessage(tag, defaultTag, QuestDatabase.Get(ids[missing]));
            return missing < 0;
        }
    }

    void QuestsChanged()
    {
        if (!CheckQuests(false, null, null))
            return;
        watcher.Stop();
        TryUnlock();
    }
}
