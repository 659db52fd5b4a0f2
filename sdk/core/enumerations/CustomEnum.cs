/*
 * Wraps one underlying value, so that a class with static fields can act as an enumeration.
 * Equality, the hash code and the conversion to TValue rest on the value field alone, and the
 * class of the instance plays no part in them. Text from designers enters through MakeFromText,
 * which looks for a member of that name before it tries the text as a value. The IConvertible
 * methods pass their calls on to the value.
 */
using System.Runtime.CompilerServices;

namespace Vantor.SDK;

/// <summary>
/// Base of the extensible enumerations that are classes. A derived class needs a constructor without arguments and one
/// with the underlying value, and declares each member as a public static read-only field.
/// </summary>
public class CustomEnum<TValue> : IEnum<TValue>, IConvertible, IMadeFromText
{
    /// <summary>
    /// MakeFromText assigns this after construction, so it cannot be read-only. The hash code
    /// follows it, so it must not change while the instance is a dictionary key.
    /// </summary>
    [Stored, StoredAs("Value")] TValue value;

    public CustomEnum() { }

    public CustomEnum(TValue _value) => value = _value;

    public virtual TValue Value => value;

    /// <summary>The name of the member with this value, or an empty text.</summary>
    public string TypeName => IEnumUtilities.GetName(this);

    public virtual string GetDefinitionLine => value is string ? $"new {GetType().Name}(\"{value}\")" : $"new {GetType().Name}({value})";

    public override string ToString() => value?.ToString() ?? "null";

    /// <summary>
    /// Instances of two different derived classes are equal when they share TValue and hold the
    /// same value.
    /// </summary>
    public override bool Equals(object _obj) => _obj is CustomEnum<TValue> other && Same(value, other.value);

    public override int GetHashCode() => value?.GetHashCode() ?? 0;

    /// <summary>Returns 0 for an object that cannot be compared.</summary>
    public virtual int CompareTo(object obj) =>
        value is IComparable comparable && obj is IEnum<TValue> other ? comparable.CompareTo(other.Value) : 0;

    /// <summary>
    /// A null instance converts to the default, which is 0 for an int, yet comparing that null
    /// instance with 0 by == gives false.
    /// </summary>
    public static implicit operator TValue(CustomEnum<TValue> _value) => _value is null ? default : _value.value;

    /// <summary>
    /// The result is a plain CustomEnum, so casting it further to a derived class throws.
    /// </summary>
    public static explicit operator CustomEnum<TValue>(TValue _value) => new(_value);

    // The priority resolves comparisons with null, which matches both operand types.
    [OverloadResolutionPriority(1)]
    public static bool operator ==(CustomEnum<TValue> _l, CustomEnum<TValue> _r) => _l is null ? _r is null : _l.Equals(_r);

    [OverloadResolutionPriority(1)]
    public static bool operator !=(CustomEnum<TValue> _l, CustomEnum<TValue> _r) => !(_l == _r);

    /// <summary>
    /// Only a null instance equals a null _r; an instance that holds a null value does not.
    /// </summary>
    public static bool operator ==(CustomEnum<TValue> _l, TValue _r) =>
        _l is null || _r is null ? _l is null && _r is null : Same(_l.value, _r);

    public static bool operator !=(CustomEnum<TValue> _l, TValue _r) => !(_l == _r);

    public static bool operator ==(TValue _l, CustomEnum<TValue> _r) => _r == _l;

    public static bool operator !=(TValue _l, CustomEnum<TValue> _r) => !(_r == _l);

    static bool Same(TValue a, TValue b) => EqualityComparer<TValue>.Default.Equals(a, b);

    /// <summary>Designers write a member's name, or the underlying value.</summary>
    void IMadeFromText.MakeFromText(string text)
    {
        // The cast of null selects the indexer from name to member, since a bare null would also
        // fit the one from value to name. Names win over values: if the member Red holds "r", the
        // text "Red" stores "r".
        if (IEnumUtilities.GetInfo(GetType())[text, (object)null] is IEnum<TValue> member)
            value = member.Value;
        else if (!ExSystemObject.TryCast(text, out value))
            throw new FormatException($"'{text}' is no {GetType().Name}: {string.Join(", ", IEnumUtilities.GetNames(GetType()))}");
    }

    /// <summary>
    /// Null when the value is null or its type does not implement IConvertible. The conversions
    /// below then return a default, such as 0 from ToInt32, instead of throwing. A convertible
    /// value can still throw, as the text "abc" does in ToInt32.
    /// </summary>
    IConvertible Convertible => value as IConvertible;

    public TypeCode GetTypeCode() => Convertible?.GetTypeCode() ?? TypeCode.Empty;
    public bool ToBoolean(IFormatProvider provider) => Convertible?.ToBoolean(provider) ?? default;
    public char ToChar(IFormatProvider provider) => Convertible?.ToChar(provider) ?? default;
    public sbyte ToSByte(IFormatProvider provider) => Convertible?.ToSByte(provider) ?? default;
    public byte ToByte(IFormatProvider provider) => Convertible?.ToByte(provider) ?? default;
    public short ToInt16(IFormatProvider provider) => Convertible?.ToInt16(provider) ?? default;
    public ushort ToUInt16(IFormatProvider provider) => Convertible?.ToUInt16(provider) ?? default;
    public int ToInt32(IFormatProvider provider) => Convertible?.ToInt32(provider) ?? default;
    public uint ToUInt32(IFormatProvider provider) => Convertible?.ToUInt32(provider) ?? default;
    public long ToInt64(IFormatProvider provider) => Convertible?.ToInt64(provider) ?? default;
    public ulong ToUInt64(IFormatProvider provider) => Convertible?.ToUInt64(provider) ?? default;
    public float ToSingle(IFormatProvider provider) => Convertible?.ToSingle(provider) ?? default;
    public double ToDouble(IFormatProvider provider) => Convertible?.ToDouble(provider) ?? default;
    public decimal ToDecimal(IFormatProvider provider) => Convertible?.ToDecimal(provider) ?? default;
    public DateTime ToDateTime(IFormatProvider provider) => Convertible?.ToDateTime(provider) ?? default;
    public string ToString(IFormatProvider provider) => Convertible?.ToString(provider);
    public object ToType(Type conversionType, IFormatProvider provider) => Convertible?.ToType(conversionType, provider);
}
