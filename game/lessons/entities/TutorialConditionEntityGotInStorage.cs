namespace Vantor.Game;

/// <summary>A gate: completes if enough entities of a type are put away when it begins, and otherwise never.</summary>
public class TutorialConditionEntityGotInStorage : TutorialCondition
{
    public EntityData Entity;
    public int Count = 1;

    protected override void Begin()
    {
        if (PlayerEntities.Current.GetEntitiesInStorage(Entity.ID).Count >= Count)
            Complete();
    }
}
