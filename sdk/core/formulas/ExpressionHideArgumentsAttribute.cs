namespace Vantor.SDK;

/// <summary>The arguments of the formula in this field are no concern of designers.</summary>
[AttributeUsage(AttributeTargets.Field)]
public class ExpressionHideArgumentsAttribute : Attribute;
