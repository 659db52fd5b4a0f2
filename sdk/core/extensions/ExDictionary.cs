namespace Vantor.SDK;

/// <summary>Reads and fills dictionaries without asking for the key first.</summary>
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

    /// <summary>The stored value; an absent key is added with the new one.</summary>
    public static TValue Request<TKey, TValue>(this Dictionary<TKey, TValue> _dict, TKey _key, TValue _new = default)
    {
        if (_dict.TryGetValue(_key, out var value))
            return value;
        _dict.Add(_key, _new);
        return _new;
    }

    /// <summary>Takes a missing dictionary and a null key too.</summary>
    public static TValue GetOrDefault<TKey, TValue>(this Dictionary<TKey, TValue> _dict, TKey _key, TValue _default = default) =>
        _dict != null && _key is not null && _dict.TryGetValue(_key, out var value) ? value : _default;

    /// <summary>The stored value; an absent key is added with a new instance.</summary>
    public static TValue GetOrNew<TKey, TValue>(this Dictionary<TKey, TValue> _dict, TKey _key) where TValue : new()
    {
        if (_dict.TryGetValue(_key, out var value))
            return value;
        value = new TValue();
        _dict.Add(_key, value);
        return value;
    }
}
