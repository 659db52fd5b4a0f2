namespace Vantor.Game;

/// <summary>Counts the finished products that wait in some kinds of producers when the player collects there.</summary>
public class AchievementConditionCollectFrom : AchievementCondition
{
    /// <summary>Only the first one counts. Without any, every product does.</summary>
    [Id(typeof(ItemDatabase))]
    [Description("only the first item is used; empty counts all products")] public int[] items = [];

    [Category]
    [Description("an entity counts if it is of one of these categories")] public int[] categories = [];

    [Id(typeof(EntityDatabase))]
    [Description("entities of these types count too")] public int[] entities = [];

    protected override void Begin() => EntityProducer.OnTryCollect += OnTryCollect;
    protected override void End() => EntityProducer.OnTryCollect -= OnTryCollect;

    bool OnTryCollect(EntityProducer producer)
    {
        if (!producer.EntityData.IsAmong(categories, entities))
            return true;
        var count = Array.FindAll(producer.GetDrop(), drop => items.Length == 0 || drop.AsItem == ItemDatabase.Get(items[0])).Length;
        if (count > 0)
        {
            Steps = count;
            Complete();
        }
        return true;
    }
}
