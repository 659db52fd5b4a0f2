namespace Vantor.Game;

/// <summary>Waits until the player buys an offer from the first trader among the targets. Until then, a tap on the trader opens the tab with the offers.</summary>
public class TutorialConditionTraderBought : TutorialCondition
{
    EntityTrader target;

    protected override void Begin()
    {
        target = GetTarget<EntityTrader>();
        if (target == null)
        {
            GiveUp("No Traders selected");
            return;
        }
        target.OnBought += Complete;
        target.GetData<ComponentMapObjectData>().OnSelectFirst += ChooseOffers;
    }

    protected override void End()
    {
        if (target == null)
            return;
        target.OnBought -= Complete;
        target.GetData<ComponentMapObjectData>().OnSelectFirst -= ChooseOffers;
        target = null;
    }

    static bool ChooseOffers(bool isSelected)
    {
        UIMarketInterface.Instance.OnTabClicked((int)UIMarketInterface.Mode.Buy);
        return false;
    }

    void Complete(ItemFlagged _itemFlagged) => Complete();
}
