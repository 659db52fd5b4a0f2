namespace Vantor.SDK;

/// <summary>
/// Completes when the giver of its own quest need not ask: the player has accepted the quest's letter, or had met all goals before. Otherwise never.
/// </summary>
public class TutorialConditionAccepted : TutorialCondition
{
    protected override void Begin()
    {
        if (Root is QuestActions { Orders.AreGoalsMet: true })
            Complete();
        else
            EnableUpdate();
    }

    protected override void StageUpdate()
    {
        if (Root is QuestActions { IsAccepted: true })
            Complete();
    }
}
