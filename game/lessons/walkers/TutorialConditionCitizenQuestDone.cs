namespace Vantor.Game;

/// <summary>Waits until the player has granted the wish of one of the targets.</summary>
public class TutorialConditionCitizenQuestDone : TutorialConditionNPC
{
    protected override void Subscribe() => characters.ForEach(character => character.OnQuestComplete += QuestEnded);

    protected override void Unsubscribe() => characters.ForEach(character => character.OnQuestComplete -= QuestEnded);

    void QuestEnded(EntityNPC character, QuestInfo quest, bool isComplete)
    {
        if (isComplete)
            Complete();
    }
}
