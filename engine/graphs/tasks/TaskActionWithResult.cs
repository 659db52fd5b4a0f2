namespace Vantor.Engine;

/// <summary>Runs one action over frames. The flow then leaves through "Success" or "Failure", and after that through "Then".</summary>
public sealed class TaskActionWithResult : FlowNode
{
    [Stored] GraphAction? action;

    FlowOutput onSuccess = null!, onFail = null!, onAny = null!;
    bool result;

    public GraphAction? Action
    {
        get => action;
        set
        {
            if (action == value)
                return;
            action = value;
            RebuildPorts();
        }
    }

    public override string name => action?.GetType().Name ?? "Action";

    protected override void RegisterPorts()
    {
        FlowInput(" ", Begin);
        onSuccess = FlowOutput("Success");
        onFail = FlowOutput("Failure", isOptional: true);
        onAny = FlowOutput("Then", isOptional: true);
        ValueOutput("Result", () => result);
    }

    protected internal override void OnGraphStopped() => action?.Interrupt();

    protected internal override void OnGraphPaused() => action?.Pause();

    void Begin(Flow flow)
    {
        if (Status == NodeStatus.Running)
            return;
        result = false;
        if (action == null)
            Leave(true, flow);
        else
            StartCoroutine(Run(action, flow));
    }

    IEnumerator Run(GraphAction running, Flow flow)
    {
        int run = Graph.RunNumber;
        Status = NodeStatus.Running;
        NodeStatus outcome;
        while ((outcome = running.Run()) == NodeStatus.Running)
            yield return null;
        // The action may have stopped the graph.
        if (Graph.RunNumber != run)
            yield break;
        // The status changes before the flow leaves, because the flow may come back to this node.
        Status = NodeStatus.Resting;
        Leave(outcome is NodeStatus.Success or NodeStatus.Optional, flow);
    }

    void Leave(bool success, Flow flow)
    {
        result = success;
        (success ? onSuccess : onFail).Call(flow);
        onAny.Call(flow);
    }
}
