namespace Vantor.Game;

/// <summary>Waits until the player buys an offer from the first trader among the targets.</summary>
public class TutorialConditionTraderBought : TutorialCondition
{
    EntityTrader target;

    protected override void Begin()
    {
        target = GetTarget<EntityTrader>();
        if (target == null)
            GiveUp("No Traders selected");
        else
            target.OnBought += Complete;
    }

    protected override void End()
    {
        if (target != null)
            target.OnBought -= Complete;
        target = null;
    }

    void Complete(ItemFlagged _itemFlagged) => Complete();
}
