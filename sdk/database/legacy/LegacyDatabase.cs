namespace Vantor.SDK;

/// <summary>Presents the entries of piles to code that was written for databases.</summary>
public abstract class LegacyDatabase : DataAsset, ILegacyDatabase
{
    public abstract Type GetAspectType { get; }
}

/// <summary>
/// The base of concrete legacy databases. It has no data of its own: its entries are the views of all pile entries that have a
/// <see cref="LegacyIDData"/> and that the aspect accepts.
/// </summary>
public abstract class LegacyDatabase<TDatabase, TAspect, TSettingsPileData, TLegacyData, TLegacySettings> : LegacyDatabase, ILegacyDatabase<TAspect>, IEnumerable<TAspect>
    where TDatabase : LegacyDatabase<TDatabase, TAspect, TSettingsPileData, TLegacyData, TLegacySettings>
    where TAspect : LegacyPileAspect<TAspect, TSettingsPileData>, new()
    where TSettingsPileData : PileAspect<TSettingsPileData>, new()
    where TLegacyData : LegacyData
    where TLegacySettings : Database.Settings, new()
{
    static TDatabase _instance;
    static List<TAspect> entriesCache;
    static Dictionary<int, List<TAspect>> _entriesByCategory;

    static LegacyDatabase() => Pile.OnCacheChanged += ResetCaches;

    public static event Action OnRegisteredChanged
    {
        add => Pile.OnRegistrationsChanged += value;
        remove => Pile.OnRegistrationsChanged -= value;
    }

    public static TDatabase Instance
    {
        get
        {
            if (_instance == null)
                _instance = AssetStore.Create<TDatabase>();
            return _instance;
        }
    }

    public static TDatabase instance => Instance;
    public static IEnumerable<TDatabase> EnumerateDatabases => [Instance];

    public override Type GetAspectType => typeof(TAspect);
    public string ExplorerDBName => ObjectName;
    public IReadOnlyList<TAspect> Entries => entriesCache ??= new(Pile.GetAllAspects<TAspect>());

    public TAspect this[int id] => Get(id);
    public TAspect this[string name] => Get(name);

    /// <summary>The entry of that legacy id, or null. The id of a replaced entry finds the new one.</summary>
    public static TAspect Get(int id) => Pile.GetAspect<TAspect>(id);

    public static TAspect Get(string name)
    {
        foreach (var entry in Pile.GetAllByName(name))
            if (Pile.GetAspect<TAspect>(entry) is { } aspect && aspect != null)
                return aspect;
        return null;
    }

    public static int GetRedirectedIDGlobal(int id) => Get(id) is { } aspect ? aspect.ID : id;

    public static IEnumerable<TAspect> EnumerateEntries()
    {
        if (Instance.Entries.Count == 0)
            EngineLog.Error($"Unable to find any {typeof(TAspect).Name}. Most of times this is not supposed to happen. No databases loaded yet?");
        return Instance.Entries;
    }

    /// <summary>Do not modify the result.</summary>
    public static List<TAspect> GetWithCategory(int categoryHash)
    {
        if (_entriesByCategory == null)
        {
            var found = new Dictionary<int, List<TAspect>>(64);
            foreach (var entry in EnumerateEntries())
                found.GetOrNew(entry.Category).Add(entry);
            _entriesByCategory = found;
        }
        return _entriesByCategory.GetOrNew(categoryHash);
    }

    public static IEnumerable<TAspect> GetWithCategory(IEnumerable<int> categoryHashes)
    {
        foreach (var hash in categoryHashes)
            foreach (var entry in GetWithCategory(hash))
                yield return entry;
    }

    /// <summary>Null when no pile has such a category.</summary>
    public string GetCategoryName(int categoryHash)
    {
        foreach (var pile in Pile.Piles)
            if (pile.GetSettings<PileCategorySettings>()?.GetCategoryName(categoryHash) is { } name)
                return name;
        return null;
    }

    public TAspect First() => Entries.Count == 0 ? null : Entries[0];

    /// <summary>The entry of that name, or a new one that belongs to none.</summary>
    public T GetOrCreateEntry<T>(string name) where T : TAspect, new() => Get(name) as T ?? new T();

    public IEnumerator<TAspect> GetEnumerator() => Entries.GetEnumerator();

    IEnumerator IEnumerable.GetEnumerator() => GetEnumerator();

    static void ResetCaches() => (entriesCache, _entriesByCategory) = (null, null);
}
