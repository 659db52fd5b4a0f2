namespace Vantor.SDK;

/// <summary>Completes at once if the player has met all goals of its own quest before the quest could ask for them, and otherwise never.</summary>
public class TutorialConditionGoalsMet : TutorialCondition
{
    protected override void Begin()
    {
        if (Root is QuestActions { Orders.AreGoalsMet: true })
            Complete();
    }
}
