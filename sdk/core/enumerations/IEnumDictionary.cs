namespace Vantor.SDK;

/// <summary>
/// Data that designers attach to the members of an extensible enumeration: `entries: { Drop: bubbles/drop }`.
/// </summary>
public abstract class IEnumDictionary<TEnum, TValue, TResult> where TEnum : IEnum<TValue>
{
    [Stored] Dictionary<TEnum, TResult> entries = [];

    // The key is the underlying value, which equal members of different classes share.
    Dictionary<TValue, TResult> references;

    protected IEnumDictionary() { }

    public TResult this[TValue _value] => Get(_value);

    public TResult this[TEnum _value] => Get(_value);

    /// <summary>Returns the default value for a member without an entry.</summary>
    public TResult Get(TEnum _enum) => _enum is null ? default : Get(_enum.Value);

    public TResult Get(TValue _value)
    {
        if (_value is null)
            return default;
        if (references == null)
        {
            references = new(entries.Count);
            foreach (var (member, result) in entries)
                references.Add(member.Value, result);
        }
        return references.GetOrDefault(_value);
    }
}
