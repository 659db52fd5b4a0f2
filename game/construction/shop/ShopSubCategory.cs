namespace Vantor.Game;

/// <summary>A list of entity types in a tab of the shop.</summary>
public class ShopSubCategory
{
    public string name = "";
    public Sprite icon;

    [Id(typeof(EntityDatabase))]
    public List<int> items = [];
}
