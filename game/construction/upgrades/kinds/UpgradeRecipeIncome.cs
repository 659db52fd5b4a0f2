namespace Vantor.Game;

/// <summary>Multiplies the selling price of the owner's products.</summary>
public class UpgradeRecipeIncome : UpgradeProductValue
{
    protected override GamePricing.Recalculator<double> Values => GamePricing.PriceMultiplier;
}
