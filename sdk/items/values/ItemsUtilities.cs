namespace Vantor.SDK;

/// <summary>Merges, removes and compares amounts in lists.</summary>
public static class ItemsUtilities
{
    static readonly HashSet<int> seenIds = [];

    /// <summary>Returns the amounts with one entry for each item: the collection itself if it is like that already.</summary>
    public static ICollection<Item> EnsureUnique(this IEnumerable<IItem> _items) =>
        _items is ICollection<Item> collection && HasUniqueIds(collection) ? collection : new ItemList(_items);

    public static ItemList ToItemList(this IEnumerable<IItem> _items) => new(_items);

    public static Item ToItem(this IItem _item) => _item as Item ?? new Item(_item.Data, _item.Count);

    public static void AddItem<T>(this IList<T> _items, IItem _add) where T : IItem, new()
    {
        if (_add == null)
            return;
        var index = IndexOf(_items, _add.id);
        if (index < 0)
        {
            _items.Add(new T { Data = _add.Data, Count = _add.Count });
            return;
        }
        var entry = _items[index];
        entry.Count += _add.Count;
    }

    public static void AddItem<T>(this IList<T> _items, IEnumerable<IItem> _add) where T : IItem, new()
    {
        foreach (var item in _add ?? [])
            AddItem(_items, item);
    }

    /// <summary>Takes the amount from its entry, and drops an entry that becomes empty.</summary>
    /// <param name="_canRemoveOverLimit">Whether an entry that holds too little is emptied, too.</param>
    public static bool RemoveItem<T>(this IList<T> _items, IItem _removed, bool _canRemoveOverLimit = false) where T : IItem
    {
        var index = _removed == null ? -1 : IndexOf(_items, _removed.id);
        if (index < 0)
            return false;
        var entry = _items[index];
        var rest = entry.Count - _removed.Count;
        if (rest < 0 && !_canRemoveOverLimit)
            return false;
        entry.Count = Math.Max(rest, 0);
        if (rest <= 0)
            _items.RemoveAt(index);
        return true;
    }

    /// <summary>Removes all of the amounts or none, unless entries that hold too little may be emptied.</summary>
    public static bool RemoveItems<T>(this IList<T> _items, IEnumerable<IItem> _removed, bool _canRemoveOverLimit = false) where T : class, IItem
    {
        // The copy lets a caller remove a list's own entries from it.
        var removed = _canRemoveOverLimit ? new List<IItem>(_removed ?? []) : new List<IItem>(EnsureUnique(_removed));
        if (!_canRemoveOverLimit && !removed.TrueForAll(item => ContainsItem(_items, item, false)))
            return false;
        foreach (var item in removed)
            RemoveItem(_items, item, _canRemoveOverLimit);
        return true;
    }

    /// <summary>Only the first entry of the item decides.</summary>
    /// <param name="_ignoreLimit">Whether any count will do.</param>
    public static bool ContainsItem(this IEnumerable<IItem> _items, IItem _item, bool _ignoreLimit = false) =>
        _item != null && Find(_items, _item.id) is { } entry && (_ignoreLimit || entry.Count >= _item.Count);

    public static bool ContainsItem(this IEnumerable<IItem> _items, ItemData.Reference _itemID) => Find(_items, _itemID.ID) != null;

    public static bool ContainsItems(this IEnumerable<IItem> _items, IEnumerable<IItem> _removed, bool _ignoreLimit = false)
    {
        if (_items == null)
            return false;
        var held = EnsureUnique(_items);
        foreach (var item in EnsureUnique(_removed))
            if (!ContainsItem(held, item, _ignoreLimit))
                return false;
        return true;
    }

    internal static int IndexOf<T>(IList<T> items, int id) where T : IItem
    {
        for (var i = 0; i < items.Count; i++)
            if (items[i]?.id == id)
                return i;
        return -1;
    }

    static IItem Find(IEnumerable<IItem> items, int id)
    {
        foreach (var item in items ?? [])
            if (item?.id == id)
                return item;
        return null;
    }

    static bool HasUniqueIds(ICollection<Item> items)
    {
        seenIds.Clear();
        foreach (var item in items)
            if (item is null || !seenIds.Add(item.id))
                return false;
        return true;
    }
}
