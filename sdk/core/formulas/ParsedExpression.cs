namespace Vantor.SDK;

/// <summary>A formula ready to be evaluated with the present values of its parameters.</summary>
public class ParsedExpression : IValue
{
    public Dictionary<string, Parameter> Parameters { get; } = [];

    public IValue ExpressionTree { get; internal set; }

    public double Value => ExpressionTree.Value;

    /// <summary>Throws a <see cref="ParseException"/> for an invalid formula.</summary>
    public static ParsedExpression Parse(string text) => new ExpressionParser().EvaluateExpression(text);
}
