namespace Vantor.Game;

/// <summary>Shows the reward of a set that has just been completed.</summary>
public class UICollectionsReward : WindowBase, IViewModel
{
    public enum CanBeDoubled
    {
        No = 0,
        Yes = 1,
    }

    public BDList<Item> RewardsList { get; } = new();
    public BDEnum<CanBeDoubled> RewardCanBeDoubled { get; } = new();
    public BDString CollectionName { get; } = new();

    protected override void WhenCreated() => EntityCollections.OnCollectionCompleted += OnTakeReward;

    protected override void WhenDestroyed()
    {
        EntityCollections.OnCollectionCompleted -= OnTakeReward;
        base.WhenDestroyed();
    }

    void OnTakeReward(ItemCollections record)
    {
        Open();
        RewardsList.Value = [.. record.Data.Rewards];
        RewardCanBeDoubled.Value = record.Data.RewardCanBeDoubled ? CanBeDoubled.Yes : CanBeDoubled.No;
        CollectionName.Value = record.Data.Label;
    }
}
