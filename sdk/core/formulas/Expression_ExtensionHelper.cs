namespace Vantor.SDK;

public static class Expression_ExtensionHelper
{
    /// <summary>Whether there is a formula with a text.</summary>
    public static bool IsDefinedExp(this Expression expression) => expression != null && expression.IsDefined();
}
