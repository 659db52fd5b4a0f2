/*
 * Reduces the active extensions of a storage to two numbers, its additional base and bonus
 * capacity, and identifies storages by name in the save.
 */
namespace Vantor.Game;

/// <summary>Sets the additional capacities of the player's storages.</summary>
public class StorageExtensionCalculator : BaseExtensionCalculator<PlayerItems.Storage, StorageExtensionData>
{
    public new const string NameShort = "ese", NameFull = "StorageExtensions";

    public override SerializationSystem GetSerializationSystem => SerializationSystem.MultiScene;

    public override void RecalculateExtensions(PlayerItems.Storage key)
    {
        // Both sums are assigned, not added, so repeated calls do no harm and a storage without
        // extensions gets 0.
        key.AdditionalBaseCapacity = Sum(key, static data => data.CapacityIncrease);
        key.AdditionalBonusCapacity = Sum(key, static data => data.BonusCapacityIncrease);
    }

    protected override JsonObject SerializeKey(PlayerItems.Storage key) => new() { ["k"] = key.StorageName };

    /// <summary>
    /// Gives null when no storage has the saved name, and Deserialize then skips the entry.
    /// </summary>
    protected override PlayerItems.Storage DeserializeKey(JsonObject json) =>
        Array.Find(Player.Items().Storages, storage => storage.StorageName == json.Get<string>("k"));

    protected override StorageExtensionData DeserializeData(JsonObject json)
    {
        var data = new StorageExtensionData();
        data.Deserialize(json);
        return data;
    }
}
