namespace Vantor.SDK;

/// <summary>
/// A table of designer data: entries with ids that never change, filed in categories. Read-only while the game runs. Concrete tables
/// derive from <see cref="Database{TDatabase,TEntry,TSettings}"/>.
/// </summary>
[AssetHome("databases")]
public abstract partial class Database : DataAsset, IEnumerable<DatabaseEntry>, DataAssetAttribute.IValidator, IRegistrable
{
    /// <summary>The bits of an id that identify the content package. The other bits are the local id.</summary>
    public const int ExternalPackageMask = 0x7FFFF000;

    /// <summary>The highest local id.</summary>
    public const int LastLocalID = 0xFFF;

    /// <summary>The registered databases of all classes, in the order of registration.</summary>
    protected static readonly List<Database> AllRegistered = [];

    [Stored, Description("the path by which tools list it; the part after the last / is its short name")]
    string explorerName = "Database";

    [Stored("lastId"), Description("the highest id ever given, so that those of removed entries never come back; ./play writes it")]
    int _maxID = -1;

    [Stored, Description("gives the entries their ids by their order; only for entries that no saved game names")]
    internal bool numbered;

    [Stored, Description("names the package of a database that comes later than the game; empty for the game's own")]
    string externalPackageKey = "";

    [Stored, Description("counts as part of a package even without a key")]
    bool forceExternal;

    [Stored, Description("the package bits of all ids here; made from the key when left out")]
    int externalPackageHash;

    readonly List<DatabaseEntry> entries = [];

    /// <summary>The short or full name has changed.</summary>
    public static event Action<Database> OnExplorerInfoChanged;

    public string ExplorerName
    {
        get => explorerName;
        set
        {
            explorerName = value;
            OnExplorerInfoChanged?.Invoke(this);
        }
    }

    /// <summary>Distinguishes databases of one class. It defaults to the name of the class.</summary>
    public string ExplorerDBName
    {
        get => explorerName[(explorerName.LastIndexOf('/') + 1)..];
        set => ExplorerName = GetExplorerName(ExplorerPath, string.IsNullOrWhiteSpace(value) ? GetType().Name : value);
    }

    public string ExplorerPath
    {
        get => explorerName[..Math.Max(explorerName.LastIndexOf('/'), 0)];
        set => ExplorerName = GetExplorerName(value, ExplorerDBName);
    }

    /// <summary>The highest local id.</summary>
    public int MaxID
    {
        get => _maxID < 0 ? _maxID = FindMaxID() : _maxID;
        protected set => _maxID = value;
    }

    public bool IsExternalPackage => forceExternal || !string.IsNullOrEmpty(externalPackageKey);
    public int ExternalPackageHash => externalPackageHash;
    public string ExternalPackageKey => externalPackageKey;

    /// <summary>The registry finds the game's own databases only; others register when their package is loaded.</summary>
    public bool IsIncluded => !IsExternalPackage;

    public int Count => entries.Count;
    public IReadOnlyList<DatabaseEntry> Entries => entries;
    public DatabaseEntry First => entries.First();

    /// <summary>The entry of that id in any registered database of this class, or null. A replaced id finds the new entry.</summary>
    public DatabaseEntry this[int id] => GetSharedEntriesIdCache().TryGetValue(id, out var entry) ? entry : null;

    /// <summary>The entry of that name in any registered database of this class, or null.</summary>
    public DatabaseEntry this[string name] => name == null ? null : GetSharedEntriesNameCache().GetValueOrDefault(name);

    public override string ToString() => explorerName;

    public int ApplyPackageID(int id) => externalPackageHash | GetLocalID(id);

    public int GetLocalID(int id) => id & ~ExternalPackageMask;

    /// <summary>The database of that class that the game uses, or null.</summary>
    public static Database FindInstance(Type databaseType) =>
        DataManager.Get(databaseType) is Database own && own != null ? own
            : AllRegistered.Find(database => database != null && databaseType.IsInstanceOfType(database));

    public IEnumerator<DatabaseEntry> GetEnumerator() => entries.GetEnumerator();

    IEnumerator IEnumerable.GetEnumerator() => GetEnumerator();

    /// <summary>The registered databases of this class.</summary>
    public abstract IEnumerable<Database> EnumerateDatabasesOfType();

    public abstract void Register();
    public abstract void Unregister();

    public abstract Type GetElementType();
    public abstract Type GetSettingsType();

    /// <summary>Returns the id that replaces the given one, or the same id if it was not replaced.</summary>
    public abstract int GetRedirectedID(int id);

    /// <summary>Redirects old ids to new ones until the key is removed. Each key adds its pairs only once.</summary>
    public abstract void RedirectReferences(object key, IEnumerable<(int From, int To)> pairs);

    public abstract void RedirectReferencesRemove(object key);

    internal abstract IEnumerable<(int From, int To)> RedirectGetActive();

    public virtual void ResetCaches() => ResetGlobalCache();

    protected abstract void ResetGlobalCache();
    protected abstract Dictionary<int, DatabaseEntry> GetSharedEntriesIdCache();
    protected abstract Dictionary<string, DatabaseEntry> GetSharedEntriesNameCache();

    protected override void WhenEnabled()
    {
        // An entry that fails to initialise is removed, and the others are kept.
        for (var i = 0; i < entries.Count; i++)
            try
            {
                entries[i].Init();
            }
            catch (Exception e)
            {
                EngineLog.Error($"{entries[i].ObjectName} of {ObjectName} is left out: {e}", entries[i]);
                entries.RemoveAt(i--);
            }
        Register();
    }

    protected override void WhenDisabled() => Unregister();

    protected override void WhenDestroyed()
    {
        Unregister();
        foreach (var entry in entries)
            DestroyNow(entry);
    }

    protected int FindMaxID()
    {
        var highest = 0;
        foreach (var entry in entries)
            highest = Math.Max(highest, GetLocalID(entry.ID));
        return highest;
    }

    static string GetExplorerName(string path, string name) => string.IsNullOrWhiteSpace(path) ? name : $"{path}/{name}";
}
