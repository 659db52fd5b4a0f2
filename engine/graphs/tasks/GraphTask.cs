namespace Vantor.Engine;

/// <summary>The base of actions and conditions, which both flow graphs and dialogue trees can hold as rows.</summary>
public abstract class GraphTask
{
    [Stored("agent"), Description("a $variable with the object that the task works on; without it, the object that runs the graph")]
    GraphValue<object> agentSource = new();

    /// <summary>The graph that the task belongs to, from its first start on.</summary>
    public Graph Graph { get; internal set; } = null!;

    /// <summary>The component that runs the graph.</summary>
    public SceneComponent ownerAgent => Graph.Owner;

    /// <summary>One line that says what the task does.</summary>
    public virtual string info => GetType().Name;

    public override string ToString() => info;

    internal virtual void OnGraphStarted() { }
    internal virtual void OnGraphStopped() { }

    /// <summary>Looks up the agent before the task runs. False fails the task.</summary>
    private protected virtual bool FindAgent() => true;

    private protected bool TryFindAgent<TAgent>(out TAgent agent) where TAgent : class
    {
        agent = ValueConverters.Convert<TAgent>(agentSource.IsBound ? agentSource.Value : ownerAgent)!;
        if (agent == null && !agentSource.IsBound)
            agent = ownerAgent.SceneObject.GetBelow<TAgent>()!;
        if (agent == null)
            EngineLog.Warning($"'{info}' in the graph '{Graph.ObjectName}' has no {typeof(TAgent).Name} to work on.", ownerAgent);
        return agent != null;
    }
}
