namespace Vantor.Engine;

/// <summary>A former name of a stored field, still read from older data.</summary>
[AttributeUsage(AttributeTargets.Field, AllowMultiple = true)]
public sealed class StoredAsAttribute(string formerName) : Attribute
{
    public string FormerName { get; } = formerName;
}
