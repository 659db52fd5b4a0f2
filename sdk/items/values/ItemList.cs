namespace Vantor.SDK;

/// <summary>A list of amounts that merges entries of the same item. It holds copies of what is added.</summary>
public class ItemList : ICollection<Item>, IReadOnlyList<Item>, IEquatable<ItemList>
{
    [Stored] List<Item> items = [];

    public ItemList() { }

    public ItemList(IEnumerable<IItem> _items)
    {
        if (_items is ItemList other)
            items = other.items.ConvertAll(static item => item.Clone());
        else
            Add(_items);
    }

    public ItemList(IItem _item) => Add(_item);

    public int Count => items.Count;
    public bool IsReadOnly => false;

    public Item this[int index] => items[index];

    public void Add(IItem _item) => ItemsUtilities.AddItem(items, _item);
    public void Add(IEnumerable<IItem> _items) => ItemsUtilities.AddItem(items, _items);

    public bool Remove(IItem _item, bool _canRemoveOverLimit = false) => ItemsUtilities.RemoveItem(items, _item, _canRemoveOverLimit);

    public bool Remove(IEnumerable<IItem> _items, bool _canRemoveOverLimit = false) =>
        ItemsUtilities.RemoveItems(items, _items, _canRemoveOverLimit);

    public void Clear() => items.Clear();

    /// <summary>Returns the entry of that item, or null.</summary>
    public Item Find(ItemData.Reference _id) => items.Get(IndexOf(_id));

    public int IndexOf(ItemData.Reference _id) => ItemsUtilities.IndexOf(items, _id.ID);

    public bool Contains(ItemData.Reference _id) => IndexOf(_id) >= 0;
    public bool Contains(IItem _item, bool _ignoreLimit) => ItemsUtilities.ContainsItem(items, _item, _ignoreLimit);
    public bool Contains(IEnumerable<IItem> _items, bool _ignoreLimit) => ItemsUtilities.ContainsItems(items, _items, _ignoreLimit);

    public void CopyTo(Item[] array, int arrayIndex) => items.CopyTo(array, arrayIndex);

    public IEnumerator<Item> GetEnumerator() => items.GetEnumerator();

    /// <summary>Whether both lists hold the same amounts, in any order.</summary>
    public bool Equals(ItemList _other) =>
        _other != null && Count == _other.Count && items.TrueForAll(item => item.IsIdentical(_other.Find(item.id)));

    public override bool Equals(object obj) => Equals(obj as ItemList);
    public override int GetHashCode() => items.GetHashCode();

    void ICollection<Item>.Add(Item item) => Add(item);
    bool ICollection<Item>.Remove(Item _item) => Remove(_item, true);
    bool ICollection<Item>.Contains(Item _item) => Contains(_item, true);
    IEnumerator IEnumerable.GetEnumerator() => GetEnumerator();
}
