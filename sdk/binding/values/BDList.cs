using System.Collections.ObjectModel;
using System.Collections.Specialized;

namespace Vantor.SDK;

/// <summary>
/// A list that reports each addition, removal and move. Assigning any other kind of list copies its items into the current
/// collection.
/// </summary>
public class BDList<T> : BindingDataType<ObservableCollection<T>>, IBDList,
    IBindingDataType<IList<T>>, IBindingDataType<IReadOnlyList<T>>, IBindingDataType<IEnumerable<T>>
{
    public BDList() : base([]) { }

    /// <summary>
    /// The list is refilled on each read until another collection is assigned. Change the initialiser's source, not this list.
    /// </summary>
    public BDList(Func<IEnumerable<T>> _initialiser) : base(() => [.. _initialiser() ?? []]) { }

    IList<T> IBindingDataType<IList<T>>.Value
    {
        get => Value;
        set => Take(value);
    }

    IReadOnlyList<T> IBindingDataType<IReadOnlyList<T>>.Value
    {
        get => Value;
        set => Take(value);
    }

    IEnumerable<T> IBindingDataType<IEnumerable<T>>.Value
    {
        get => Value;
        set => Take(value);
    }

    public void Add(T _item) => Value.Add(_item);

    public bool Remove(T _item) => Value.Remove(_item);

    public void Clear()
    {
        if (Value.Count > 0)
            Value.Clear();
    }

    /// <summary>Updates the collection to match these items. Elements that are already in the right place are not touched.</summary>
    public void Replace(IEnumerable<T> _items)
    {
        if (_items == null)
        {
            Clear();
            return;
        }
        var count = 0;
        foreach (var item in _items)
        {
            if (count >= Value.Count)
                Value.Add(item);
            else if (!IsSame(item, Value[count]))
                Value[count] = item;
            count++;
        }
        if (count == 0)
            Value.Clear();
        else
            for (var i = Value.Count - 1; i >= count; i--)
                Value.RemoveAt(i);
    }

    protected override void OnValueChanged(ObservableCollection<T> _previous, ObservableCollection<T> _value)
    {
        if (_previous != null)
            _previous.CollectionChanged -= TellChange;
        if (_value != null)
            _value.CollectionChanged += TellChange;
    }

    void Take(IEnumerable<T> _items)
    {
        if (_items is ObservableCollection<T> collection)
            Value = collection;
        else
            Replace(_items);
    }

    void TellChange(object _sender, NotifyCollectionChangedEventArgs _change) => CallOnChanged();

    static bool IsSame(T _item, T _present) => _item is IEquatable<T> typed ? typed.Equals(_present) : ReferenceEquals(_item, _present);
}
