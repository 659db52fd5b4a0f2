namespace Vantor.SDK;

/// <summary>A value that travels with an event. A plain string converts to a parameter without a name.</summary>
public class StatParameter
{
    public string Name = "";
    public string Value;

    public StatParameter() { }
    public StatParameter(string value) => Value = value;
    public StatParameter(string name, string value) => (Name, Value) = (name, value);
    public StatParameter(KeyValuePair<string, string> pair) : this(pair.Key, pair.Value) { }

    public bool HasName => !string.IsNullOrWhiteSpace(Name);
    public bool HasValue => !string.IsNullOrWhiteSpace(Value);

    public static implicit operator StatParameter(string value) => new(value);
    public static explicit operator string(StatParameter parameter) => parameter.Value;
}
