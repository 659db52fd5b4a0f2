namespace Vantor.SDK;

/// <summary>
/// Wraps a list that may change during enumeration. Added values are still visited, and none is skipped or visited twice. Only one enumeration may
/// run at a time, and all changes must go through this wrapper.
/// </summary>
public class HotList<T>(IList<T> _list) : IList<T>
{
    protected readonly IList<T> List = _list;
    Enumerator currentEnumerator;

    public virtual T this[int _index]
    {
        get => List[_index];
        set => List[_index] = value;
    }

    public virtual int IndexOf(T _item) => List.IndexOf(_item);

    public virtual void Insert(int _index, T _item)
    {
        List.Insert(_index, _item);
        currentEnumerator?.Shift(_index, 1);
    }

    /// <summary>A negative position is ignored.</summary>
    public virtual void RemoveAt(int _index)
    {
        if (_index < 0)
            return;
        List.RemoveAt(_index);
        currentEnumerator?.Shift(_index, -1);
    }

    public virtual int Count => List.Count;

    public virtual bool IsReadOnly => List.IsReadOnly;

    public virtual void Add(T _item)
    {
        List.Add(_item);
        if (currentEnumerator != null)
            currentEnumerator.EnumCount++;
    }

    public virtual void Clear()
    {
        List.Clear();
        if (currentEnumerator != null)
            currentEnumerator.EnumCount = 0;
    }

    public virtual bool Contains(T _item) => List.Contains(_item);

    public virtual void CopyTo(T[] _array, int _arrayIndex) => List.CopyTo(_array, _arrayIndex);

    public virtual bool Remove(T _item)
    {
        var index = IndexOf(_item);
        RemoveAt(index);
        return index >= 0;
    }

    /// <summary>Throws while another enumeration is running. Finish that enumeration or dispose of it first.</summary>
    public virtual IEnumerator<T> GetEnumerator()
    {
        if (currentEnumerator != null)
            throw new InvalidOperationException(
                "Enumerator is already working. Can't enumerate same object multiple times at the same time.");
        return currentEnumerator = new Enumerator(this);
    }

    IEnumerator IEnumerable.GetEnumerator() => GetEnumerator();

    public bool IsInRange(int _index) => _index >= 0 && _index < Count;

    class Enumerator : IEnumerator<T>
    {
        public int EnumIndex = -1;
        public int EnumCount = -1;
        T enumCurrent;
        readonly HotList<T> List;

        public Enumerator(HotList<T> list)
        {
            List = list;
            Reset();
        }

        public T Current => enumCurrent;

        object IEnumerator.Current => enumCurrent;

        public bool MoveNext()
        {
            if (++EnumIndex >= EnumCount)
                return false;
            enumCurrent = List[EnumIndex];
            return true;
        }

        public void Reset()
        {
            EnumIndex = -1;
            enumCurrent = default;
            EnumCount = List.Count;
        }

        public void Dispose() => List.currentEnumerator = null;

        /// <summary>Adjusts the running enumeration after an entry was inserted or removed at an index.</summary>
        public void Shift(int index, int by)
        {
            EnumCount += by;
            if (EnumIndex >= index)
                EnumIndex += by;
        }
    }
}
