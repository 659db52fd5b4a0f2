namespace Vantor.Game;

// Where a type stands in the shop. Lessons use this to point at its tab and its cell.
public partial class ShopWindow
{
    /// <summary>Returns null when no tab lists the type.</summary>
    public ShopItemPath GetItemPath(EntityData entity) => entity == null ? null : FindPath(entity, list => list.items.Contains(entity.ID));

    /// <summary>Finds the list that begins with a type of that category, or returns null.</summary>
    public ShopItemPath GetItemPath(int category) =>
        FindPath(null, list => list.items is [var first, ..] && EntityDatabase.Get(first) is { } type && type.Category == category);

    public bool IsCategorySelected(ShopItemPath path) => currentCategory == path.Category;
    public bool IsSubcatSelected(ShopItemPath path) => currentSubCategory == path.Subcategory;

    public Button GetCategoryObject(ShopItemPath path)
    {
        if (tabs[path.CategoryIndex] is { } tab)
            return tab.SceneObject.Get<Button>();
        EngineLog.Error("GetCategoryObject returned null value!", this);
        return null;
    }

    /// <summary>Returns null unless the cell is in view.</summary>
    public ShopItem GetItemObject(ShopItemPath path) =>
        IsSubcatSelected(path) ? (ShopItem)items.Find<ShopItem.ShopItemInfo>(entry => entry.Data == path.Item, false) : null;

    void BuildSubCategories()
    {
        foreach (var category in Categories)
        {
            var types = new List<EntityData>();
            foreach (var source in Categories)
                if (category.isForStorage ? source != category : source == category)
                    types.AddRange(EntityDatabase.GetWithCategory(source.Category));
            if (types.Count > 0)
                category.SubCategories = [new() { icon = types[0].Icon, items = types.ConvertAll(static type => type.ID) }];
        }
    }

    // The storage tab is skipped: its list names every type, but shows only those that are stored.
    ShopItemPath FindPath(EntityData item, Predicate<ShopSubCategory> matches)
    {
        for (var i = Categories.Count - 1; i >= 0; i--)
            if (!Categories[i].isForStorage && Categories[i].SubCategories.FindLastIndex(matches) is var index and >= 0)
                return new((byte)i, Categories[i], (byte)index, Categories[i].SubCategories[index], item);
        return null;
    }

    EntityData FindBestOf(int category)
    {
        EntityData fallback = null;
        var lowestLevel = int.MaxValue;
        foreach (var tab in Categories)
            foreach (var list in tab.SubCategories)
                foreach (var id in list.items)
                {
                    if (EntityDatabase.Get(id) is not { } type || type.Category != category)
                        continue;
                    if (fallback == null)
                        fallback = type;
                    if (type.GetData<ComponentShopData>() is not { } shop)
                        continue;
                    if (shop.CanBuy().Type == CanBuyResult.Success)
                        return type;
                    if (shop.GetPackClosest() is { } next && next.level < lowestLevel)
                        (fallback, lowestLevel) = (type, next.level);
                }
        return fallback;
    }

    /// <param name="Item">Null for a path that was found by category.</param>
    public record ShopItemPath(byte CategoryIndex, ShopCategory Category, byte SubcategoryIndex, ShopSubCategory Subcategory, EntityData Item);
}
