namespace Vantor.SDK;

/// <summary>Reads and fills dictionaries without testing for the key first.</summary>
public static class ExDictionary
{
    /// <summary>Keeps the value that is already there.</summary>
    public static void AddOnce<TKey, TValue>(this Dictionary<TKey, TValue> _dict, TKey _key, TValue _value)
    {
        if (!_dict.ContainsKey(_key))
            _dict.Add(_key, _value);
    }

    public static void Replace<TKey, TValue>(this Dictionary<TKey, TValue> _dict, TKey _key, TValue _value) =>
        _dict[_key] = _value;

    /// <summary>Returns the stored value. If the key is missing, adds it with the given value.</summary>
    public static TValue Request<TKey, TValue>(this Dictionary<TKey, TValue> _dict, TKey _key, TValue _new = default)
    {
        if (_dict.TryGetValue(_key, out var value))
            return value;
        _dict.Add(_key, _new);
        return _new;
    }

    /// <summary>Accepts a null dictionary and a null key.</summary>
    public static TValue GetOrDefault<TKey, TValue>(this Dictionary<TKey, TValue> _dict, TKey _key, TValue _default = default) =>
        _dict != null && _key is not null && _dict.TryGetValue(_key, out var value) ? value : _default;

    /// <summary>Returns the stored value. If the key is missing, adds it with a new instance.</summary>
    public static TValue GetOrNew<TKey, TValue>(this Dictionary<TKey, TValue> _dict, TKey _key) where TValue : new()
    {
        if (_dict.TryGetValue(_key, out var value))
            return value;
        value = new TValue();
        _dict.Add(_key, value);
        return value;
    }
}
