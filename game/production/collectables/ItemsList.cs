namespace Vantor.Game;

/// <summary>Items that are given together.</summary>
public class ItemsList
{
    public List<Item> Items = [];
}
