namespace Vantor.SDK;

/// <summary>Counts the gains of some items.</summary>
public class AchievementConditionCollect : AchievementCondition
{
    [Id(typeof(ItemDatabase))]
    [Description("the items whose gains count")] public int[] items = [];

    protected override void Begin() => PlayerItems.Current.ItemsUpdatedEvent += OnItemsUpdated;

    protected override void End()
    {
        if (PlayerItems.Current != null)
            PlayerItems.Current.ItemsUpdatedEvent -= OnItemsUpdated;
    }

    void OnItemsUpdated(int id, double change)
    {
        if (!items.Contains(id) || PlayerItems.Gained(change) == 0)
            return;
        Steps = (int)PlayerItems.Gained(change);
        Complete();
    }
}
