namespace Vantor.SDK;

/// <summary>
/// A value of an extensible enumeration: its members are the public static fields of its class, and equal underlying
/// values mean the same member.
/// </summary>
public interface IEnum
{
    object Value { get; }

    /// <summary>A line of source code that creates this value.</summary>
    string GetDefinitionLine { get; }
}

public interface IEnum<TValue> : IEnum, IComparable
{
    new TValue Value { get; }

    object IEnum.Value => Value;
}
