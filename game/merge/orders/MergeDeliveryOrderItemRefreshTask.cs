namespace Vantor.Game;

/// <summary>Lets a button on a cell of an order swap that cell's piece for another.</summary>
[Needs(typeof(ItemPrefabCustom))]
public class MergeDeliveryOrderItemRefreshTask : SceneComponent, IViewModel
{
    [Stored, Description("left out, the row above it")] MergeDeliveryOrdersItem parent;

    public BDAction TrySwapItem { get; } = new();

    public void TrySwap() => (parent != null ? parent : SceneObject.GetAbove<MergeDeliveryOrdersItem>()).TrySwapTask(SceneObject.Get<ItemPrefabCustom>().ItemData);

    protected override void WhenCreated() => TrySwapItem.Value = TrySwap;
}
