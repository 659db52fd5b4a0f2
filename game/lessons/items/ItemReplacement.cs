/*
 * Replace first has FindProblem test the settings, then converts what the player owns, the active
 * orders and the queues of producers. Each amount goes through Evaluate, which puts the old amount
 * and basicPrice into the formula. FindProblem is also what sets basicPrice, so it must run before
 * Evaluate can give right amounts. ItemReplacementCheck uses the same test on the game's content.
 */
namespace Vantor.Game;

/// <summary>Turns one item into another wherever the player has it: in the storages, in orders, and in the jobs and products of buildings.</summary>
public class ItemReplacement
{
    public ItemData.Reference itemId = -1;
    public ItemData.Reference replacementId = -1;

    [Description("the new amount; C is the old amount, and P the old item's price in coins")]
    public Expression conversionExpression = new("C * P");

    double basicPrice;

    /// <summary>Why this replacement would destroy the player's items, or null.</summary>
    public string FindProblem()
    {
        if (replacementId.Entry == null)
            return "the item that replaces the other does not exist";
        if (!conversionExpression.IsDefined() || conversionExpression.GetArguments() is not { } arguments)
            return "the formula cannot be read";
        foreach (var argument in arguments.Keys)
            if (argument is not ("C" or "P"))
                return $"the formula uses {argument}, but only C and P have values";
        // Without an old item the formula is still tested, with a price of 0.
        basicPrice = itemId.Entry == null ? 0 : GamePricing.GetFinalPrice(itemId);
        // The formula is tried with an amount of one. At a price of 5, "C * P" gives 5 and passes;
        // a negative, infinite or undefined result is refused, while 0 is allowed.
        return double.IsFinite(Evaluate(1)) && Evaluate(1) >= 0 ? null : "the formula does not give an amount";
    }

    /// <summary>A faulty replacement is logged and changes nothing.</summary>
    public void Replace()
    {
        if (itemId.Entry == null)
            return;
        if (FindProblem() is { } problem)
        {
            EngineLog.Error($"{itemId.Entry.ObjectName} is not replaced: {problem}.");
            return;
        }
        ReplaceOwned();
        ReplaceInOrders();
        ReplaceInProducers();
    }

    /// <summary>
    /// With "C * P", three old items at a price of 20 become 3 * 20 = 60 new ones.
    /// </summary>
    public double Evaluate(double count) => conversionExpression.Evaluate(new("C", count), new("P", basicPrice));

    void ReplaceOwned()
    {
        var inventory = PlayerItems.Current;
        var owned = inventory.ItemCount(itemId);
        // The new items are added only if the old ones were really removed, so the player cannot
        // end up with both.
        if (owned > 0 && inventory.RemoveItem(itemId, owned, null, DisplayType.Hidden))
            inventory.AddItem(replacementId, Evaluate(owned), null, ProcessMethod.NoCheck, DisplayType.DoNotShow);
    }

    void ReplaceInOrders()
    {
        if (Tasks.Current == null)
            return;
        foreach (var order in Tasks.Current.ActiveQuests)
            foreach (var item in (Item[])[.. order.Rewards, .. order.Tasks])
                if (item is not null && item.id == itemId.ID)
                    (item.id, item.Count) = (replacementId.ID, Evaluate(item.Count));
    }

    void ReplaceInProducers()
    {
        var producers = PlayerEntities.Current.GetEntities<EntityProducer>();
        for (var i = producers.Count - 1; i >= 0; i--)
        {
            var queue = producers[i].jobs;
            var products = queue.GetDrop();
            // Finished products are handed back to the queue, and only if one was changed. Jobs
            // are changed in place and need no such step.
            if (Convert(products))
                queue.SetDrop(products);
            if (queue.GotJob())
                Convert(queue.GetJobs());
        }
    }

    /// <summary>Returns whether any of them was changed.</summary>
    bool Convert(IEnumerable<EntityProduction> productions)
    {
        var isChanged = false;
        foreach (var production in productions)
            if (production.ID == itemId.ID)
                (production.ID, production.Count, isChanged) = (replacementId.ID, Evaluate(production.Count), true);
        // Other entries keep their ID and amount, so false means that the caller has nothing to
        // store.
        return isChanged;
    }
}
