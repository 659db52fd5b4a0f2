namespace Vantor.Game;

/// <summary>Waits until one of the targets stands waiting with a wish that the player can grant.</summary>
public class TutorialConditionQuestDone : TutorialConditionNPC
{
    protected override void Subscribe()
    {
        PlayerItems.OnGlobalItemsUpdate += ItemsCheck;
        characters.ForEach(character => character.OnArrived += CustomerCheck);
        CustomerCheck(null);
    }

    protected override void Unsubscribe()
    {
        PlayerItems.OnGlobalItemsUpdate -= ItemsCheck;
        characters.ForEach(character => character.OnArrived -= CustomerCheck);
    }

    void ItemsCheck(int itemId, double change, SceneObject source) => CustomerCheck(null);

    void CustomerCheck(EntityNPC arrived)
    {
        if (characters.Exists(static character => character.IsWaitingForQuest && character.Quest is { Ready: true }))
            Complete();
    }
}
