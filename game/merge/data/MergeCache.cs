/*
 * Maps item ids to pieces and piece ids to recipes, so that lookups need not search the databases.
 * GetData builds both maps together on the first lookup. A change in one of the three databases
 * only drops them through ResetCache, and the next lookup builds them anew.
 */
namespace Vantor.Game;

/// <summary>Finds the piece of an item and the recipe of a piece. The maps are built on first use, and again after a database came or went.</summary>
public static class MergeCache
{
    static CacheData _data;

    static MergeCache()
    {
        ElementDatabase.OnRegisteredChanged += ResetCache;
        MergeRecipeDatabase.OnRegisteredChanged += ResetCache;
        ItemDatabase.OnRegisteredChanged += ResetCache;
    }

    /// <summary>
    /// Takes the id of an item, whereas GetRecipe and GetItem take the id of a piece. An unknown id
    /// gives null.
    /// </summary>
    public static ElementData GetElement(int itemID) => GetData().Item2Element.GetValueOrDefault(itemID);

    public static MergeRecipeData GetRecipe(int elementId) => GetData().Element2Recipe.GetValueOrDefault(elementId);

    public static ItemData GetItem(int elementId) => GetItem(ElementDatabase.Get(elementId));

    public static ItemData GetItem(ElementData element) => element == null ? null : element.Item;

    public static CacheData GetData() => _data ??= Build();

    public static void ResetCache() => _data = null;

    static CacheData Build()
    {
        var data = new CacheData();
        foreach (var element in ElementDatabase.EnumerateEntries())
            if (element.Item == null)
                EngineLog.Error($"Item is null for {element}");
            else
                data.Item2Element[element.Item.ID] = element;
        // The first recipe that lists a piece keeps it, because TryAdd does not overwrite. In the
        // item map above it is the other way round: of two pieces with the same item, the later
        // one wins.
        foreach (var recipe in MergeRecipeDatabase.EnumerateEntries())
            foreach (var element in recipe.Recipe?.Elements ?? [])
                if (element != null)
                    data.Element2Recipe.TryAdd(element.ID, recipe);
        return data;
    }

    public class CacheData
    {
        public readonly Dictionary<int, MergeRecipeData> Element2Recipe = [];
        public readonly Dictionary<int, ElementData> Item2Element = [];
    }
}
