namespace Vantor.Game;

/// <summary>Lets the orders that the player has already pay a currency too, if new ones of their kind do.</summary>
public class TutorialActionPayInOpenOrders : TutorialAction
{
    public ItemData Currency;

    protected override void Begin()
    {
        foreach (var order in Tasks.Current.ActiveQuests)
            if (order is not PremadeQuest && order.Owner is { } generator && generator.Settings.CurrencyRewards.Exists(reward => reward.Type == Currency)
                && !order.Rewards.Exists(reward => reward?.id == Currency.ID))
                order.Rewards.Add(new QuestReward(Currency, order.Tasks.Count));
        Complete();
    }
}
