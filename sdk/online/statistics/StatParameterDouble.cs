namespace Vantor.SDK;

/// <summary>A parameter that the analytics platform receives as a floating-point number.</summary>
public class StatParameterDouble : StatParameter
{
    public StatParameterDouble(double value) => AsDouble = value;
    public StatParameterDouble(string name, double value) : this(value) => Name = name;
    public StatParameterDouble(KeyValuePair<string, double> pair) : this(pair.Key, pair.Value) { }

    /// <summary>0 when the text is not a number.</summary>
    public double AsDouble
    {
        get => double.TryParse(Value, NumberStyles.Float, CultureInfo.InvariantCulture, out var number) ? number : 0;
        set => Value = value.ToString(CultureInfo.InvariantCulture);
    }
}
