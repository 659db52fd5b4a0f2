namespace Vantor.SDK;

/// <summary>
/// Completes when the giver of its own quest need not ask: the player has accepted the quest's letter, or has met all goals. Otherwise never.
/// </summary>
public class TutorialConditionAccepted : TutorialCondition
{
    protected override void Begin()
    {
        if (Root is QuestActions { Orders.AreGoalsMet: true })
            Complete();
        else
        {
            EnableUpdate();
            QuestManager.OnQuestUpdateProgress += ProgressChanged;
        }
    }

    protected override void End() => QuestManager.OnQuestUpdateProgress -= ProgressChanged;

    protected override void StageUpdate()
    {
        if (Root is QuestActions { IsAccepted: true })
            Complete();
    }

    void ProgressChanged(QuestActions act, QuestLogic objective)
    {
        if (act != null && Root is QuestActions own && act.Orders == own.Orders && own.Orders.AreGoalsMet)
            Complete();
    }
}
