namespace Vantor.Game;

/// <summary>All that deliveries know of lootboxes. The lootbox feature sets both functions at start.</summary>
public static class DeliveryLootboxes
{
    /// <summary>Opens a lootbox without a capacity check, and returns whether it did.</summary>
    /// <param name="presetReward">Its content; null lets the lootbox draw its own.</param>
    public delegate bool OpenDelegate(int lootboxId, string characterTag, List<Item> presetReward);

    public static OpenDelegate Open { get; set; }

    /// <summary>Returns the first counter of the building's per-order lootbox component, or null if it has none.</summary>
    public static Func<EntityDelivery, (int TasksCurrent, int TasksToOpen)?> GetProgress { get; set; }

    internal static bool TryOpen(int lootboxId, string characterTag, List<Item> presetReward) =>
        Open != null && Open(lootboxId, characterTag, presetReward);
}
