using System.Runtime.CompilerServices;

namespace Vantor.SDK;

/// <summary>
/// Lenient reads and searches of lists: a null list or a position outside the list gives the default value. <see cref="IndexOf{T}(IList{T}, T)"/> and
/// <c>Contains</c> search from the back. A list's own methods with these names search from the front and take precedence, so write
/// <c>ExList.IndexOf(list, value)</c> to call these.
/// </summary>
public static partial class ExList
{
    public static T Get<T>(this IList<T> _list, int _index, T _def = default) =>
        _list != null && (uint)_index < (uint)_list.Count ? _list[_index] : _def;

    public static T Get<T>(this T[,] _array, int _pos1, int _pos2, T _def = default) =>
        IsInRange(_array, _pos1, _pos2) ? _array[_pos1, _pos2] : _def;

    public static T First<T>(this IList<T> _list, T _def = default) => Get(_list, 0, _def);

    /// <summary>Returns the first element of that class, or null. Throws for a null list.</summary>
    public static T FirstOfType<T>(this IList _list) where T : class
    {
        for (var i = 0; i < _list.Count; i++)
            if (_list[i] is T found)
                return found;
        return null;
    }

    public static T Last<T>(this IList<T> _list, T _def = default) => Get(_list, _list.Count - 1, _def);

    /// <summary>Returns the element at the position, clamped to the list. Throws for a null list.</summary>
    public static T GetClamped<T>(this IList<T> _list, int _index, T _def = default) =>
        Get(_list, Math.Max(0, Math.Min(_index, _list.Count - 1)), _def);

    public static T GetRandom<T>(this IList<T> _list, T _onEmpty = default) =>
        _list == null || _list.Count == 0 ? _onEmpty : _list[Dice.Range(0, _list.Count)];

    /// <summary>Throws for a null list.</summary>
    [OverloadResolutionPriority(-1)]
    public static object GetRandom(this IList _list, object _onEmpty) =>
        _list.Count == 0 ? _onEmpty : _list[Dice.Range(0, _list.Count)];

    /// <summary>Returns the element after the first match. After the last or an unknown element, returns the first one.</summary>
    public static T GetNext<T>(this IList<T> _list, T _current)
    {
        var index = _list.IndexOf(_current);
        return index < 0 ? First(_list) : _list[(index + 1) % _list.Count];
    }

    /// <summary>
    /// Returns the element before the first match. Before the first or an unknown element, returns the last one.
    /// </summary>
    public static T GetPrev<T>(this IList<T> _list, T _current)
    {
        var index = _list.IndexOf(_current);
        return index < 1 ? Last(_list) : _list[index - 1];
    }

    public static int CountSafe(this IList _list) => _list?.Count ?? 0;

    public static bool IsInRange(this IList _list, int _index) => _list != null && (uint)_index < (uint)_list.Count;

    public static bool IsInRange<T>(this T[,] _array, int _pos1, int _pos2) =>
        _array != null && (uint)_pos1 < (uint)_array.GetLength(0) && (uint)_pos2 < (uint)_array.GetLength(1);

    /// <summary>The last position of the value, or -1.</summary>
    public static int IndexOf<T>(this IList<T> _array, T _value)
    {
        for (var i = (_array?.Count ?? 0) - 1; i >= 0; i--)
            if (EqualityComparer<T>.Default.Equals(_array[i], _value))
                return i;
        return -1;
    }

    /// <summary>The last position that the predicate accepts, or -1.</summary>
    public static int IndexOf<T>(this IList<T> _array, Func<T, bool> _value)
    {
        for (var i = (_array?.Count ?? 0) - 1; i >= 0; i--)
            if (_value(_array[i]))
                return i;
        return -1;
    }

    public static bool Contains<T>(this IList<T> _array, T _value) => IndexOf(_array, _value) >= 0;

    public static bool Contains<T>(this IList<T> _array, Func<T, bool> _value) => IndexOf(_array, _value) >= 0;

    /// <summary>Whether at least one of the values is in the list.</summary>
    public static bool Contains<T>(this IList<T> _array, IList<T> _values)
    {
        for (var i = _values.Count - 1; i >= 0; i--)
            if (IndexOf(_array, _values[i]) >= 0)
                return true;
        return false;
    }

    /// <summary>The first element, from the front, that the predicate accepts.</summary>
    public static T Find<T>(this IEnumerable<T> _list, Func<T, bool> _predicate, T _default = default)
    {
        if (_list == null)
            return _default;
        foreach (var item in _list)
            if (_predicate(item))
                return item;
        return _default;
    }

    /// <summary>Returns the element that sorts first. The function returns true for (x, y) when x goes before y.</summary>
    public static T First<T>(this IList<T> _list, Func<T, T, bool> _sortFunction, T _default = default)
    {
        if (_list == null || _list.Count == 0)
            return _default;
        var first = _list[0];
        for (var i = 1; i < _list.Count; i++)
            if (_sortFunction(_list[i], first))
                first = _list[i];
        return first;
    }

    /// <summary>The earliest element with the smallest key.</summary>
    public static TValue First<TValue, TCompared>(this IList<TValue> _list, Func<TValue, TCompared> _orderBy,
        TValue _default = default)
    {
        if (_list == null || _list.Count == 0)
            return _default;
        var first = _list[0];
        var smallest = _orderBy(first);
        for (var i = 1; i < _list.Count; i++)
        {
            var key = _orderBy(_list[i]);
            if (Comparer<TCompared>.Default.Compare(key, smallest) < 0)
                (first, smallest) = (_list[i], key);
        }
        return first;
    }
}
