namespace Vantor.Engine;

/// <summary>Adds to a whole number: `!AddToVariable { Variable: $talks }`.</summary>
public sealed class AddToVariable : GraphAction
{
    public GraphValue<int> Variable = new(), Amount = 1;

    protected override void OnExecute()
    {
        Variable.Value += Amount.Value;
        End(true);
    }
}
