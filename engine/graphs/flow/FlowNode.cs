namespace Vantor.Engine;

/// <summary>A node of a <see cref="Engine.Graph"/>. A node that waits for something sets its status to Running until it hands the flow on.</summary>
public abstract class FlowNode : PortNode
{
    public new Graph Graph => (Graph)base.Graph;

    public NodeStatus Status { get; set; } = NodeStatus.Resting;

    /// <summary>Runs for every node before the start of the graph returns.</summary>
    protected internal virtual void OnGraphStarted() { }

    /// <summary>Runs after all nodes have had <see cref="OnGraphStarted"/>; flows may start here.</summary>
    protected internal virtual void AfterGraphStarted() { }

    protected internal virtual void OnGraphStopped() { }
    protected internal virtual void OnGraphPaused() { }
    protected internal virtual void OnGraphResumed() { }

    /// <summary>Starts a routine that ends with the graph. An exception in it stops the graph with failure.</summary>
    protected GraphRoutine StartCoroutine(IEnumerator routine) => Graph.StartCoroutine(routine);

    protected FlowInput FlowInput(string name, Action<Flow> handler) => AddPort(new FlowInput(name, handler));

    /// <summary>Adds an exit. An optional one, such as "Failed", does not lead to the next row by itself.</summary>
    protected FlowOutput FlowOutput(string name, bool isOptional = false) => AddPort(new FlowOutput(name) { IsOptional = isOptional });

    protected ValueInput<T> ValueInput<T>(string name, T? fallback = default) => AddPort(new ValueInput<T>(name, fallback));

    protected ValueOutput<T> ValueOutput<T>(string name, Func<T?> getter) => AddPort(new ValueOutput<T>(name, getter));
}
