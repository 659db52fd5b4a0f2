namespace Vantor.Game;

/// <summary>What the carried purchase will cost, for the button that pays it. The next field costs more than the last.</summary>
public class PurchasePrice : SceneComponent, IViewModel
{
    public BDItem Price { get; } = new();

    protected override void WhenEnabled() => Price.Value = ShoppingController.PriceInHand;
}
