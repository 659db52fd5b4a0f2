namespace Vantor.SDK;

/// <summary>Hides the arguments of the formula in this field from designers.</summary>
[AttributeUsage(AttributeTargets.Field)]
public class ExpressionHideArgumentsAttribute : Attribute;
