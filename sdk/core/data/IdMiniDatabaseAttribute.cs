namespace Vantor.SDK;

/// <summary>Marks an integer field that holds the Index of a record in that mini database.</summary>
[AttributeUsage(AttributeTargets.Field)]
public class IdMiniDatabaseAttribute(Type type) : Attribute
{
    public Type Type { get; } = type;
}
