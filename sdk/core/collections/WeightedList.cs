namespace Vantor.SDK;

/// <summary>Values of which one is drawn with a chance in proportion to its weight.</summary>
public class WeightedList<T> : IEnumerable<T>, IStored
{
    /// <summary>A value and its relative chance.</summary>
    public class WeightedItem
    {
        public float Weight = 1;
        public T Value;

        public WeightedItem()
        {
            try
            {
                Value = ExType.CreateDefaultSerialization<T>();
            }
            catch (Exception)
            {
                Value = default;
            }
        }

        public WeightedItem(T _value, float _weight) => (Value, Weight) = (_value, _weight);
    }

    List<WeightedItem> items;
    RandomCache cache;

    // The stored form is two parallel arrays of values and weights.
    [Stored] T[] values = [];
    [Stored] float[] weights = [];

    public WeightedList() : this(4) { }

    public WeightedList(int _capacity) => items = new List<WeightedItem>(_capacity);

    void IStored.BeforeStored() => OnBeforeSerialize();

    void IStored.AfterLoaded() => OnAfterDeserialize();

    public virtual void OnBeforeSerialize()
    {
        values = ExList.Select(items, item => item.Value);
        weights = ExList.Select(items, item => item.Weight);
    }

    public virtual void OnAfterDeserialize()
    {
        var count = Math.Min(values.Length, weights.Length);
        items = new List<WeightedItem>(count);
        for (var i = 0; i < count; i++)
            items.Add(new WeightedItem(values[i], weights[i]));
        OnListChanged();
    }

    public virtual IEnumerator<T> GetEnumerator()
    {
        foreach (var item in items)
            yield return item.Value;
    }

    IEnumerator IEnumerable.GetEnumerator() => GetEnumerator();

    public int Count => items.Count;

    public bool IsReadOnly => false;

    public int Capacity => items.Capacity;

    /// <summary>Replacing a value keeps its weight.</summary>
    public T this[int _index]
    {
        get => items[_index].Value;
        set => items[_index].Value = value;
    }

    public void Add(T _value) => Add(_value, 1);

    public void Add(T _value, float _weight)
    {
        items.Add(new WeightedItem(_value, _weight));
        OnListChanged();
    }

    public void Insert(int _index, T _item)
    {
        items.Insert(_index, new WeightedItem(_item, 1));
        OnListChanged();
    }

    public void RemoveAt(int _index)
    {
        items.RemoveAt(_index);
        OnListChanged();
    }

    /// <summary>Removes the last match.</summary>
    public bool Remove(T _value)
    {
        var index = IndexOf(_value);
        if (index >= 0)
            RemoveAt(index);
        return index >= 0;
    }

    public void Clear()
    {
        items.Clear();
        OnListChanged();
    }

    /// <summary>The last position of the value, or -1.</summary>
    public int IndexOf(T _item) => items.FindLastIndex(item => EqualityComparer<T>.Default.Equals(item.Value, _item));

    public bool Contains(T _value) => IndexOf(_value) >= 0;

    /// <summary>Copies the values from that index on, each to the same index in the array.</summary>
    public void CopyTo(T[] _array, int _arrayIndex)
    {
        for (var i = _arrayIndex; i < items.Count; i++)
            _array[i] = items[i].Value;
    }

    public T GetRandom(T _default = default)
    {
        var index = GetRandomIndex();
        return index < 0 ? _default : items[index].Value;
    }

    /// <summary>The drawn position, or -1 when nothing has a weight.</summary>
    public int GetRandomIndex() => GetRandomIndexAt(Dice.Value);

    /// <summary>The position that a draw between 0 and 1 selects, or -1 when nothing has a weight.</summary>
    public int GetRandomIndexAt(float _normalizedPosition) => (cache ??= new RandomCache(items)).GetRandom(_normalizedPosition);

    void OnListChanged() => cache = null;

    /// <summary>
    /// Holds the cumulative weights. Each item covers the range from the end of the previous item to its own end.
    /// </summary>
    class RandomCache
    {
        readonly float[] ends;
        readonly int lastDrawable = -1;

        public RandomCache(List<WeightedItem> items)
        {
            ends = new float[items.Count];
            var sum = 0f;
            for (var i = 0; i < ends.Length; i++)
            {
                var start = sum;
                // A negative weight counts as 0, so that it does not overlap the ranges of other items.
                sum += Math.Max(0, items[i].Weight);
                ends[i] = sum;
                if (sum > start)
                    lastDrawable = i;
            }
        }

        public int GetRandom(float position)
        {
            if (lastDrawable < 0)
                return -1;
            position *= ends[^1];
            // Finds the first item whose range ends after the position. An item without weight has an empty range.
            int low = 0, high = lastDrawable;
            while (low < high)
            {
                var middle = (low + high) / 2;
                if (position < ends[middle])
                    high = middle;
                else
                    low = middle + 1;
            }
            return low;
        }
    }
}
