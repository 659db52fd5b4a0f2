using System.Runtime.CompilerServices;

namespace Vantor.SDK;

/// <content>Changing, ordering and converting lists. A missing list fails unless a summary says otherwise.</content>
public static partial class ExList
{
    public static void AddOnce<T>(this IList<T> _list, T _value)
    {
        if (!_list.Contains(_value))
            _list.Add(_value);
    }

    [OverloadResolutionPriority(-1)]
    public static void AddOnce(this IList _list, object _value)
    {
        if (!_list.Contains(_value))
            _list.Add(_value);
    }

    public static void AddNotNull(this IList _list, object _value)
    {
        if (_value != null)
            _list.Add(_value);
    }

    /// <summary>Throws for a value of another type.</summary>
    public static void AddCast<T>(this IList<T> _list, object _value) => _list.Add((T)_value);

    /// <summary>Replaces the element, or appends at the position just past the end.</summary>
    public static void Set<T>(this IList<T> _list, int _index, T _value)
    {
        if ((uint)_index < (uint)_list.Count)
            _list[_index] = _value;
        else
            _list.Insert(_index, _value);
    }

    /// <summary>Returns the element. At the position just past the end, it first appends the default value.</summary>
    public static T GetOrInsert<T>(this IList<T> _list, int _index, T _def = default)
    {
        if ((uint)_index >= (uint)_list.Count)
            _list.Insert(_index, _def);
        return _list[_index];
    }

    /// <summary>Changes the first match only.</summary>
    public static void Replace<T>(this IList<T> _list, T _valueSource, T _valueNew)
    {
        var index = _list.IndexOf(_valueSource);
        if (index >= 0)
            _list[index] = _valueNew;
    }

    /// <summary>Swaps two values if the list contains both. Does nothing for a null list.</summary>
    public static void Exchange<T>(this IList<T> _list, T _first, T _second)
    {
        if (_list == null)
            return;
        var first = _list.IndexOf(_first);
        var second = _list.IndexOf(_second);
        if (first < 0 || second < 0)
            return;
        _list[first] = _second;
        _list[second] = _first;
    }

    /// <summary>Swaps the elements at two positions. Does nothing for a null list or a negative position.</summary>
    public static void Exchange<T>(this IList<T> _list, int _index1, int _index2)
    {
        if (_list == null || _index1 < 0 || _index2 < 0)
            return;
        (_list[_index1], _list[_index2]) = (_list[_index2], _list[_index1]);
    }

    /// <summary>Shuffles the list in place.</summary>
    public static IList<T> Shuffle<T>(this IList<T> _list)
    {
        for (var i = 0; i < _list.Count; i++)
        {
            var random = Dice.Range(i, _list.Count);
            (_list[i], _list[random]) = (_list[random], _list[i]);
        }
        return _list;
    }

    /// <summary>Returns a new array without the first match, or the same array if nothing matches.</summary>
    public static T[] Remove<T>(this T[] _array, T _value) =>
        _array == null ? null : RemoveAt(_array, Array.IndexOf(_array, _value));

    /// <summary>Returns a new array without that element, or the same array if the index is negative.</summary>
    public static T[] RemoveAt<T>(this T[] _array, int _index)
    {
        if (_array == null || _index < 0)
            return _array;
        ArgumentOutOfRangeException.ThrowIfGreaterThanOrEqual(_index, _array.Length);
        var result = new T[_array.Length - 1];
        Array.Copy(_array, result, _index);
        Array.Copy(_array, _index + 1, result, _index, result.Length - _index);
        return result;
    }

    public static void StableSort<T>(this IList<T> list, Comparison<T> comparison)
    {
        if (list.Count > 0)
            StableSort(list, Comparer<T>.Create(comparison));
    }

    /// <summary>A stable sort: equal elements keep their order, which List.Sort does not guarantee.</summary>
    public static void StableSort<T>(this IList<T> list, IComparer<T> comparer = null)
    {
        if (list.Count > 1)
            Sort(list, 0, list.Count - 1, comparer ?? Comparer<T>.Default);
    }

    static void Sort<T>(IList<T> list, int start, int end, IComparer<T> comparer)
    {
        if (start >= end)
            return;
        var mid = (start + end) / 2;
        Sort(list, start, mid, comparer);
        Sort(list, mid + 1, end, comparer);

        var merged = new T[end - start + 1];
        var left = start;
        var right = mid + 1;
        for (var i = 0; i < merged.Length; i++)
        {
            var takeRight = left > mid || (right <= end && comparer.Compare(list[left], list[right]) > 0);
            merged[i] = takeRight ? list[right++] : list[left++];
        }
        for (var i = 0; i < merged.Length; i++)
            list[start + i] = merged[i];
    }

    /// <summary>A new array; the selector is called from the last element to the first.</summary>
    public static TResult[] Select<TSource, TResult>(this IList<TSource> source, Func<TSource, TResult> selector)
    {
        var result = new TResult[source.Count];
        for (var i = result.Length - 1; i >= 0; i--)
            result[i] = selector(source[i]);
        return result;
    }

    public static IEnumerable<TResult> SelectLinq<TSource, TResult>(this IList<TSource> source, Func<TSource, TResult> selector) =>
        System.Linq.Enumerable.Select(source, selector);

    /// <summary>Combines the elements from the first to the last. Returns the default value for an empty list.</summary>
    public static T Aggregate<T>(this IList<T> _source, Func<T, T, T> _func)
    {
        if (_source.Count == 0)
            return default;
        var result = _source[0];
        for (var i = 1; i < _source.Count; i++)
            result = _func(result, _source[i]);
        return result;
    }

    public static TResult DoWith<TSource, TResult>(this TSource _source, Func<TSource, TResult> _operator) => _operator(_source);

    /// <summary>
    /// Joins all elements into one string. Trailing delimiter characters are removed, even those that belong to an element.
    /// </summary>
    public static string JoinSafe(this IList _array, string delimiter = "; ", bool hideNullOrEmpty = false,
        Func<object, string> converter = null)
    {
        if (_array == null)
            return hideNullOrEmpty ? "" : "[null]";
        if (_array.Count == 0)
            return hideNullOrEmpty ? "" : "[empty]";
        var result = new StringBuilder();
        foreach (var item in _array)
            result.Append(converter != null ? converter(item) : item?.ToString()).Append(delimiter);
        return result.ToString().TrimEnd(delimiter.ToCharArray());
    }

    /// <summary>Whether both lists hold the same elements at the same positions.</summary>
    public static bool IsIdentical(this IList _a, IList _b, bool _byReference = false)
    {
        if (ReferenceEquals(_a, _b))
            return true;
        if (_a == null || _b == null || _a.Count != _b.Count)
            return false;
        for (var i = _a.Count - 1; i >= 0; i--)
            if (_byReference ? !ReferenceEquals(_a[i], _b[i]) : !Equals(_a[i], _b[i]))
                return false;
        return true;
    }

    /// <summary>Returns the list itself or a wrapper where possible, and a copy for other sequences.</summary>
    public static IReadOnlyList<T> ToReadOnly<T>(this IEnumerable<T> _list) => _list switch
    {
        IReadOnlyList<T> readable => readable,
        IList<T> list => new ReadOnlyWrapper<T>(list),
        _ => ExEnumerable.ToArray(_list),
    };

    public static IReadOnlyList<T> ToReadOnly<T>(this IList<T> _list) => new ReadOnlyWrapper<T>(_list);

    /// <summary>A read-only view of a list's current contents.</summary>
    public readonly struct ReadOnlyWrapper<T>(IList<T> _list) : IReadOnlyList<T>
    {
        readonly IList<T> list = _list;

        public T this[int _index] => list[_index];

        public int Count => list.Count;

        public IEnumerator<T> GetEnumerator() => list.GetEnumerator();

        IEnumerator IEnumerable.GetEnumerator() => GetEnumerator();
    }
}
