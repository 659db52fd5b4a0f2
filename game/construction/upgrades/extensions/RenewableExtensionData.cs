/*
 * Holds a fixed increase for one renewable item, which it stores by id and looks up at each
 * access. The save carries both values, so data restored from another scene counts the same
 * without an owner.
 */
namespace Vantor.Game;

public class RenewableExtensionData : ExtensionData<RenewableItemBase>
{
    [Stored, Id(typeof(ItemDatabase))] int renewableItemID = -1;

    [Stored, Description("what is added to A in the formulas of the renewable item")]
    double capacityIncrease;

    public int RenewableItemID => renewableItemID;
    public double CapacityIncrease => capacityIncrease;
    public RenewableItemBase RenewableItem => ItemDatabase.Get(renewableItemID) is { } item ? RenewableItemManager.GetRenewableItem(item) : null;

    public override RenewableItemBase GetKey() => RenewableItem;

    /// <summary>
    /// Gives 0 when the id leads to no renewable item.
    /// </summary>
    public override double GetCurrentCapacity() => RenewableItem?.MaxCount ?? 0;

    /// <summary>
    /// The index has no influence, unlike in the formulas of StorageExtensionData.
    /// </summary>
    public override double GetIncreaseCapacity(int upgradeIndex) => capacityIncrease;

    public override Sprite GetIcon() => new Item(renewableItemID).Icon;

    public override JsonObject Serialize()
    {
        var json = base.Serialize();
        (json["sn"], json["ci"]) = (renewableItemID, capacityIncrease);
        return json;
    }

    public override void Deserialize(JsonObject json)
    {
        base.Deserialize(json);
        (renewableItemID, capacityIncrease) = (json.Get("sn", 0), json.Get("ci", 0d));
    }
}
