namespace Vantor.Engine;

/// <summary>A field of a node or task that holds a constant, or stands for a variable when designers write `$name`.</summary>
public sealed class GraphValue<T> : GraphValue, IReadFromData
{
    [Stored] T? constant;

    public GraphValue() { }

    public GraphValue(T? value) => constant = value;

    /// <summary>A variable that does not exist reads as the default, and writing adds it to the graph.</summary>
    public T? Value
    {
        get => IsBound ? ValueConverters.Convert<T>(Variables?.Get(variable)?.Value) : constant;
        set
        {
            if (IsBound)
                Variables?.Set(variable, value);
            else
                constant = value;
        }
    }

    /// <summary>Returns a value that stands for the variable of that name.</summary>
    public static GraphValue<T> Of(string variableName) => new() { variable = variableName };

    public static implicit operator GraphValue<T>(T value) => new(value);

    public override string ToString() => IsBound ? "$" + variable : constant?.ToString() ?? "none";

    void IReadFromData.ReadFromData(DataNode node, DataReader reader, string field)
    {
        variable = VariableIn(node) ?? "";
        if (!IsBound && reader.Read(typeof(T), node, null, field) is var value && value != DataReader.Failed)
            constant = (T?)value;
    }
}
