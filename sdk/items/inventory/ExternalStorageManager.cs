namespace Vantor.SDK;

/// <summary>Keeps the totals of all external storages, and offers them every item that the inventory is about to add.</summary>
public class ExternalStorageManager : IExternalStorage
{
    /// <summary>Stores the item somewhere and returns that storage, or returns null.</summary>
    public delegate IExternalStorage AddHook(Item item, ProcessMethod method, SceneObject source);

    readonly List<IExternalStorage> _storages = [];
    readonly Dictionary<int, double> _itemsIndex = [];

    // Set while the inventory makes a change, which it reports itself.
    bool _eventIsLock;

    /// <summary>A storage has changed by itself.</summary>
    public event Action<IExternalStorage, Item> OnElementAdded, OnElementRemoved;

    /// <summary>Asked before any storage.</summary>
    public event AddHook OnAddOverride;

    /// <summary>Asked when neither an external storage nor the item's own one has room.</summary>
    public event AddHook OnCantAdd;

    public static ExternalStorageManager Instance { get; } = new();

    public void AddStorage(IExternalStorage storage)
    {
        if (storage == this || _storages.Contains(storage))
            return;
        _storages.Add(storage);
        storage.OnElementAdded += ElementAdded;
        storage.OnElementRemoved += ElementRemoved;
        foreach (var item in new List<Item>(storage))
            ElementAdded(storage, item);
    }

    public void RemoveStorage(IExternalStorage storage)
    {
        if (!_storages.Remove(storage))
            return;
        storage.OnElementAdded -= ElementAdded;
        storage.OnElementRemoved -= ElementRemoved;
        RebuildTotals();
        if (!_eventIsLock)
            foreach (var item in new List<Item>(storage))
                OnElementRemoved?.Invoke(storage, item);
    }

    public double GetCountItemInStorages(ItemData.Reference id) => _itemsIndex.GetValueOrDefault(id.ID);

    public bool CanAdd(ItemData.Reference id, double count, SceneObject source = null) => CanAdd(new Item(id, count), source);

    /// <summary>The storages are always asked for the whole amount, whatever the method.</summary>
    public bool CanAdd(Item item, SceneObject source = null, ProcessMethod method = ProcessMethod.Reject) =>
        _storages.Exists(storage => storage.CanAdd(item, source));

    public bool CanRemove(Item item) => _storages.Exists(storage => storage.CanRemove(item));

    public bool Add(ItemData.Reference id, double count, bool needLockEvent = false, ProcessMethod method = ProcessMethod.Reject) =>
        Add(id, count, null, needLockEvent, method);

    public bool Add(ItemData.Reference id, double count, SceneObject source, bool needLockEvent = false,
        ProcessMethod method = ProcessMethod.Reject) =>
        needLockEvent ? AddAndLockEvent(new Item(id, count), source, method) : Add(new Item(id, count), source, method);

    /// <summary>Returns true if a storage or a hook has taken the item. Otherwise it is left to the inventory.</summary>
    public bool Add(Item item, SceneObject source = null, ProcessMethod method = ProcessMethod.Reject)
    {
        if (OnAddOverride?.Invoke(item, method, source) != null)
            return true;
        for (var i = 0; i < _storages.Count; i++)
            if (_storages[i].CanAdd(item, source, method))
                using (new EventLock(this))
                    return _storages[i].Add(item, source, method);
        // Room in another storage than the item's own is of no use to it.
        if (OnCantAdd == null || PlayerItems.Current.GetStorage(item.id).CanAdd(item.id, item.Count, method))
            return false;
        return OnCantAdd(item, method, source) != null;
    }

    public bool AddAndLockEvent(Item item, SceneObject source = null, ProcessMethod method = ProcessMethod.Reject)
    {
        using (new EventLock(this))
            return Add(item, source, method);
    }

    public bool Remove(ItemData.Reference id, double count, bool needLockEvent = false) => Remove(new Item(id, count));

    /// <summary>Takes the amount from the first storage that has all of it, or else from several. Takes nothing if they have too little.</summary>
    public bool Remove(Item item)
    {
        using (new EventLock(this))
            return PlanRemoval(item) is { } shares && shares.TrueForAll(static share => share.Storage.Remove(share.Amount));
    }

    public bool RemoveAndLockEvent(Item item) => Remove(item);

    public void Clear()
    {
        foreach (var storage in _storages.ToArray())
            storage.Clear();
    }

    /// <summary>Enumerates the items that count as owned.</summary>
    public IEnumerator<Item> GetEnumerator()
    {
        foreach (var storage in _storages)
            foreach (var item in storage)
                if (item is not null && storage.CanRemove(item))
                    yield return item;
    }

    IEnumerator IEnumerable.GetEnumerator() => GetEnumerator();

    /// <summary>Until the result is disposed, changes of the storages update the totals but are not reported as gains or losses.</summary>
    public EventLock LockEvents(bool isLocked = true) => new(this, isLocked);

    /// <summary>How much of the item lies in storages that do not give it out, such as piles.</summary>
    internal double GetUnownedCount(int id)
    {
        var total = 0d;
        foreach (var storage in _storages)
            foreach (var item in storage)
                if (item?.id == id && !storage.CanRemove(item))
                    total += item.Count;
        return total;
    }

    /// <summary>Whether the storages together can give the amount.</summary>
    internal bool CanSupply(Item item) => PlanRemoval(item) != null;

    List<(IExternalStorage Storage, Item Amount)> PlanRemoval(Item item)
    {
        if (_storages.Find(storage => storage.CanRemove(item)) is { } single)
            return [(single, item)];
        var shares = new List<(IExternalStorage, Item)>();
        var rest = item.Count;
        foreach (var storage in _storages)
        {
            var share = new Item(item.id, Math.Min(rest, new ItemList(storage).Find(item.id)?.Count ?? 0));
            if (share.Count <= 0 || !storage.CanRemove(share))
                continue;
            shares.Add((storage, share));
            rest -= share.Count;
        }
        return rest > 0 ? null : shares;
    }

    void ElementAdded(IExternalStorage storage, Item item)
    {
        Recount(item.id);
        if (!_eventIsLock)
            OnElementAdded?.Invoke(storage, item);
    }

    void ElementRemoved(IExternalStorage storage, Item item)
    {
        Recount(item.id);
        if (!_eventIsLock)
            OnElementRemoved?.Invoke(storage, item);
    }

    // The total is taken from the contents, because an event does not tell whether its item counted as owned.
    void Recount(int id)
    {
        var total = 0d;
        foreach (var storage in _storages)
            foreach (var item in storage)
                if (item?.id == id && storage.CanRemove(item))
                    total += item.Count;
        _itemsIndex[id] = total;
    }

    void RebuildTotals()
    {
        _itemsIndex.Clear();
        foreach (var item in this)
            _itemsIndex[item.id] = _itemsIndex.GetValueOrDefault(item.id) + item.Count;
    }

    public readonly ref struct EventLock
    {
        readonly ExternalStorageManager manager;
        readonly bool wasLocked;

        internal EventLock(ExternalStorageManager manager, bool isLocked = true)
        {
            (this.manager, wasLocked) = (manager, manager._eventIsLock);
            manager._eventIsLock |= isLocked;
        }

        public void Dispose() => manager._eventIsLock = wasLocked;
    }
}
