namespace Vantor.SDK;

/// <summary>The arguments of a function. On its own it has the value of the first.</summary>
public class MultiParameterList(List<IValue> parameters) : IValue
{
    public List<IValue> Parameters { get; } = parameters;

    public double Value
    {
        get
        {
            var value = 0.0;
            for (var i = Parameters.Count - 1; i >= 0; i--)
                value = Parameters[i].Value;
            return value;
        }
    }
}
