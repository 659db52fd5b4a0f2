namespace Vantor.Game;

/// <summary>Waits until the player gains any item but experience.</summary>
public class TutorialConditionAnyCollected : TutorialConditionItemChange
{
    protected override bool IsMetAfter(Player player, int id, double change) => change > 0 && id != Item.ExperienceID;
}
