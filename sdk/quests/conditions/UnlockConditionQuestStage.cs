namespace Vantor.SDK;

/// <summary>Unlocks once a quest has reached one of its acts.</summary>
public class UnlockConditionQuestStage : UnlockConditionPlayer
{
    [Id(typeof(QuestDatabase))]
    public int questID = -1;

    [Description("the position of the act, from 0")]
    public int stageIndex = 1;

    [Description("the key of the message that names the quest")]
    public string defaultTag = "quest_required";

    readonly QuestWatcher watcher;

    public UnlockConditionQuestStage() => watcher = new(QuestsChanged);

    public override bool Init(Player _player)
    {
        base.Init(_player);
        isUnlocked = CheckUnlocked(false);
        if (!isUnlocked)
            watcher.Start();
        return isUnlocked;
    }

    public override void Unsubscribe()
    {
        watcher.Stop();
        base.Unsubscribe();
    }

    /// <summary>The tag replaces the key of the lock message.</summary>
    public bool IsUnlocked(bool _showLockMessage, string questBeginTag) => isUnlocked = isUnlocked || CheckUnlocked(_showLockMessage, questBeginTag);

    protected override bool CheckUnlocked(bool _showLockMessage) => CheckUnlocked(_showLockMessage, null);

    bool CheckUnlocked(bool _showLockMessage, string questBeginTag)
    {
        var quest = QuestDatabase.Get(questID);
        if ((Owner != null ? Owner : Player.Current).Quests() is { } quests && quests.HasReached(quest, stageIndex))
            return true;
        if (_showLockMessage)
            QuestHelpers.ShowLockMessage(questBeginTag, defaultTag, quest);
        return false;
    }

    void QuestsChanged()
    {
        if (!CheckUnlocked(false))
            return;
        watcher.Stop();
        TryUnlock();
    }
}
