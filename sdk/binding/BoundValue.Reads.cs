/*
 * Turns the bindable value found by the key path into a TValue. The public reads end in TryRead,
 * which prefers the converter, then the typed interface, then the untyped content. A failed
 * conversion throws there, and TryGetValue turns that into false and the default.
 */
namespace Vantor.SDK;

public partial class BoundValue<TValue, TBinding>
{
    static readonly bool IsUnionValue = typeof(IUnion).IsAssignableFrom(typeof(TValue));
    /// <summary>
    /// Built at the first union read, then shared by bound values with the same type arguments.
    /// </summary>
    static UnionValueCache<TValue> _valueUnion;

    /// <summary>The default when nothing can be read.</summary>
    public TValue Value
    {
        get
        {
            TryGetValue(out var value);
            return value;
        }
    }

    TValue IBindingDataType<TValue>.Value
    {
        get => Value;
        // Writing through the interface has no effect; a bound value only reads.
        set { }
    }

    public TValue GetOrDefault(TValue _default) => TryGetValue(out var value) ? value : _default;

    public bool TryGetValue(out TValue _value)
    {
        try
        {
            return TryRead(BindingData, out _value);
        }
        catch (Exception)
        {
            // A value that cannot be converted counts as missing.
            _value = default;
            return false;
        }
    }

    /// <summary>The types that a read can be made of: TValue and, for a union, its alternatives.</summary>
    protected IEnumerable<Type> GetValueTypes()
    {
        yield return typeof(TValue);
        if (IsUnionValue)
            foreach (var type in typeof(TValue).GetGenericArguments())
                yield return type;
    }

    bool TryRead(IBindingDataType _found, out TValue _value)
    {
        _value = default;
        if (converter != null)
        {
            // Null reaches only a converter that accepts it.
            if (_found == null && !converter.CanConvertFromNull)
                return false;
            _value = IsUnionValue ? Union.Convert(converter, _found) : converter.Convert<TValue>(_found);
            return true;
        }
        if (_found is IBindingDataType<TValue> typed)
        {
            _value = typed.Value;
            return true;
        }
        var content = _found?.Value;
        if (content is TValue same)
            _value = same;
        else if (_found != null && IsUnionValue)
            _value = Union.Invoke(_found);
        else if (content is IUnion union)
            _value = (TValue)union.Value;
        else
            return false;
        return true;
    }

    static UnionValueCache<TValue> Union => _valueUnion ??= new UnionValueCache<TValue>();
}
