namespace Vantor.Engine;

/// <summary>Tests whether a variable has a value: `!CheckVariable { Variable: $talks, Value: 3, True: third }`. A flag counts as 0 or 1.</summary>
public sealed class CheckVariable : GraphCondition
{
    public GraphValue<int> Variable = new(), Value = 1;

    [Description("when above 0, the remainder of dividing the variable by this is tested")]
    public int Modulo;

    protected override bool Check() => (Modulo > 0 ? Variable.Value % Modulo : Variable.Value) == Value.Value;
}
