namespace Vantor.Game;

/// <summary>A contract during which a trader searches for goods.</summary>
public class HirePrice
{
    [Description("how long the contract lasts")] public int Hours = 24;
    public ItemLight Price;
}
