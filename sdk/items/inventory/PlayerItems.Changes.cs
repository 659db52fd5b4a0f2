namespace Vantor.SDK;

// Adding and removing items, and the events that report it.
public partial class PlayerItems
{
    public delegate void PlayerItemsHandler(int _id, double _count);

    public delegate void PlayerItemsHandlerGlobal(Player _player, int _id, double _count);

    public delegate void PlayerItemsHandlerOverrideVisual(ref int _id, ref double _count, ref SceneObject _object, ref DisplayType _type);

    public delegate void PlayerItemsHandlerVisual(int _id, double _count, SceneObject _object, DisplayType _type, bool _isFirstItem);

    public delegate void PlayerItemsHandlerVisualGlobal(Player _player, int _id, double _count, SceneObject _object, DisplayType _type,
        bool _isFirstItem);

    /// <summary>The first event of every change, with the id, the count (negative for a loss) and the source. A load raises none.</summary>
    public static event Action<int, double, SceneObject> OnGlobalItemsUpdate;

    public static event PlayerItemsHandlerGlobal ItemsUpdatedEventGlobal;
    public static event PlayerItemsHandlerVisualGlobal ItemUpdatedEventEndGlobal;

    /// <summary>The last event of adding and removing. It is raised during a load, too.</summary>
    public static event Action<int, double> OnAddOrRemoveItems;

    /// <summary>A storage has cut off that many of an item because they did not fit.</summary>
    public static event Action<int, double, SceneObject> OnTruncateExcess;

    /// <summary>The player has received an item for the first time.</summary>
    public static event Action<int> OnFirstTimeShown;

    public event PlayerItemsHandler ItemsUpdatedEvent;

    // True while the events of a change are raised that only takes an earlier one back.
    static bool isUndoing;

    /// <summary>A handler may change what is shown of a change.</summary>
    public event PlayerItemsHandlerOverrideVisual ItemUpdatedEventOverride;

    /// <summary>A change is to be shown now. <see cref="EffectDelayBegin"/> holds this event back.</summary>
    public event PlayerItemsHandlerVisual ItemUpdatedEventEnd;

    public bool CanAddItem(ItemData.Reference _id, double _count, ProcessMethod _method = ProcessMethod.Reject) =>
        External.CanAdd(_id, _count) || GetStorageTight(_id, _count, _method) == null;

    /// <summary>Whether <see cref="AddItems"/> would take the items: they must fit together.</summary>
    public bool CanAddItems(IEnumerable<IItem> _itemList, ProcessMethod _method = ProcessMethod.Reject, bool _showExtentMessage = false)
    {
        if (_method == ProcessMethod.NoCheck)
            return true;
        var inside = new ItemList();
        foreach (var item in _itemList ?? [])
            if (item is { Count: > 0 } && !External.CanAdd(item.id, item.Count))
                inside.Add(new Item(item.id, Math.Round(item.Count)));
        var addedWeights = new Dictionary<Storage, double>();
        foreach (var item in inside)
        {
            var storage = GetStorage(item.id);
            if (!storage.CanAdd(item.id, item.Count, _method))
                return false;
            var weight = ItemData.WeightAdd(item.Data, ItemCountInStorage(item.id), item.Count);
            addedWeights[storage] = addedWeights.GetValueOrDefault(storage) + weight;
            if (_method == ProcessMethod.Reject && weight > 0 && !storage.HasRoomFor(addedWeights[storage]))
                return false;
        }
        return true;
    }

    /// <summary>Returns the item's storage if the amount does not fit into it, or else null.</summary>
    public Storage GetStorageTight(ItemData.Reference _id, double _count, ProcessMethod _method = ProcessMethod.Reject) =>
        GetStorage(_id) is var storage && storage.CanAdd(_id, _count, _method) ? null : storage;

    /// <summary>Returns the first storage that has no room for its share of the items, or null.</summary>
    public Storage GetStorageTight(IEnumerable<IItem> _itemsAdding, ProcessMethod _method = ProcessMethod.Reject)
    {
        if (_itemsAdding == null || _method == ProcessMethod.NoCheck)
            return null;
        var added = new double[Storages.Length];
        foreach (var item in _itemsAdding)
            if (item != null && item.Data != null && item.Data.Weight != ItemData.WeightMode.Weightless)
                added[Array.IndexOf(Storages, GetStorage(item.id))] += _method == ProcessMethod.Truncate ? 1 : Math.Truncate(item.Count);
        for (var i = 0; i < Storages.Length; i++)
            if (added[i] > 0 && !Storages[i].HasRoomFor(added[i]))
                return Storages[i];
        return null;
    }

    public bool CanRemoveItem(ItemData.Reference _id, double _count) => _count <= ItemCount(_id);

    public bool CanRemoveItem(IItem _item) => _item != null && CanRemoveItem(_item.id, _item.Count);

    /// <summary>Several amounts of the same item are summed.</summary>
    public bool CanRemoveItems(IEnumerable<IItem> _itemList) => Summed(_itemList).TrueForAll(CanRemoveItem);

    /// <summary>How many are missing.</summary>
    public double NotEnought(ItemData.Reference _id, double _count) => Math.Max(_count - ItemCount(_id), 0);

    public double NotEnought(IItem _item) => _item == null ? 0 : NotEnought(_item.id, _item.Count);

    /// <summary>Returns what is missing of each item, or null if nothing is. Several amounts of the same item are summed.</summary>
    public List<Item> NotEnought(IEnumerable<IItem> _itemList)
    {
        List<Item> missing = null;
        foreach (var item in Summed(_itemList))
            if (NotEnought(item) is var count and > 0)
                (missing ??= []).Add(new Item(item.id, count));
        return missing;
    }

    /// <summary>Offers the amount to the external storages, then to the item's own. Returns false if none takes it.</summary>
    /// <param name="_object">Where the gain is seen to come from.</param>
    public bool AddItem(ItemData.Reference _id, double _count, SceneObject _object = null, ProcessMethod _method = ProcessMethod.Reject,
        DisplayType _display = DisplayType.Normal)
    {
        var id = _id.ID;
        if (!IsValidGain(id, _count))
            return false;
        var isFirst = shownItems.Add(id);
        var mayOverflow = _method == ProcessMethod.Truncate;
        var piledBefore = mayOverflow ? External.GetUnownedCount(id) : 0;
        if (!External.Add(id, _count, _object, needLockEvent: true, _method) && !GetStorage(id).Add(id, _count, _object, _method))
            return false;
        Report(id, _count, _object, _display, isFirst, mayOverflow ? External.GetUnownedCount(id) - piledBefore : 0);
        return true;
    }

    public bool AddItem(IItem _item, SceneObject _object = null, ProcessMethod _method = ProcessMethod.Reject,
        DisplayType _display = DisplayType.Normal) => _item != null && AddItem(_item.id, _item.Count, _object, _method, _display);

    /// <summary>What a counter of gains adds for a change that an event reports. What the player only gets back is no gain, and one that is taken back is negative.</summary>
    public static double Gained(double change) => change > 0 != isUndoing ? change : 0;

    /// <summary>What a counter of spendings adds for such a change. It is negative for what the player gets back.</summary>
    public static double Spent(double change) => change < 0 != isUndoing ? -change : 0;

    /// <summary>Returns what the player had only put aside or could not use, also into a full storage.</summary>
    public void GiveBack(params IEnumerable<IItem> items) => Undo(() => AddItems(items, null, ProcessMethod.NoCheck, DisplayType.Hidden));

    /// <summary>Takes a payout back, when the player takes back what he was paid for.</summary>
    public bool TakeBack(IEnumerable<IItem> payout, DisplayType display) => Undo(() => RemoveItems(payout, null, display));

    /// <summary>Adds all of the items, or none if they do not fit. Invalid amounts are logged and skipped.</summary>
    public bool AddItems(IEnumerable<IItem> _itemList, SceneObject _object = null, ProcessMethod _method = ProcessMethod.Reject,
        DisplayType _display = DisplayType.Normal)
    {
        var items = new List<Item>();
        foreach (var item in _itemList ?? [])
            if (item != null && item.Count != 0 && IsValidGain(item.id, item.Count))
                items.Add(new Item(item.id, item.Count));
        if (!CanAddItems(items, _method))
            return false;
        foreach (var item in items)
            // An earlier item or a handler may have used up the room. The caller is told that all was added, so nothing may be dropped.
            if (!AddItem(item, _object, _method, _display) && _method == ProcessMethod.Reject)
                AddItem(item, _object, ProcessMethod.NoCheck, _display);
        return true;
    }

    /// <summary>Takes the whole amount or nothing, from the item's own storage first. A count of 0 or less takes nothing and succeeds.</summary>
    public bool RemoveItem(ItemData.Reference _id, double _count, SceneObject _object = null, DisplayType _type = DisplayType.Normal)
    {
        var id = _id.ID;
        if (_count <= 0)
            return true;
        if (!CanTake(id, _count) || !Take(id, _count))
            return false;
        Report(id, -_count, _object, _type, false);
        return true;
    }

    public bool RemoveItem(IItem _item, SceneObject _object = null, DisplayType _type = DisplayType.Normal) =>
        _item != null && RemoveItem(_item.id, _item.Count, _object, _type);

    /// <summary>Takes all of the items or none.</summary>
    public bool RemoveItems(IEnumerable<IItem> _itemList, SceneObject _object = null, DisplayType _type = DisplayType.Normal)
    {
        var items = Summed(_itemList);
        if (!items.TrueForAll(item => CanTake(item.id, item.Count)))
            return false;
        // Everything is taken before the first event, so that a handler cannot spend a part of it.
        for (var i = 0; i < items.Count; i++)
        {
            if (Take(items[i].id, items[i].Count))
                continue;
            foreach (var taken in items.GetRange(0, i))
                GetStorage(taken.id).Add(taken, ProcessMethod.NoCheck);
            return false;
        }
        foreach (var item in items)
            Report(item.id, -item.Count, _object, _type, false);
        return true;
    }

    /// <summary>Returns new values with one entry for each item, without the amounts of 0 or less.</summary>
    internal static List<Item> Summed(IEnumerable<IItem> items)
    {
        var sums = new List<Item>();
        foreach (var item in items ?? [])
        {
            if (item == null || item.Count <= 0)
                continue;
            var index = ItemsUtilities.IndexOf(sums, item.id);
            if (index < 0)
                sums.Add(new Item(item.id, item.Count));
            else
                sums[index].Count += item.Count;
        }
        return sums;
    }

    static bool Undo(Func<bool> change)
    {
        isUndoing = true;
        try
        {
            return change();
        }
        finally
        {
            isUndoing = false;
        }
    }

    bool IsValidGain(int id, double count)
    {
        if (double.IsFinite(count) && count >= 0 && Item.Get(id) != null)
            return true;
        EngineLog.Error($"Cannot add {count} of {Item.NameOf(Item.Get(id), id)} to the inventory.", this);
        return false;
    }

    bool CanTake(int id, double count)
    {
        if (!double.IsFinite(count))
        {
            EngineLog.Error($"Cannot remove {count} of {Item.NameOf(Item.Get(id), id)} from the inventory.", this);
            return false;
        }
        var outside = count - ItemCountInStorage(id);
        return outside <= 0 || (outside <= External.GetCountItemInStorages(id) && External.CanSupply(new Item(id, outside)));
    }

    // The external storages are asked first because only they can still refuse.
    bool Take(int id, double count)
    {
        var held = ItemCountInStorage(id);
        if (count > held && !External.Remove(id, count - held, needLockEvent: true))
            return false;
        return held <= 0 || GetStorage(id).Remove(id, Math.Min(count, held));
    }

    /// <param name="piled">The part that fell into a pile. It is shown now, but counts as gained only when the pile is taken.</param>
    void Report(int id, double count, SceneObject source, DisplayType type, bool isFirst, double piled = 0)
    {
        OnItemsUpdate(id, count, source, type, isFirst, piled);
        OnAddOrRemoveItems?.Invoke(id, count - piled);
    }

    void OnExternalAdded(IExternalStorage storage, Item item) => OnExternalChanged(item.id, item.Count);

    void OnExternalRemoved(IExternalStorage storage, Item item) => OnExternalChanged(item.id, -item.Count);

    void OnExternalChanged(int id, double count)
    {
        if (Player.IsCurrent)
            OnItemsUpdate(id, count, null, DisplayType.Hidden, shownItems.Add(id));
    }

    void OnItemsUpdate(int _id, double _count, SceneObject _object, DisplayType _type, bool _isFirstItem, double piled = 0)
    {
        if (Player.Current == null || !Player.Current.IsLoaded)
            return;
        OnGlobalItemsUpdate?.Invoke(_id, _count - piled, _object);
        ItemsUpdatedEvent?.Invoke(_id, _count - piled);
        ItemUpdatedEventOverride?.Invoke(ref _id, ref _count, ref _object, ref _type);
        if (_isFirstItem)
            OnFirstTimeShown?.Invoke(_id);
        if (tempStack.Count > 0)
            tempStack[^1].Add(_id, _count, _object, _type, _isFirstItem);
        else
            EffectPlay(_id, _count, _object, _type, _isFirstItem);
    }
}
