namespace Vantor.SDK;

/// <summary>
/// A list of reusable entries made from one template: `GUIList: { prefab: windows/cells/good }`. To fill it, clear it, get the entries 0, 1, 2 and so
/// on, and initialise each.
/// </summary>
public class GUIList : SceneComponent, IEnumerable<GUIItem>
{
    /// <summary>Raised for each entry made.</summary>
    public event Action<GUIItem> OnAddItem;

    [Stored] protected Transform prefab;

    [Stored, Description("where entries are put; the list's own object if there is none")]
    protected Transform grid;

    // Entries in use come first, unless other code has deactivated one.
    readonly List<GUIItem> entries = [];

    /// <summary>Null beyond the entries made so far.</summary>
    public GUIItem this[int _index] => _index >= 0 && _index < entries.Count ? entries[_index] : null;

    /// <summary>The number of active entries.</summary>
    public int Count
    {
        get
        {
            var count = 0;
            foreach (var entry in entries)
                if (entry != null && entry.SceneObject.ActiveSelf)
                    count++;
            return count;
        }
    }

    public SceneObject GetPrefab() => prefab == null ? null : prefab.SceneObject;

    public void Clear() => Clear(0, false);

    /// <summary>Keeps the first entries active. With <paramref name="_addLacking"/>, creates entries until there are that many.</summary>
    public void Clear(int _amount, bool _addLacking)
    {
        ClearNulls();
        for (var i = 0; i < entries.Count; i++)
            if (i < _amount)
                entries[i].SceneObject.SetActive(true);
            else
            {
                entries[i].Deinit();
                entries[i].SceneObject.SetActive(false);
            }
        while (_addLacking && entries.Count < _amount && AddItemObject() != null) { }
    }

    /// <summary>Activates and returns the entry at a position. A new entry is added at the end.</summary>
    public GUIItem GetItem(int _position, bool _createIfNotExists = true)
    {
        ClearNulls();
        return GiveOut(this[_position], _createIfNotExists, _position);
    }

    /// <summary>Activates and returns the first entry that matches, or without a condition the first unused one.</summary>
    public GUIItem GetItem(Predicate<GUIItem> _condition, bool _createIfNotExists = true)
    {
        ClearNulls();
        return GiveOut(entries.Find(_condition ?? (entry => !entry.SceneObject.ActiveSelf)), _createIfNotExists, 0);
    }

    public T GetItem<T>(int _position, bool _createIfNotExists = true) where T : GUIItem => (T)GetItem(_position, _createIfNotExists);

    public T GetItem<T>(Predicate<GUIItem> _condition = null, bool _createIfNotExists = true) where T : GUIItem =>
        (T)GetItem(_condition, _createIfNotExists);

    public GUIItem getElement(int _position) => GetItem(_position);

    /// <summary>Deactivates an entry and moves it to the end of the list for reuse.</summary>
    public void RemoveItem(GUIItem _item)
    {
        if (_item == null)
            return;
        if (_item.SceneObject.ActiveSelf)
        {
            _item.Deinit();
            _item.SceneObject.SetActive(false);
        }
        entries.Remove(_item);
        entries.Add(_item);
    }

    public void RemoveItem(int _index) => RemoveItem(this[_index]);

    /// <summary>All that are switched on or initialised.</summary>
    public virtual IEnumerator<GUIItem> GetEnumerator()
    {
        // The caller may remove entries during the enumeration.
        for (var i = 0; i < entries.Count; i++)
            if (entries[i] != null && (entries[i].SceneObject.ActiveSelf || entries[i].IsInitialized))
                yield return entries[i];
    }

    IEnumerator IEnumerable.GetEnumerator() => GetEnumerator();

    // The list is not cleared on creation, because a window may fill it before it is first shown.
    protected override void WhenDestroyed() => Clear();

    GUIItem GiveOut(GUIItem entry, bool canCreate, int index)
    {
        if (entry == null && canCreate)
            entry = AddItemObject();
        if (entry == null)
            return null;
        entry.SceneObject.SetActive(true);
        entry.index = index;
        return entry;
    }

    GUIItem AddItemObject()
    {
        if (prefab == null)
            return null;
        var made = prefab.SceneObject.Clone(grid != null ? grid : Transform);
        made.Transform.LocalScale = Vector3.One;
        made.Transform.LocalPosition = Vector3.Zero;
        var item = made.Get<GUIItem>();
        item.SceneObject.SetActive(true);
        entries.Add(item);
        OnAddItem?.Invoke(item);
        return item;
    }

    void ClearNulls() => entries.RemoveAll(entry => entry == null);
}
