namespace Vantor.SDK;

/// <summary>Data that designers attach to the members of an extensible enumeration.</summary>
public abstract class IEnumDictionary<TEnum, TValue, TResult> where TEnum : IEnum<TValue>
{
    // The result of each key stands at the same position.
    [Stored] TValue[] keys = [];
    [Stored] TResult[] values = [];

    Dictionary<TValue, TResult> references;

    protected IEnumDictionary() { }

    public TResult this[TValue _value] => Get(_value);

    public TResult this[TEnum _value] => Get(_value);

    /// <summary>The empty value for a member without an entry.</summary>
    public TResult Get(TEnum _enum) => _enum is null ? default : Get(_enum.Value);

    public TResult Get(TValue _value)
    {
        if (_value is null)
            return default;
        if (references == null)
        {
            references = new(keys.Length);
            for (var i = 0; i < keys.Length; i++)
                references.Add(keys[i], values[i]);
        }
        return references.GetOrDefault(_value);
    }
}
