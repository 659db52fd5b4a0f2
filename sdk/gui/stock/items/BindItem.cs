namespace Vantor.SDK;

/// <summary>Shows a bound amount in the item cell on its object: `BindItem: { owner: OrderWindow, key: Reward }`.</summary>
public class BindItem : BindLabel<IItem, SceneComponent>
{
    [Stored, Description("the mode of an ItemPrefabCustom while there is no item")]
    string nullMode = "";

    /// <summary>True while there is no amount or its item is unknown.</summary>
    public BDBool IsNull { get; } = new();

    protected override SceneComponent FindTarget() => SceneObject.Get<IBindableViewModel<IItem>>() as SceneComponent;

    protected override void Render()
    {
        var item = Value is { } bound && bound.Data != null ? bound : null;
        IsNull.Value = item == null;
        if (target is ItemPrefabCustom cell)
            cell.Init(item ?? new Item(Item.Coin, 0), item != null || string.IsNullOrWhiteSpace(nullMode) ? "" : nullMode);
        else if (target is IBindableViewModel<IItem> view)
            view.DataContext = item;
    }
}
