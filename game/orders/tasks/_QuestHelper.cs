namespace Vantor.Game;

public static class _QuestHelper
{
    /// <summary>Returns the entries themselves, the last one first.</summary>
    public static Item[] ToItems(this IList<QuestTask> tasks) => Reversed(tasks);

    /// <inheritdoc cref="ToItems(IList{QuestTask})"/>
    public static Item[] ToItems(this IList<QuestReward> rewards) => Reversed(rewards);

    /// <summary>Takes the order's goods, offering missing ones for gems, and gives its rewards. It does not complete the order.</summary>
    /// <param name="target">Where the items are seen to go and come from.</param>
    public static void TryExchangeItems(this QuestInfo quest, Action onSuccess, Player player = null, SceneObject target = null,
        ProcessMethod method = ProcessMethod.Reject, Action onReject = null)
    {
        var inventory = PlayerItems.Get(player != null ? player : Player.Current);
        Item[] items = quest.Tasks.ToItems(), rewards = quest.Rewards.ToItems();
        if (inventory.CanRemoveItems(items) && !inventory.CanAddItems(rewards, method, true))
        {
            onReject.Execute();
            return;
        }
        Payment.Pay(items, GiveRewards, onReject, target, null);

        void GiveRewards()
        {
            inventory.AddItems(rewards, target, ProcessMethod.NoCheck);
            onSuccess.Execute();
        }
    }

    static Item[] Reversed<T>(IList<T> entries) where T : Item
    {
        var items = new List<Item>(entries.Count);
        for (var i = entries.Count - 1; i >= 0; i--)
            if (entries[i] is not null)
                items.Add(entries[i]);
        return [.. items];
    }
}
