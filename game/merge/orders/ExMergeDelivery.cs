namespace Vantor.Game;

public static class ExMergeDelivery
{
    /// <summary>The orders that wait for goods, in the order of their slots. The list is empty without a building.</summary>
    public static List<QuestInfo> OpenOrders(this EntityDelivery delivery) =>
        delivery == null ? [] : [.. Array.FindAll(delivery.Requests, static order => order?.State == QuestState.Active)];

    /// <summary>Whether an open order asks for the item.</summary>
    public static bool Wants(this EntityDelivery delivery, ItemData item) => delivery.OpenOrders().Exists(order => order.Tasks.ContainsItem(item));

    /// <summary>The character who placed an order, or null.</summary>
    public static DeliveryTarget TargetOf(this EntityDelivery delivery, QuestInfo order) => delivery.GetDeliveryTargets().Get(order.questGiver);

    /// <summary>Fills a list of icon cells with the rewards that are not hidden.</summary>
    public static void ShowRewards(this GUIList list, QuestInfo order)
    {
        list.Clear();
        foreach (var reward in order.FindRewards(static reward => reward.Visibility != QuestRewardVisibility.Hidden && reward.Count > 0))
            list.GetItem<IconPrefab>().Init(reward.Icon, $"{reward.Count}");
    }
}
