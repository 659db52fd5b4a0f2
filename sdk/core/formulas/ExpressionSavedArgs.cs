namespace Vantor.SDK;

/// <summary>A formula with its own stored arguments. The arguments of a call override them.</summary>
public class ExpressionSavedArgs : Expression
{
    public List<Arg> SavedArguments = [];

    public ExpressionSavedArgs() { }

    public ExpressionSavedArgs(string formula) : base(formula) { }

    protected override void BeforeEvaluation() => ApplyArguments(SavedArguments);
}
