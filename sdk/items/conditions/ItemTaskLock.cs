/*
 * Joins the static production check of `ItemData` for as long as this component exists, and locks
 * the listed items whose condition is still false. Conditions are started before the handler is
 * added, so they are ready when the first check arrives.
 */
namespace Vantor.SDK;

/// <summary>Keeps items from being produced or ordered until a condition is true.</summary>
public class ItemTaskLock : SceneComponent
{
    [Stored] ItemLock[] locks = [];

    protected override void WhenCreated()
    {
        foreach (var itemLock in locks)
            itemLock.condition?.Init();
        ItemData.OnProductionLocked += IsLocked;
    }

    protected override void WhenDestroyed()
    {
        foreach (var itemLock in locks)
            itemLock.condition?.DeInit();
        ItemData.OnProductionLocked -= IsLocked;
    }

    void IsLocked(ItemData data, ref bool locked)
    {
        // `|=` can add a lock but not lift one that an earlier handler or entry has set.
        foreach (var itemLock in locks)
            locked |= itemLock.IsLocked(data);
    }

    public class ItemLock
    {
        [Id(typeof(ItemDatabase))] public List<int> itemList = [];
        [Description("the items are locked while it is false")] public ICondition condition;

        public bool IsLocked(ItemData item) => IsLocked(item.ID);
        /// <summary>
        /// An entry without a condition locks nothing. An item in two entries stays locked until
        /// both conditions are true.
        /// </summary>
        public bool IsLocked(int id) => condition is { IsTrue: false } && itemList.Contains(id);
    }
}
