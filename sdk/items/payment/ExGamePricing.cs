namespace Vantor.SDK;

/// <summary>An item's values with the player's upgrades applied.</summary>
public static class ExGamePricing
{
    public static double FinalPrice(this ItemData _item) => GamePricing.GetFinalPrice(_item);
    public static int FinalTime(this ItemData _item) => GamePricing.GetFinalTime(_item);
    public static double FinalExp(this ItemData _item) => GamePricing.GetFinalExp(_item);
}
