namespace Vantor.SDK;

/// <summary>The whole number in this field is the Index of a record in that mini database.</summary>
[AttributeUsage(AttributeTargets.Field)]
public class IdMiniDatabaseAttribute(Type type) : Attribute
{
    public Type Type { get; } = type;
}
