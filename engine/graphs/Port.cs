namespace Vantor.Engine;

/// <summary>A named input or output of a node. It carries either the flow of its graph or a value.</summary>
public class Port(string fieldName, PortDirection direction, Type valueType, bool isFlow)
{
    internal readonly List<Port> connections = [];

    public PortNode Node { get; internal set; } = null!;
    public string FieldName { get; } = fieldName;
    public PortDirection Direction { get; } = direction;
    public Type ValueType { get; } = valueType;
    public bool IsFlow { get; } = isFlow;

    /// <summary>True for a flow output that leads nowhere unless the text names a target. All others lead to the next row.</summary>
    public bool IsOptional { get; init; }

    /// <summary>Reads a constant that designers write as a name, such as the id of an item. Null uses the port's type.</summary>
    public TextFormAttribute? TextForm { get; init; }

    /// <summary>The ports at the other ends, in the order in which they were connected.</summary>
    public IReadOnlyList<Port> Connections => connections;

    public bool IsConnected => connections.Count > 0;
    public bool IsFlowInput => IsFlow && Direction == PortDirection.Input;
    public bool IsFlowOutput => IsFlow && Direction == PortDirection.Output;

    /// <summary>Returns the value that an output gives, or the value that arrives at an input. Null when nothing arrives.</summary>
    public virtual object? GetValue()
    {
        if (Direction == PortDirection.Output)
            return Node.GetValue(this);
        return IsConnected ? connections[0].GetValue() : Node.WrittenInput(FieldName)?.Value;
    }
}
