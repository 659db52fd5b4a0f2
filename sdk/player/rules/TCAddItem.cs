/*
 * Evaluates one formula per prize and adds the resulting items to the current player's
 * PlayerItems.
 */
namespace Vantor.SDK;

/// <summary>Gives items, whether or not there is room for them.</summary>
public class TCAddItem : TriggerController
{
    [Stored] Prize[] items = [];

    /// <summary>
    /// TriggerData.GetItems also calls this to preview the next call, so it must only compute and
    /// give nothing.
    /// </summary>
    public List<Item> GetItems(ulong activations, int power) =>
        [.. Array.ConvertAll(items, prize => new Item(prize.data, Evaluate(prize.count, activations, power)))];

    public override void Fire(ulong activations, int power, SceneObject target) =>
        PlayerItems.Current.AddItems(GetItems(activations, power), target, ProcessMethod.NoCheck);

    public class Prize
    {
        [Description("the item's name")] public ItemData.Reference data;
        [Description("a formula; L is the player's level, AC the number of earlier calls, P the power of the call")]
        public Expression count = new();
    }
}
