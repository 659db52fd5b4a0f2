namespace Vantor.SDK;

/// <summary>Waits until a quest is complete, or has moved past one of its acts. Without a quest it completes at once.</summary>
public class TutorialConditionQuestComplete : TutorialCondition
{
    public QuestData.Reference Quest;

    [Description("from 0 on: it is enough that the quest has moved past the act at this position")]
    public int stageIndex = -1;

    [Description("whether it completes when that has happened before the stage begins")]
    public bool ExecuteIfAlreadyComplete = true;

    [Description("whether it completes when the quest does")]
    public bool ExecuteAfterComplete = true;

    bool IsMet => stageIndex < 0 ? QuestManager.Current.IsComplete(Quest) : QuestManager.Current.HasReached(Quest, stageIndex + 1);

    protected override void Begin()
    {
        if (Quest.Entry == null || (ExecuteIfAlreadyComplete && IsMet))
        {
            Complete();
            return;
        }
        if (stageIndex >= 0 && !IsMet)
            TutorialBase.OnGlobalStartEvent += RootStarted;
        if (ExecuteAfterComplete)
            QuestManager.OnQuestComplete += QuestCompleted;
    }

    protected override void End()
    {
        TutorialBase.OnGlobalStartEvent -= RootStarted;
        QuestManager.OnQuestComplete -= QuestCompleted;
    }

    protected override string Autoname() => Quest.Entry != null ? ": " + Quest : "";

    void RootStarted(TutorialBase root)
    {
        if (root is QuestActions act && act.OwnerQuest == Quest.Entry && IsMet)
            Complete();
    }

    void QuestCompleted(QuestActionsOrder order)
    {
        if (QuestManager.Current.IsComplete(Quest))
            Complete();
    }
}
