using System.Runtime.CompilerServices;

namespace Vantor.SDK;

// What all databases of one class share: the registry, the chosen instance and the lookups.
public abstract partial class Database<TDatabase, TEntry, TSettings>
{
    protected static readonly List<TDatabase> Registered = [];
    static readonly HashSet<int> RegisteredKeys = [];

    static TDatabase _instance;
    static Dictionary<int, List<TEntry>> entriesByCategory;
    static Dictionary<string, DatabaseEntry> _entriesByNameShared;
    static Dictionary<int, DatabaseEntry> _entriesByIDShared;

    /// <summary>Raised with the database that the game has selected, or with null when there is none.</summary>
    public static event Action<TDatabase> OnInstanceAutoSelected;

    /// <summary>A package has added its entries or taken them away.</summary>
    public static event Action OnRegisteredChanged;

    /// <summary>The game's own database of this class, or null.</summary>
    public static TDatabase Instance
    {
        get
        {
            if (_instance != null)
                return _instance;
            _instance = DataManager.Get<TDatabase>();
            if (_instance == null)
                _instance = Registered.First();
            OnInstanceAutoSelected?.Invoke(_instance);
            return _instance;
        }
        protected set => _instance = value;
    }

    public static TDatabase instance => Instance;

    /// <summary>The entry of that id, or null. A replaced id finds the new entry.</summary>
    public static TEntry Get(int id) =>
        // All entries are created as TEntry, and checking the type would take longer than the lookup.
        GetSharedEntriesIdCacheGlobal().TryGetValue(id, out var entry) ? Unsafe.As<TEntry>(entry) : null;

    public static TEntry Get(string name) => name == null ? null : (TEntry)GetSharedEntriesNameCacheGlobal().GetValueOrDefault(name);

    public static IEnumerable<TDatabase> EnumerateDatabases() => Loaded();

    public static IEnumerable<TEntry> EnumerateEntries()
    {
        foreach (var database in Loaded())
            foreach (var entry in database.Entries)
                yield return (TEntry)entry;
    }

    /// <summary>Returns the entries of that category. Do not modify the result.</summary>
    public static IEnumerable<TEntry> GetWithCategory(int categoryHash) => EntriesOf(categoryHash);

    public static IEnumerable<TEntry> GetWithCategory(IEnumerable<int> categoryHashes)
    {
        foreach (var hash in categoryHashes)
            foreach (var entry in EntriesOf(hash))
                yield return entry;
    }

    public override void Register()
    {
        var self = (TDatabase)this;
        if (Registered.Contains(self))
            return;
        if (!RegisteredKeys.Add(ExternalPackageHash))
        {
            EngineLog.Warning("Trying to register duplicate of " + ExternalPackageKey, this);
            return;
        }
        ResetCaches();
        Registered.Add(self);
        AllRegistered.Add(this);
        OnRegistered();
        OnRegisteredChanged?.Invoke();
    }

    public override void Unregister()
    {
        if (!Registered.Remove((TDatabase)this))
            return;
        AllRegistered.Remove(this);
        RegisteredKeys.Remove(ExternalPackageHash);
        ResetCaches();
        OnUnregistered();
        OnRegisteredChanged?.Invoke();
    }

    protected static Dictionary<int, DatabaseEntry> GetSharedEntriesIdCacheGlobal() => _entriesByIDShared ?? BuildIdCache();
    protected static Dictionary<string, DatabaseEntry> GetSharedEntriesNameCacheGlobal() => _entriesByNameShared ?? BuildNameCache();

    protected static void ResetGlobalCacheStatic()
    {
        _entriesByIDShared = null;
        _entriesByNameShared = null;
    }

    /// <summary>Returns the registered databases. The first call loads and registers the game's own one.</summary>
    static List<TDatabase> Loaded()
    {
        DataManager.Get<TDatabase>();
        return Registered;
    }

    static int CountEntries()
    {
        var count = 0;
        foreach (var database in Loaded())
            count += database.Count;
        return count;
    }

    static Dictionary<int, DatabaseEntry> BuildIdCache()
    {
        var cache = new Dictionary<int, DatabaseEntry>(CountEntries());
        foreach (var database in Registered)
            foreach (var entry in database.Entries)
                cache.TryAdd(entry.ID, entry);
        foreach (var (from, to) in Redirections)
            if (cache.TryGetValue(to, out var entry))
                cache[from] = entry;
        return _entriesByIDShared = cache;
    }

    static Dictionary<string, DatabaseEntry> BuildNameCache()
    {
        var cache = new Dictionary<string, DatabaseEntry>(CountEntries());
        foreach (var database in Registered)
            foreach (var entry in database.Entries)
                cache.TryAdd(entry.ObjectName, entry);
        return _entriesByNameShared = cache;
    }

    static List<TEntry> EntriesOf(int categoryHash)
    {
        if (entriesByCategory == null)
        {
            var found = new Dictionary<int, List<TEntry>>(64);
            foreach (var entry in EnumerateEntries())
                found.GetOrNew(entry.Category).Add(entry);
            entriesByCategory = found;
        }
        return entriesByCategory.GetOrNew(categoryHash);
    }
}
