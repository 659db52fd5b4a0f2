namespace Vantor.Game;

/// <summary>Raises the selling price of some items.</summary>
public class UpgradeIncreasePrice : UpgradeData
{
    [Id(typeof(ItemDatabase)), Description("the items whose price changes")] public int[] Items = [0];
    [Description("multiplies the price, before Add is added")] public float Multiplier = 1;

    [Description("added after the price was multiplied")]
    public float Add;

    public void Mod(ref double value) => value = value * Multiplier + Add;

    protected override void OnActivated()
    {
        for (var i = Items.Length - 1; i >= 0; i--)
            GamePricing.PriceMultiplier.Register(Items[i], this, Mod);
    }

    protected override void OnDeactivated()
    {
        foreach (var id in Items)
            GamePricing.PriceMultiplier.Unregister(id, this);
    }
}
