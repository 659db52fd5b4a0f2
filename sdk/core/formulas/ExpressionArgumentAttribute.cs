namespace Vantor.SDK;

/// <summary>Documents an argument that the formula in this field may use.</summary>
[AttributeUsage(AttributeTargets.Field, AllowMultiple = true)]
public class ExpressionArgumentAttribute(string Key, double DefaultValue = 0, string Tooltip = null) : Attribute
{
    public string Key { get; } = Key;
    public double DefaultValue { get; } = DefaultValue;
    public string Tooltip { get; } = Tooltip;
}
