namespace Vantor.Game;

/// <summary>Waits until a pet is repaired and hungry, and the player has its food.</summary>
public class TutorialConditionPetCanEat : TutorialCondition
{
    public EntityData Pet;
    public ItemData Food;

    bool CanEat => PlayerEntities.Current.GetEntity(Pet) is EntityPet { IsRepaired: true, ActiveState: MetricsState needs }
        && needs.Wants(Food.ID) && PlayerItems.Current.ItemCount(Food) > 0;

    protected override void Begin() => Clocks.OnTick += Check;

    protected override void End() => Clocks.OnTick -= Check;

    void Check()
    {
        if (CanEat)
            Complete();
    }
}
