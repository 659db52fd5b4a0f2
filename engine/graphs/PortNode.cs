namespace Vantor.Engine;

/// <summary>The base of all graph nodes. A node declares its ports in <see cref="RegisterPorts"/>; its graph connects them.</summary>
public abstract class PortNode
{
    [Stored, Description("the name by which other rows refer to this node")]
    string label = "";

    [Stored, Description("the constants and variables written for value inputs")]
    Dictionary<string, GraphValue<object>> writtenInputs = [];

    List<Port>? ports;

    public PortGraph Graph { get; internal set; } = null!;
    public string Label { get => label; set => label = value; }

    /// <summary>The title used in messages.</summary>
    public virtual string name => GetType().Name;

    /// <summary>True for a node whose flow must come to an end node. The content check starts its search for dead ends here.</summary>
    public virtual bool NeedsEnd => false;

    /// <summary>True for a node that ends the run.</summary>
    public virtual bool IsEnd => false;

    /// <summary>All ports in the order of their registration.</summary>
    public IReadOnlyList<Port> Ports => AllPorts;

    internal Port? FirstFlowInput => AllPorts.Find(static port => port.IsFlowInput);

    List<Port> AllPorts
    {
        get
        {
            if (ports == null)
            {
                ports = [];
                RegisterPorts();
            }
            return ports;
        }
    }

    /// <summary>Returns the first port of that name, or null.</summary>
    public Port? Port(string field) => AllPorts.Find(port => port.FieldName == field);

    /// <summary>Returns the port of that name and direction, or null.</summary>
    public Port? Port(string field, PortDirection direction) => AllPorts.Find(port => port.FieldName == field && port.Direction == direction);

    /// <summary>Returns the value that arrives at an input, or the default of its type.</summary>
    public T? InputValue<T>(string field) => ValueConverters.Convert<T>(Port(field, PortDirection.Input)?.GetValue());

    /// <summary>Returns the value of one of this node's outputs.</summary>
    public virtual object? GetValue(Port port) => null;

    /// <summary>Gives a value input a constant or a variable. A connection takes precedence.</summary>
    public void SetInput(string field, GraphValue<object> value) => writtenInputs[field] = value;

    /// <summary>Registers the ports again after a change of fields. Ports that still exist keep their connections.</summary>
    public void RebuildPorts()
    {
        ports = null;
        if (Graph != null)
            Graph.ApplyLinks();
    }

    public override string ToString() => label.Length > 0 ? $"{name} '{label}'" : name;

    internal GraphValue<object>? WrittenInput(string field) => writtenInputs.GetValueOrDefault(field);

    /// <summary>Declares the ports with <see cref="AddPort"/>. All stored fields are filled by now.</summary>
    protected virtual void RegisterPorts() { }

    protected T AddPort<T>(T port) where T : Port
    {
        port.Node = this;
        AllPorts.Add(port);
        return port;
    }
}
