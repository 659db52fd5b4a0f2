namespace Vantor.Game;

/// <summary>All sets that the player can collect. Each category is one page of the album.</summary>
public class CollectionDatabase : Database<CollectionDatabase, CollectionData, CollectionDatabase.CollectionSettings>
{
    public static int CategoriesCount => GetGroupedCollectionsData().Count;

    public static List<CollectionData> GetAllCollections() => [.. EnumerateEntries()];

    /// <summary>Ignores letter case. Returns null for an unknown name.</summary>
    public static CollectionData GetCollectionByName(string name) => GetAllCollections().Find(collection => collection.HasName(name));

    public static Dictionary<int, List<CollectionData>> GetGroupedCollectionsData() =>
        Group(EnumerateEntries(), static collection => collection.Category);

    public static Dictionary<int, List<ItemCollections>> GetGroupedCollections(IEnumerable<ItemCollections> records) =>
        Group(records, static record => record.Data.Category);

    static Dictionary<int, List<T>> Group<T>(IEnumerable<T> elements, Func<T, int> categoryOf)
    {
        var groups = new Dictionary<int, List<T>>();
        foreach (var element in elements)
            groups.GetOrNew(categoryOf(element)).Add(element);
        return groups;
    }

    public class CollectionSettings : Settings
    {
        [Stored, Description("the key of the page's title")]
        string categoryLocaleName = "";

        public string CategoryName => categoryLocaleName;
    }
}
