namespace Vantor.SDK;

/// <summary>The formula in this field may be left out.</summary>
[AttributeUsage(AttributeTargets.Field)]
public class ExpressionOptionalAttribute(string DefaultValue = null) : Attribute
{
    public string DefaultValue { get; } = DefaultValue;
}
