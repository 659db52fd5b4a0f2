namespace Vantor.SDK;

/// <summary>
/// A list of named entries that consist of typed blocks. All registered piles form one store, in which entries are found by key, name or legacy id.
/// The game's own piles register when the store is first used.
/// </summary>
[AssetHome("databases")]
public partial class Pile : DataAsset, IRegistrable, IStored, IEnumerable<PileEntry>
{
    [Stored("entries"), Description("the blocks of each entry by its path; summer/beach lies below summer")]
    Dictionary<string, List<PileData>> written = [];

    [Stored, Description("blocks by path, for the entry there and all below it that have none of the same class")]
    Dictionary<string, List<PileData>> inherited = [];

    [Stored, Description("former names by current name, so that references by key still find a renamed entry")]
    Dictionary<string, string> renamed = [];

    [Stored, Description("what all entries have in common")]
    List<PileSettings> settings = [];

    [Stored, Description("stands for the pile in the keys of its entries; made from its name when left out")]
    string key = "";

    readonly List<PileEntry> entries = [];
    Dictionary<string, PileEntry> name2Entry;

    public string Name => ObjectName;
    public string ExternalPackageKey => ObjectName;
    public bool IsExternalPackage => true;
    public string Key => key;

    /// <summary>Each entry is followed by those below it.</summary>
    public IReadOnlyList<PileEntry> Entries => entries;

    public IEnumerator<PileEntry> GetEnumerator() => entries.GetEnumerator();

    IEnumerator IEnumerable.GetEnumerator() => GetEnumerator();

    public PileEntry GetByName(string entryName)
    {
        if (name2Entry == null)
        {
            name2Entry = [];
            foreach (var entry in entries)
                name2Entry.TryAdd(entry.Name, entry);
        }
        return entryName == null ? null : name2Entry.GetValueOrDefault(entryName);
    }

    /// <summary>Returns the settings of that class. If there are none, creates them when forced and otherwise returns null.</summary>
    public PileSettings GetSettings(Type settingsType, bool forced = false)
    {
        var found = settings.Find(settingsType.IsInstanceOfType);
        if (found == null && forced)
        {
            found = (PileSettings)Activator.CreateInstance(settingsType);
            settings.Add(found);
            found.OnCreated(this);
        }
        return found;
    }

    public TSettings GetSettings<TSettings>(bool forced = false) where TSettings : PileSettings =>
        (TSettings)GetSettings(typeof(TSettings), forced);

    void IRegistrable.Register() => Register(this);
    void IRegistrable.Unregister() => UnRegister(this);

    protected override void WhenEnabled() => Register(this);

    protected override void WhenDisabled() => UnRegister(this);

    void IStored.AfterLoaded()
    {
        if (string.IsNullOrEmpty(key))
            key = PileUtilities.GetKey(ObjectName);
        // Parents are created first, so that each entry finds its parent.
        for (var depth = 0; entries.Count < written.Count; depth++)
            foreach (var (path, blocks) in written)
                if (path.AsSpan().Count('/') == depth)
                    Insert(path, blocks);
    }

    void Insert(string path, List<PileData> blocks)
    {
        var name = path[(path.LastIndexOf('/') + 1)..];
        var entry = new PileEntry(this, path, PileUtilities.GetKey(renamed.GetOrDefault(name, name)));
        entry.Add(blocks);
        for (var above = path; above.Length > 0; above = Parent(above))
            entry.Inherit(inherited.GetOrDefault(above));
        // It is inserted after all entries of the same folder.
        var last = entries.FindLastIndex(known => known.PathWithName == entry.Path || known.PathWithName.StartsWith(entry.Path + "/", StringComparison.Ordinal));
        entries.Insert(last < 0 ? entries.Count : last + 1, entry);
    }

    static string Parent(string path) => path[..Math.Max(path.LastIndexOf('/'), 0)];
}
