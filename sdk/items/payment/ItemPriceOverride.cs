namespace Vantor.SDK;

/// <summary>Gives some items a gem price of their own. List it in the price overrides of <see cref="GamePricing"/>.</summary>
public abstract class ItemPriceOverride : SceneComponent
{
    /// <summary>Returns the price in gems, or 0 to leave it to the tables.</summary>
    public abstract double ItemPrice(ItemData _item);
}
