namespace Vantor.SDK;

/// <summary>A node of a talk. It is active from entering to exiting, and every step of the talk calls <see cref="Do"/> of each active node.</summary>
public abstract class BaseConversationNode : PortNode
{
    protected const string EnterPort = "enter", ExitPort = "exit";

    [Stored, Description("names a question in a saved talk")]
    string tag = "";

    public string Tag { get => tag; set => tag = value; }
    public Conversation Owner => Graph as Conversation;

    /// <summary>Returns the name of a numbered port, such as "answer 0".</summary>
    public static string NumberedPort(string fieldName, int index) => $"{fieldName} {index}";

    public abstract void Do();

    /// <summary>Makes the node active and lets it act. Nothing happens when it is active already.</summary>
    public void Enter()
    {
        if (Owner.ActiveNodes.Contains(this))
            return;
        Owner.CountEntry();
        Owner.ActiveNodes.Add(this);
        Init();
        Do();
    }

    public void Exit()
    {
        Deinit();
        Owner.ActiveNodes.Remove(this);
    }

    /// <summary>Exits, and enters the nodes at all exits.</summary>
    public virtual void Complete()
    {
        Exit();
        foreach (var port in Ports)
            if (port.IsFlowOutput)
                EnterAllNodes(port);
    }

    /// <summary>Returns false when the port is missing or not connected.</summary>
    public bool EnterAllNodes(Port port)
    {
        foreach (var other in port?.Connections ?? [])
            (other.Node as BaseConversationNode)?.Enter();
        return port is { IsConnected: true };
    }

    /// <summary>Returns false when the port is missing or not connected.</summary>
    public bool EnterFirstNode(Port port)
    {
        if (port is not { IsConnected: true })
            return false;
        (port.Connections[0].Node as BaseConversationNode)?.Enter();
        return true;
    }

    /// <summary>Calls the action with the port of that name, or with each numbered one. Returns whether any call returned true.</summary>
    public bool EnterNodeByName(string portName, Func<Port, bool> action, bool isDynamicPortList = false)
    {
        if (!isDynamicPortList)
            return GetPortSafety(portName) is { } single && action(single);
        var entered = false;
        foreach (var port in GetDynamicPortList(portName))
            entered |= action(port);
        return entered;
    }

    public bool EnterAllNodes(string portName, bool isDynamicPortList = false) => EnterNodeByName(portName, EnterAllNodes, isDynamicPortList);

    public bool EnterFirstNode(string portName) => EnterNodeByName(portName, EnterFirstNode);

    /// <summary>Returns the numbered ports of that name, up to the first missing number.</summary>
    public Port[] GetDynamicPortList(string portName)
    {
        var ports = new List<Port>();
        while (Port(NumberedPort(portName, ports.Count)) is { } port)
            ports.Add(port);
        return [.. ports];
    }

    public Port GetPortSafety(string portName) => string.IsNullOrWhiteSpace(portName) ? null : Port(portName);

    protected virtual void Init() { }
    protected virtual void Deinit() { }

    /// <summary>Most nodes have one entrance and one exit.</summary>
    protected override void RegisterPorts()
    {
        AddEntrance();
        AddExit(ExitPort);
    }

    protected void AddEntrance() => AddPort(new Port(EnterPort, PortDirection.Input, typeof(ConversationPort), true));

    protected void AddExit(string portName) => AddPort(new Port(portName, PortDirection.Output, typeof(ConversationPort), true));

    protected void AddValuePort<T>(string portName, PortDirection direction) => AddPort(new Port(portName, direction, typeof(T), false));
}
