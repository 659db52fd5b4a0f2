namespace Vantor.Game;

/// <summary>Counts the finished products that the player collects from some kinds of producers.</summary>
public class AchievementConditionCollectFrom : AchievementCondition
{
    /// <summary>Only the first one counts. Without any, every product does.</summary>
    [Id(typeof(ItemDatabase))]
    [Description("only the first item is used; empty counts all products")] public int[] items = [];

    [Category]
    [Description("an entity counts if it is of one of these categories")] public int[] categories = [];

    [Id(typeof(EntityDatabase))]
    [Description("entities of these types count too")] public int[] entities = [];

    protected override void Begin()
    {
        base.Begin();
        ComponentJobQueueData.OnGlobalDropClaimed += OnProductClaimed;
        ComponentJobQueueData.OnGlobalDropUpdate += OnCollected;
    }

    protected override void End()
    {
        ComponentJobQueueData.OnGlobalDropClaimed -= OnProductClaimed;
        ComponentJobQueueData.OnGlobalDropUpdate -= OnCollected;
    }

    void OnProductClaimed(ComponentJobQueueData queue, EntityDrop product)
    {
        if (queue.Entity.EntityData.IsAmong(categories, entities) && (items.Length == 0 || product.AsItem == ItemDatabase.Get(items[0])))
            Steps++;
    }

    // Raised once after all products of one tap.
    void OnCollected(ComponentJobQueueData queue)
    {
        if (Steps > 0)
            Complete();
    }
}
