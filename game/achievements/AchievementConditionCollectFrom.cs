namespace Vantor.Game;

/// <summary>Counts the finished products that wait in some kinds of producers when the player collects there.</summary>
public class AchievementConditionCollectFrom : AchievementCondition
{
    /// <summary>Only the first one counts. Without any, every product does.</summary>
    [Id(typeof(ItemDatabase))]
    public int[] items = [];

    [Category]
    public int[] categories = [];

    [Id(typeof(EntityDatabase))]
    public int[] entities = [];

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
