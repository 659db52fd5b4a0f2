namespace Vantor.Game;

public static class ExBonusRewards
{
    /// <summary>Copies of the items, with each count multiplied and rounded up.</summary>
    public static Item[] TimesRoundedUp(this Item[] items, double factor) =>
        Array.ConvertAll(items, item => new Item(item.id, Math.Ceiling(item.Count * factor)));
}
