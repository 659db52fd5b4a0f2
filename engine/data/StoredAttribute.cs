namespace Vantor.Engine;

/// <summary>Stores a field that is not public. Write it as `[field: Stored]` to store an automatic property.</summary>
[AttributeUsage(AttributeTargets.Field)]
public sealed class StoredAttribute(string? name = null) : Attribute
{
    /// <summary>The name in designer data, when it is not the field's own.</summary>
    public string? Name { get; } = name;
}
