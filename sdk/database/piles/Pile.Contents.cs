namespace Vantor.SDK;

// Blocks and views of entries, whatever pile they lie in.
public partial class Pile
{
    // Null is cached for an entry that does not fit a view.
    static readonly Dictionary<(Type, PileEntry), PileAspect> aspects = [];
    static readonly Dictionary<Type, List<IPileEntryContent>> allContents = [];

    public static PileData GetData(Type dataType, string key, bool ignoreRedirect = false) => Get(key, ignoreRedirect)?.Get(dataType);

    public static PileData GetData(Type dataType, int id, bool ignoreRedirect = false)
    {
        foreach (var entry in GetById(id, ignoreRedirect))
            if (entry.TryGetData(dataType, out var data))
                return data;
        return null;
    }

    public static T GetData<T>(string key, bool ignoreRedirect = false) where T : PileData => (T)GetData(typeof(T), key, ignoreRedirect);
    public static T GetData<T>(int id, bool ignoreRedirect = false) where T : PileData => (T)GetData(typeof(T), id, ignoreRedirect);

    /// <summary>Returns each block once, even if several entries share it. Blocks of replaced entries are left out.</summary>
    public static IEnumerable<PileData> GetAllData(Type dataType) =>
        GetAll(dataType, entry => entry.Get(dataType)).SelectLinq(static data => (PileData)data);

    public static IEnumerable<T> GetAllData<T>() where T : PileData => GetAllData(typeof(T)).SelectLinq(static data => (T)data);

    /// <summary>Returns the view of this entry without following redirections, or null if the entry does not fit.</summary>
    public static PileAspect GetAspect(Type aspectType, PileEntry entry, bool ignoreRedirect = false)
    {
        if (entry == null)
            return null;
        if (!aspects.TryGetValue((aspectType, entry), out var aspect))
        {
            aspect = (PileAspect)Activator.CreateInstance(aspectType);
            if (!aspect.TryInitialize(entry))
                aspect = null;
            aspects[(aspectType, entry)] = aspect;
        }
        return aspect;
    }

    public static PileAspect GetAspect(Type aspectType, string key) => GetAspect(aspectType, Get(key));

    public static PileAspect GetAspect(Type aspectType, int id, bool ignoreRedirect = false)
    {
        foreach (var entry in GetById(id, ignoreRedirect))
            if (GetAspect(aspectType, entry) is { } aspect)
                return aspect;
        return null;
    }

    /// <summary>The view of the entry, or of the one that took its place unless that is ignored.</summary>
    public static T GetAspect<T>(PileEntry entry, bool ignoreRedirect = false) where T : PileAspect, new() =>
        (T)GetAspect(typeof(T), !ignoreRedirect && IsRedirected(entry?.Key) ? Get(Redirections[entry.Key]) ?? entry : entry);

    public static T GetAspect<T>(string key, bool ignoreRedirect = false) where T : PileAspect, new() => GetAspect<T>(Get(key), ignoreRedirect);
    public static T GetAspect<T>(int id, bool ignoreRedirect = false) where T : PileAspect, new() => (T)GetAspect(typeof(T), id, ignoreRedirect);

    public static IEnumerable<T> GetAllAspects<T>() where T : PileAspect, new() =>
        GetAll(typeof(T), static entry => GetAspect(typeof(T), entry)).SelectLinq(static aspect => (T)aspect);

    static List<IPileEntryContent> GetAll(Type type, Func<PileEntry, IPileEntryContent> find)
    {
        if (allContents.TryGetValue(type, out var all))
            return all;
        var found = new HashSet<IPileEntryContent>(ReferenceEqualityComparer.Instance);
        all = [];
        foreach (var entry in EnumerateEntries())
            if (!IsRedirected(entry.Key) && find(entry) is { } content && found.Add(content))
                all.Add(content);
        return allContents[type] = all;
    }
}
