namespace Vantor.Game;

/// <summary>An extra drop: with some chance, one of several lists of items.</summary>
public class RandomWeightedItems : IEnumerable<ItemsList>
{
    public DisplayType DisplayType = DisplayType.Hidden;

    [Stored, Description("the chance of any extra drop, from 0 to 1")]
    float chance;

    [Stored] WeightedList<ItemsList> possibleRewards = new();

    /// <summary>Draws a list, or returns null.</summary>
    public ItemsList Get() => Dice.Value < chance ? possibleRewards.GetRandom() : null;

    public bool Contains(int itemId) => possibleRewards.Find(list => list.Items.Exists(item => item.id == itemId)) != null;

    public IEnumerator<ItemsList> GetEnumerator() => possibleRewards.GetEnumerator();

    IEnumerator IEnumerable.GetEnumerator() => GetEnumerator();
}
