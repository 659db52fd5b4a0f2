namespace Vantor.Game;

/// <summary>One tab of the shop.</summary>
public class ShopCategory
{
    public Sprite icon;

    [Description("the title of the window while the tab is open")]
    public StringLocale name = new();

    [Description("it lists what the player has put away")]
    public bool isForStorage;

    [Vantor.SDK.Category, Description("the categories of the entity types that it lists")]
    public int[] Category = [];

    [Description("used only when the categories have no types")]
    public List<ShopSubCategory> SubCategories = [];

    [Description("types that stand before all others")]
    public List<EntityData> PriorityItems = [];

    [Description("the tag of its payments, with {0} for the name of the type")]
    public string customPurchaseTag = "";

    public bool Lists(EntityData type) => Array.IndexOf(Category, type.Category) >= 0;
}
