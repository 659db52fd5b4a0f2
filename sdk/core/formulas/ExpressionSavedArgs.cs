namespace Vantor.SDK;

/// <summary>A formula that brings arguments of its own. Those of a call overrule them.</summary>
public class ExpressionSavedArgs : Expression
{
    public List<Arg> SavedArguments = [];

    public ExpressionSavedArgs() { }

    public ExpressionSavedArgs(string formula) : base(formula) { }

    protected override void BeforeEvaluation() => ApplyArguments(SavedArguments);
}
