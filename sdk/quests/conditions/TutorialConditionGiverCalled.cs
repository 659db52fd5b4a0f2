namespace Vantor.SDK;

/// <summary>Completes when the player has tapped the face of its own quest's giver, who waits to be heard.</summary>
public class TutorialConditionGiverCalled : TutorialCondition
{
    protected override void Begin() => EnableUpdate();

    protected override void StageUpdate()
    {
        if (Root is QuestActions { IsGiverCalled: true })
            Complete();
    }
}
