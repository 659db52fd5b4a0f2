namespace Vantor.SDK;

/// <summary>Marks an enumeration whose members come from marked classes: see <see cref="AutoEnumElementAttribute"/>.</summary>
[AttributeUsage(AttributeTargets.Class | AttributeTargets.Enum)]
public class AutoEnumAttribute(AutoEnumAttribute.AutoEnumType _enumType = AutoEnumAttribute.AutoEnumType.EnumFlags) : Attribute
{
    public enum AutoEnumType
    {
        Enum = 0,
        EnumFlags = 1,
        CustomEnum = 2,
    }

    public AutoEnumType EnumType { get; } = _enumType;
}
