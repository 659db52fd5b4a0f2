namespace Vantor.SDK;

/// <summary>A named entry of a <see cref="Pile"/>: a list of blocks, at most one of each class in use.</summary>
public sealed class PileEntry : IEnumerable<PileData>
{
    readonly List<PileData> dataList = [];

    // Failed lookups are cached too.
    readonly Dictionary<Type, PileData> dataCache = [];

    internal PileEntry(Pile owner, string path, string key)
    {
        Owner = owner;
        PathWithName = path;
        var slash = path.LastIndexOf('/');
        (Path, Name) = (path[..Math.Max(slash, 0)], path[(slash + 1)..]);
        LocalKey = key;
    }

    public string Name { get; }

    /// <summary>The names above it with slashes between; empty at the top.</summary>
    public string Path { get; }

    public string PathWithName { get; }
    public string FullPath => $"{(Owner == null ? "???" : Owner.Name)}/{PathWithName}";
    public Pile Owner { get; }

    /// <summary>The key is unique in its pile and stays the same when the entry is renamed.</summary>
    public string LocalKey { get; }

    /// <summary>Unique among all piles; null when the pile is gone.</summary>
    public string Key => Owner == null ? null : fullKeyCached ??= Owner.Key + LocalKey;
    string fullKeyCached;

    public override string ToString() => Name;

    public IEnumerator<PileData> GetEnumerator() => dataList.GetEnumerator();

    IEnumerator IEnumerable.GetEnumerator() => GetEnumerator();

    /// <summary>The first block of that class, or null.</summary>
    public PileData Get(Type dataType)
    {
        if (!dataCache.TryGetValue(dataType, out var data))
            dataCache[dataType] = data = dataList.Find(dataType.IsInstanceOfType);
        return data;
    }

    /// <summary>Forgets which blocks were looked up.</summary>
    public void ResetDataCache() => dataCache.Clear();

    public T Get<T>() where T : PileData => (T)Get(typeof(T));

    public bool TryGetData(Type dataType, out PileData data) => (data = Get(dataType)) != null;
    public bool TryGetData<T>(out T data) where T : PileData => (data = Get<T>()) != null;
    public bool Contains(Type type) => Get(type) != null;
    public bool Contains<T>() where T : PileData => Contains(typeof(T));

    /// <summary>The picture of the first block that has one.</summary>
    public Sprite GetIcon()
    {
        foreach (var data in dataList)
            if (data is IPileDataIcon { Icon: var icon } && icon != null)
                return icon;
        return null;
    }

    public PileAspect GetAspect(Type type) => Pile.GetAspect(type, this);
    public T GetAspect<T>() where T : PileAspect, new() => Pile.GetAspect<T>(this);
    public bool TryGetAspect(Type type, out PileAspect aspect) => (aspect = GetAspect(type)) != null;
    public bool TryGetAspect<T>(out T aspect) where T : PileAspect, new() => (aspect = GetAspect<T>()) != null;

    public IEnumerable<PileEntry> FindChildren(bool includeSelf = false) => Owner.FindChildren(this, includeSelf);
    public IEnumerable<PileEntry> FindParents(bool includeSelf = false) => Owner.FindParents(this, includeSelf);

    internal bool Has(PileData data) => dataList.Contains(data);

    internal void Add(List<PileData> blocks)
    {
        foreach (var data in blocks ?? [])
            if (data != null)
                dataList.Add(data);
    }

    /// <summary>Shares blocks of a folder above, except where this entry has its own.</summary>
    internal void Inherit(List<PileData> blocks)
    {
        foreach (var data in blocks ?? [])
            if (data != null && !dataList.Exists(own => own.GetType() == data.GetType()))
                dataList.Add(data);
    }
}
