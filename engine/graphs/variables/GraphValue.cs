namespace Vantor.Engine;

/// <summary>The base of <see cref="GraphValue{T}"/>, through which a graph binds all values of its nodes.</summary>
public abstract class GraphValue
{
    [Stored] private protected string variable = "";

    /// <summary>True when it stands for a variable, false when it holds a constant.</summary>
    public bool IsBound => variable.Length > 0;

    internal VariableSet? Variables { get; set; }

    /// <summary>Returns the name in a text such as `$talks`, or null for any other text.</summary>
    internal static string? VariableIn(DataNode text) => !text.IsQuoted && text.Text.StartsWith('$') ? text.Text[1..] : null;
}
