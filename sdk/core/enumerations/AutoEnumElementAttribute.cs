namespace Vantor.SDK;

/// <summary>Marks a class that stands for a member of an enumeration.</summary>
[AttributeUsage(AttributeTargets.Class)]
public class AutoEnumElementAttribute(string _enumName, string _valueName, bool _isDefault) : Attribute
{
    readonly string valueName = _valueName?.Replace(" ", "");

    public AutoEnumElementAttribute(string _enumName, bool _isDefault) : this(_enumName, null, _isDefault) { }

    public string EnumName { get; } = _enumName;
    public bool IsDefault { get; } = _isDefault;

    /// <summary>The member's name: the class's own unless one was given.</summary>
    public string GetValueName(Type _ownerType) => valueName ?? _ownerType.Name;
}
