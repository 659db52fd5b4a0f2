namespace Vantor.SDK;

public static class Expression_ExtensionHelper
{
    /// <summary>Whether the formula exists and is not empty.</summary>
    public static bool IsDefinedExp(this Expression expression) => expression != null && expression.IsDefined();
}
