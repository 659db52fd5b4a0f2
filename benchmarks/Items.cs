/*
 * Fills the player's inventory from the whole item database, then measures the time of adding and
 * removing and the bytes of a count query. Both figures start with Fill, which runs frames until
 * the player is loaded, and both divide the cost of a loop by the calls in it.
 */
namespace Cloverfold.Bench;

/// <summary>What the inventory costs when it holds every item of the game.</summary>
static class Items
{
    const int times = 1000;

    [Figure("an item added or removed, with 200 listeners", 10, "µs")]
    static double Changed()
    {
        var (inventory, ids) = Fill();
        var total = 0d;
        for (var i = 0; i < 200; i++)
        {
            // Declared inside the loop, so each listener keeps its own id.
            var wanted = ids[i % ids.Count];
            inventory.ItemsUpdatedEvent += (id, count) => total += id == wanted ? count : 0;
        }
        // The last entry takes longest to find.
        var last = ids[^1];
        // Turns seconds per run into microseconds per call: 0.01 s for 2,000 calls gives 5.
        return 1e6 / (2 * times) * Median.Run(200, () =>
        {
            for (var i = 0; i < times; i++)
            {
                inventory.AddItem(last, 1, null, ProcessMethod.Reject, DisplayType.Hidden);
                inventory.RemoveItem(last, 1, null, DisplayType.Hidden);
            }
        });
    }

    [Figure("bytes for asking an item's count", 0, "B")]
    static double CountBytes()
    {
        var (inventory, ids) = Fill();
        // The first query stays outside the measurement, so anything it sets up once is not
        // counted.
        inventory.ItemCount(ids[0]);
        var before = GC.GetAllocatedBytesForCurrentThread();
        for (var i = 0; i < times; i++)
            inventory.ItemCount(ids[i % ids.Count]);
        return (GC.GetAllocatedBytesForCurrentThread() - before) / (double)times;
    }

    static (PlayerItems Inventory, List<int> Ids) Fill()
    {
        while (Player.Current == null || !Player.Current.IsLoaded)
            GameLoop.Frame(0.016f);
        var ids = ItemDatabase.EnumerateEntries().Select(static item => item.ID);
        foreach (var id in ids)
            PlayerItems.Current.AddItem(id, 1, null, ProcessMethod.NoCheck, DisplayType.Hidden);
        return (PlayerItems.Current, ids);
    }
}
