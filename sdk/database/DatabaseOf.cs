namespace Vantor.SDK;

/// <summary>
/// Base of the concrete databases: <c>class CropDatabase : Database&lt;CropDatabase, Crop, CropDatabase.CategorySettings&gt;</c>.
/// Several of one class may be registered, one for each content package; the static members and all lookups span them.
/// </summary>
public abstract partial class Database<TDatabase, TEntry, TSettings> : Database
    where TDatabase : Database<TDatabase, TEntry, TSettings>
    where TEntry : DatabaseEntry
    where TSettings : Database.Settings, new()
{
    [Stored("entries"), Description("the entries by name")]
    List<TEntry> writtenEntries = [];

    [Stored, Description("what the entries of a category have in common, by its name; Crops/Fruit lies below Crops")]
    Dictionary<string, TSettings> categories = [];

    [Stored, Description("what holds for entries without a category")]
    protected TSettings defaultSettings = new() { Name = "Default" };

    public new TSettings DefaultSettings => defaultSettings;
    public new TEntry First => (TEntry)base.First;

    public new TEntry this[int id] => Get(id);
    public new TEntry this[string name] => Get(name);

    private protected override IReadOnlyList<DatabaseEntry> WrittenEntries => writtenEntries;
    private protected override IDictionary WrittenCategories => categories;

    public new IEnumerator<TEntry> GetEnumerator()
    {
        foreach (var entry in Entries)
            yield return (TEntry)entry;
    }

    /// <summary>Returns the entries of that category in all registered databases, which may be none. Do not modify the result.</summary>
    public List<TEntry> GetByCategory(int categoryHash) => EntriesOf(categoryHash);

    public List<TEntry> GetByCategory(List<int> categoryHashes) => new(GetWithCategory(categoryHashes));

    public new TSettings GetSettings(Folder folder) => (TSettings)base.GetSettings(folder);
    public new TSettings GetSettings(string name) => (TSettings)base.GetSettings(name);
    public new TSettings GetSettings(DatabaseEntry entry) => (TSettings)base.GetSettings(entry);
    public override Settings GetDefaultSettings() => defaultSettings;

    public override Type GetElementType() => typeof(TEntry);
    public override Type GetSettingsType() => typeof(TSettings);
    public override IEnumerable<Database> EnumerateDatabasesOfType() => EnumerateDatabases();

    public override void ResetCaches()
    {
        base.ResetCaches();
        entriesByCategory = null;
    }

    protected override void ResetGlobalCache() => ResetGlobalCacheStatic();
    protected override Dictionary<int, DatabaseEntry> GetSharedEntriesIdCache() => GetSharedEntriesIdCacheGlobal();
    protected override Dictionary<string, DatabaseEntry> GetSharedEntriesNameCache() => GetSharedEntriesNameCacheGlobal();

    /// <summary>This database has been registered.</summary>
    protected virtual void OnRegistered() { }

    protected virtual void OnUnregistered() { }
}

/// <summary>A database whose categories have no settings.</summary>
public abstract class Database<TDatabase, TEntry> : Database<TDatabase, TEntry, Database.Settings>
    where TDatabase : Database<TDatabase, TEntry, Database.Settings>
    where TEntry : DatabaseEntry;

/// <summary>A database without a class of its own. All such databases with the same entry class share one registry.</summary>
public class Database<TEntry> : Database<Database<TEntry>, TEntry, Database.Settings> where TEntry : DatabaseEntry;
