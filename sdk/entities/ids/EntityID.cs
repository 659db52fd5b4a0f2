namespace Vantor.SDK;

/// <summary>
/// The 16-bit id of an entity. Bit 0 is set when designers placed the entity, bits 1 to 14 hold its local number, and bit 15 is set when
/// all scenes share it. The value 0 means that the entity has no id yet.
/// </summary>
public struct EntityID(ushort _id, bool _isDefault, bool _isGlobal)
{
    public const ushort Max = ushort.MaxValue, MaxLocalID = 16383;

    static readonly PackedLayoutPosition_USHORT idMask = new(14, 1), defaultMask = new(1, 0), globalMask = new(1, 15);

    public ushort ID = _id;
    public bool IsDefault = _isDefault, IsGlobal = _isGlobal;

    public EntityID(ushort _value) : this(GetID(_value), GetDefault(_value), GetGlobal(_value)) { }

    public readonly ushort GetValue() => GetValue(ID, IsDefault, IsGlobal);

    public override readonly string ToString() => AsText(GetValue());

    public static ushort GetValue(ushort _id, bool _isDefault, bool _isGlobal) => SetGlobal(SetDefault(SetID(0, _id), _isDefault), _isGlobal);

    public static ushort GetID(ushort _value) => idMask.Get(_value);
    public static bool GetDefault(ushort _value) => defaultMask.Get(_value) != 0;
    public static bool GetGlobal(ushort _value) => globalMask.Get(_value) != 0;

    public static ushort SetID(ushort _value, ushort _type) => idMask.Set(_value, _type);
    public static ushort SetDefault(ushort _value, bool _isDefault) => defaultMask.Set(_value, _isDefault);
    public static ushort SetGlobal(ushort _value, bool _isGlobal) => globalMask.Set(_value, _isGlobal);

    public static bool IsSameID(ushort _value1, ushort _value2) => idMask.Compare(_value1, _value2);
    public static bool IsSameDefault(ushort _value1, ushort _value2) => defaultMask.Compare(_value1, _value2);
    public static bool IsSameGlobal(ushort _value1, ushort _value2) => globalMask.Compare(_value1, _value2);

    public static string AsText(ushort _value) =>
        $"Packed ID: {_value}. ID: {GetID(_value)}. IsDefault: {(GetDefault(_value) ? "true" : "false")}. IsGlobal: {(GetGlobal(_value) ? "true" : "false")}";

    public static string AsBinary(ushort _value) => Convert.ToString(_value, 2);
}
