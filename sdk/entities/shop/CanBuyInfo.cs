namespace Vantor.SDK;

/// <summary>Whether an entity type can be bought, with a message that says why not.</summary>
public readonly struct CanBuyInfo(CanBuyResult type, string message) : IEquatable<CanBuyInfo>
{
    /// <summary>The message is the name of the lowest flag that is set.</summary>
    public CanBuyInfo(CanBuyResult type) : this(type, Enum.GetName((CanBuyResult)((int)type & -(int)type)) ?? "") { }

    public CanBuyResult Type { get; } = type;
    public string Message { get; } = message;

    public static implicit operator CanBuyInfo(CanBuyResult type) => new(type);
    public static implicit operator CanBuyResult(CanBuyInfo info) => info.Type;
    public static bool operator ==(CanBuyInfo left, CanBuyInfo right) => left.Equals(right);
    public static bool operator !=(CanBuyInfo left, CanBuyInfo right) => !left.Equals(right);

    public bool HasFlag(CanBuyResult flag) => (Type & flag) == flag;

    public bool Equals(CanBuyInfo other) => Type == other.Type;

    public override bool Equals(object obj) => obj is CanBuyInfo other && Equals(other);

    public override int GetHashCode() => HashCode.Combine(Type, Message);
}
