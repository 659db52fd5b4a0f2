namespace Vantor.SDK;

/// <summary>A parameter that the analytics platform receives as an integer.</summary>
public class StatParameterLong : StatParameter
{
    public StatParameterLong(long value) => AsLong = value;
    public StatParameterLong(string name, long value) : this(value) => Name = name;
    public StatParameterLong(KeyValuePair<string, long> pair) : this(pair.Key, pair.Value) { }

    /// <summary>0 when the text is not an integer.</summary>
    public long AsLong
    {
        get => long.TryParse(Value, NumberStyles.Integer, CultureInfo.InvariantCulture, out var number) ? number : 0;
        set => Value = value.ToString(CultureInfo.InvariantCulture);
    }
}
