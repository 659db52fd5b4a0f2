namespace Vantor.SDK;

// The store that all registered piles form.
public partial class Pile
{
    static readonly List<Pile> _piles = [];
    static bool areOwnLoaded;

    // Rebuilt at the next lookup after a change.
    static Dictionary<string, PileEntry> Key2Entry;
    static Dictionary<int, List<PileEntry>> id2entries;

    /// <summary>Raised when data computed from the entries is no longer valid.</summary>
    public static event Action OnCacheChanged;

    public static event Action OnRegistrationsChanged;

    public static IReadOnlyList<Pile> Piles => Loaded();

    public static bool IsRegistered(Pile pile) => _piles.Contains(pile);

    /// <summary>Of two piles with one name only the first is found.</summary>
    public static void Register(Pile pile)
    {
        if (_piles.Contains(pile))
            return;
        if (!_piles.Exists(known => known.Name == pile.Name))
            _piles.Add(pile);
        foreach (var entry in pile.entries)
            foreach (var data in entry)
                if (data.Entry == null)
                    Init(data, entry);
        MarkKeysDirty();
        OnRegistrationsChanged?.Invoke();
    }

    public static void UnRegister(Pile pile)
    {
        if (!_piles.Remove(pile))
            return;
        MarkKeysDirty();
        OnRegistrationsChanged?.Invoke();
    }

    public static void MarkKeysDirty()
    {
        Key2Entry = null;
        id2entries = null;
        aspects.Clear();
        allContents.Clear();
        OnCacheChanged?.Invoke();
    }

    public static IEnumerable<PileEntry> EnumerateEntries()
    {
        foreach (var pile in Loaded())
            foreach (var entry in pile.entries)
                yield return entry;
    }

    /// <summary>The entry of that key, or null. The key of a replaced entry finds the new one unless that is ignored.</summary>
    public static PileEntry Get(string fullKey, bool ignoreRedirect = false)
    {
        if (fullKey == null)
            return null;
        if (Key2Entry == null)
            BuildKeyCache();
        return ignoreRedirect && OriginalEntries.TryGetValue(fullKey, out var original) ? original : Key2Entry.GetValueOrDefault(fullKey);
    }

    /// <summary>Applies each redirection once, in their order: a chain is followed only when its later step was added first.</summary>
    static void BuildKeyCache()
    {
        var entries = new Dictionary<string, PileEntry>();
        foreach (var entry in EnumerateEntries())
            entries.TryAdd(entry.Key, entry);
        OriginalEntries.Clear();
        foreach (var (from, to) in Redirections)
        {
            if (!entries.TryGetValue(to, out var target))
                continue;
            if (entries.TryGetValue(from, out var original))
                OriginalEntries[from] = original;
            entries[from] = target;
        }
        Key2Entry = entries;
    }

    /// <summary>The entry of that name in each pile.</summary>
    public static IEnumerable<PileEntry> GetAllByName(string entryName)
    {
        foreach (var pile in Loaded())
            if (pile.GetByName(entryName) is { } entry)
                yield return entry;
    }

    /// <summary>The entries that a legacy id stands for: the new ones where they were replaced, unless that is ignored.</summary>
    static IEnumerable<PileEntry> GetById(int id, bool ignoreRedirect)
    {
        if (id2entries == null)
        {
            var entries = new Dictionary<int, List<PileEntry>>();
            foreach (var entry in EnumerateEntries())
                if (entry.TryGetData<LegacyIDData>(out var legacy))
                    entries.GetOrNew(legacy.ID).Add(entry);
            id2entries = entries;
        }
        foreach (var entry in id2entries.GetValueOrDefault(id) ?? [])
            yield return ignoreRedirect ? entry : Get(entry.Key);
    }

    static void Init(PileData data, PileEntry entry)
    {
        data.Entry = entry;
        try
        {
            data.Init(entry);
        }
        catch (Exception e)
        {
            EngineLog.Error($"{data} of {entry.FullPath} cannot be prepared: {e}", entry.Owner);
        }
    }

    static List<Pile> Loaded()
    {
        if (!areOwnLoaded)
        {
            areOwnLoaded = true;
            AssetStore.LoadAll<Pile>("databases");
        }
        return _piles;
    }
}
