using System.Runtime.InteropServices;

namespace Vantor.SDK;

/// <summary>A list that keeps higher priorities in front, and equal ones in the order of adding.</summary>
public class PriorityList<T> : IList<T>
{
    struct ListElement
    {
        public T Element;
        public Delay.Priority Priority;
    }

    readonly List<ListElement> queue = [];

    /// <summary>Replacing a value keeps its priority and place.</summary>
    public virtual T this[int _index]
    {
        get => queue[_index].Element;
        // The value is set in place, because the list's own indexer would break a running enumeration.
        set => CollectionsMarshal.AsSpan(queue)[CheckIndex(_index)].Element = value;
    }

    /// <summary>The first position of the value, or -1.</summary>
    public virtual int IndexOf(T item) => queue.FindIndex(entry => Same(entry, item));

    /// <summary>
    /// The new item gets the priority of the entry now at the index, which must exist unless the list is empty.
    /// </summary>
    public virtual void Insert(int index, T item)
    {
        var priority = queue.Count == 0 ? Delay.Priority.Normal : queue[index].Priority;
        queue.Insert(index, new ListElement { Element = item, Priority = priority });
    }

    public virtual void RemoveAt(int index) => queue.RemoveAt(index);

    public virtual int Count => queue.Count;

    public virtual bool IsReadOnly => false;

    public virtual void Add(T item) => Add(item, Delay.Priority.Normal);

    public virtual void Clear() => queue.Clear();

    public virtual bool Contains(T item) => IndexOf(item) >= 0;

    /// <summary>Copies as many values as fit into the array.</summary>
    public virtual void CopyTo(T[] array, int arrayIndex)
    {
        var count = Math.Min(queue.Count, array.Length - arrayIndex);
        for (var i = 0; i < count; i++)
            array[arrayIndex + i] = queue[i].Element;
    }

    /// <summary>Removes the last match.</summary>
    public virtual bool Remove(T _element)
    {
        var index = queue.FindLastIndex(entry => Same(entry, _element));
        if (index >= 0)
            queue.RemoveAt(index);
        return index >= 0;
    }

    public virtual IEnumerator<T> GetEnumerator()
    {
        foreach (var entry in queue)
            yield return entry.Element;
    }

    IEnumerator IEnumerable.GetEnumerator() => GetEnumerator();

    public void Add(T _element, Delay.Priority _priority)
    {
        var index = queue.FindIndex(entry => entry.Priority < _priority);
        queue.Insert(index < 0 ? queue.Count : index, new ListElement { Element = _element, Priority = _priority });
    }

    public Delay.Priority GetPriority(int _index) => queue[_index].Priority;

    static bool Same(ListElement entry, T item) => EqualityComparer<T>.Default.Equals(entry.Element, item);

    int CheckIndex(int index) => (uint)index < (uint)queue.Count ? index : throw new ArgumentOutOfRangeException(nameof(index));
}
