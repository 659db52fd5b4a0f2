namespace Vantor.SDK;

/// <summary>Calls back whenever a quest begins, begins an act, or is completed.</summary>
sealed class QuestWatcher(Action changed)
{
    bool isWatching;

    public void Start()
    {
        if (isWatching)
            return;
        isWatching = true;
        QuestManager.OnQuestBegin += QuestBegun;
        QuestManager.OnQuestComplete += QuestCompleted;
        TutorialBase.OnGlobalStartEvent += RootStarted;
    }

    public void Stop()
    {
        isWatching = false;
        QuestManager.OnQuestBegin -= QuestBegun;
        QuestManager.OnQuestComplete -= QuestCompleted;
        TutorialBase.OnGlobalStartEvent -= RootStarted;
    }

    void QuestBegun(QuestActionsOrder order, bool isNew) => Tell();
    void QuestCompleted(QuestActionsOrder order) => Tell();

    void RootStarted(TutorialBase root)
    {
        if (root is QuestActions)
            Tell();
    }

    void Tell()
    {
        if (isWatching)
            changed();
    }
}
