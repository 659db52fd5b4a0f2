namespace Vantor.Game;

/// <summary>A set of items that pays a reward when the player has all of them.</summary>
[AssetHome("databases/collections")]
public class CollectionData : DatabaseEntry<CollectionDatabase, CollectionData, CollectionDatabase.CollectionSettings>
{
    [Stored, Description("it can be completed any number of times")]
    bool isInfinite;

    [Stored, Description("how many times it can be completed")]
    int maxCount = 5;

    [Stored, Description("the items that make up the set")] List<Item> itemsGoal = [];

    [Stored, Description("completing it takes its items away")]
    bool removeItemsAtComplete;

    [Stored] List<Item> itemsRewards = [];
    [Stored] bool rewardCanBeDoubled;

    public List<Item> Requests => itemsGoal;
    public List<Item> Rewards => itemsRewards;
    public bool RemoveItemsAtComplete => removeItemsAtComplete;
    public bool RewardCanBeDoubled => rewardCanBeDoubled;
    public int MaxCount => isInfinite ? -1 : maxCount;
    public bool IsInfinite => isInfinite || maxCount < 0;

    public bool HasName(string name) => string.Equals(ObjectName, name, StringComparison.OrdinalIgnoreCase);

    /// <summary>Returns the item's definition if it belongs to the set, or else null.</summary>
    public ItemData FindGoal(int itemId)
    {
        foreach (var goal in itemsGoal)
            if (goal.id == itemId)
                return goal.Data;
        return null;
    }
}
