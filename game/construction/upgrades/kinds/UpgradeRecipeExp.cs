namespace Vantor.Game;

/// <summary>Multiplies the experience that the owner's products give.</summary>
public class UpgradeRecipeExp : UpgradeProductValue
{
    protected override GamePricing.Recalculator<double> Values => GamePricing.ExpMultiplier;
}
