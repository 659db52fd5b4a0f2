namespace Vantor.Game;

/// <summary>Supplies the argument A to the formulas of renewable items.</summary>
public class RenewableExtensionCalculator : BaseExtensionCalculator<RenewableItemBase, RenewableExtensionData>
{
    public new const string NameShort = "rse", NameFull = "RenewableExtensions";

    public override void RecalculateExtensions(RenewableItemBase key)
    {
        if (RenewableItemManager.Instance != null)
            RenewableItemManager.Instance.UpdateArguments(key);
    }

    protected override JsonObject SerializeKey(RenewableItemBase key) => new() { ["k"] = key.ItemId };

    protected override RenewableItemBase DeserializeKey(JsonObject json) =>
        ItemDatabase.Get(json.Get("k", -1)) is { } item ? RenewableItemManager.GetRenewableItem(item) : null;

    protected override RenewableExtensionData DeserializeData(JsonObject json)
    {
        var data = new RenewableExtensionData();
        data.Deserialize(json);
        return data;
    }

    protected override void WhenCreated()
    {
        base.WhenCreated();
        RenewableItemManager.OnCollectArguments += PassCapacityIncreaseArgument;
    }

    protected override void WhenDestroyed()
    {
        base.WhenDestroyed();
        RenewableItemManager.OnCollectArguments -= PassCapacityIncreaseArgument;
    }

    // A formula keeps the last value of an argument that is left out, so A is passed even when it is 0.
    void PassCapacityIncreaseArgument(List<Expression.Arg> arguments, RenewableItemBase item)
    {
        if (Instance == this)
            arguments.Add(new("A", Sum(item, static data => data.CapacityIncrease)));
    }
}
