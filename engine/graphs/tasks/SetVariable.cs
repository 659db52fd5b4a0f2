namespace Vantor.Engine;

/// <summary>Gives a variable a value: `!SetVariable { Variable: $buried, Value: true }`.</summary>
public sealed class SetVariable : GraphAction
{
    public GraphValue<object> Variable = new(), Value = new();

    protected override void OnExecute()
    {
        Variable.Value = Value.Value;
        End(true);
    }
}
