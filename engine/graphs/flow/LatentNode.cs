namespace Vantor.Engine;

/// <summary>A node whose work takes several frames. A flow that arrives while it runs is dropped.</summary>
public abstract class LatentNode : FlowNode
{
    GraphRoutine? routine;
    FlowOutput finished = null!;

    /// <summary>False for a node that leaves through exits of its own; "Finish" then does not lead to the next row.</summary>
    protected virtual bool LeavesThroughFinish => true;

    /// <summary>The work, as a coroutine.</summary>
    protected abstract IEnumerator Invoke();

    /// <summary>Runs when the work has ended or was interrupted, before the flow leaves through "Finish".</summary>
    protected virtual void OnEnded(bool isInterrupted) { }

    protected override void RegisterPorts()
    {
        FlowInput("In", Begin);
        finished = FlowOutput("Finish", !LeavesThroughFinish);
    }

    /// <summary>Ends the work early. The flow does not leave through "Finish".</summary>
    public void Interrupt()
    {
        if (Status != NodeStatus.Running)
            return;
        routine?.Stop();
        Status = NodeStatus.Resting;
        OnEnded(true);
    }

    protected internal override void OnGraphStopped() => Interrupt();

    void Begin(Flow flow)
    {
        if (Status == NodeStatus.Running)
            return;
        Status = NodeStatus.Running;
        routine = StartCoroutine(Run(flow));
    }

    IEnumerator Run(Flow flow)
    {
        yield return Invoke();
        Status = NodeStatus.Resting;
        OnEnded(false);
        finished.Call(flow);
    }
}
