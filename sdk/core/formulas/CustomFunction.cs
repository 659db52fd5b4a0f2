namespace Vantor.SDK;

/// <summary>A call of a function, or a constant when it has no arguments.</summary>
public class CustomFunction(string name, Func<double[], double> function, List<IValue> arguments) : IValue
{
    // The array is reused, so that evaluating a formula allocates nothing.
    readonly double[] values = new double[arguments.Count];

    public string Name { get; } = name;

    public double Value
    {
        get
        {
            for (var i = values.Length - 1; i >= 0; i--)
                values[i] = arguments[i].Value;
            return function(values);
        }
    }
}
