namespace Vantor.SDK;

/// <summary>The kind of a sender. Any module may add values.</summary>
public struct SenderEnum : IEnumAuto<string>, IEquatable<SenderEnum>, IMadeFromText
{
    public static readonly SenderEnum
        Null = new(""),
        Unknown = new("Unknown"),
        Entity = new("Entity"),
        Event = new("Event"),
        UI = new("UI");

    string value;

    public SenderEnum(string _value) => value = _value;

    public readonly string Value => value ?? "";

    public readonly string GetDefinitionLine => $"new (\"{Value}\")";

    /// <summary>A member's value is its own name.</summary>
    public readonly string GetValue(string _fieldName, string _currentValue) => _fieldName;

    public readonly IEnumerable<KeyValuePair<string, string>> GetAutoValues() => [];

    public readonly int CompareTo(object _obj) => _obj is SenderEnum other ? string.CompareOrdinal(Value, other.Value) : 0;

    public readonly bool Equals(SenderEnum _other) => Value == _other.Value;

    public override readonly bool Equals(object obj) => obj is SenderEnum other && Equals(other);

    public override readonly int GetHashCode() => Value.GetHashCode();

    public override readonly string ToString() => Value;

    public static bool operator ==(SenderEnum _l, SenderEnum _r) => _l.Equals(_r);

    public static bool operator !=(SenderEnum _l, SenderEnum _r) => !_l.Equals(_r);

    void IMadeFromText.MakeFromText(string text) => value = text;
}
