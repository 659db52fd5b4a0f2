namespace Vantor.Game;

/// <summary>A contract during which a trader searches for goods.</summary>
public class HirePrice
{
    public int Hours = 24;
    public ItemLight Price;
}
