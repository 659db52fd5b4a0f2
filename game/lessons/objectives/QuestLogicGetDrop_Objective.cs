/*
 * Holds the item and amount to be owned, worked out from the item's drop chance and saved with the
 * objective.
 */
namespace Vantor.Game;

/// <summary>An amount of an item that drops by chance.</summary>
public class QuestLogicGetDrop_Objective : Objective
{
    [Description("the number of tries that the player should need; times the item's chance, it gives the amount")]
    public float Koef = 30;

    Item target;

    /// <summary>One coin until a target is generated.</summary>
    public Item Target => target ??= new Item(Item.CoinID, 1);

    /// <summary>
    /// With Koef 30 and a chance of 0.25, 7.5 is rounded up to 8 items. A null item keeps the
    /// former target.
    /// </summary>
    public void Generate(ItemData item, float chance)
    {
        if (item != null)
            target = new Item(item, MathF.Ceiling(Koef * chance));
    }

    public override JsonObject Serialize() => new(base.Serialize()) { ["i"] = Target.Serialize() };

    public override void Deserialize(JsonObject _data)
    {
        base.Deserialize(_data);
        if (_data.Get<JsonObject>("i") is { } saved)
            target = new Item(saved);
    }
}
