namespace Vantor.Engine;

/// <summary>A node that calls one function when a flow arrives, offers the result as "Value" and hands the flow on.</summary>
public abstract class CallableNode<TResult> : FlowNode
{
    TResult? result;

    /// <param name="agent">The input "Agent", or else the object that runs the graph.</param>
    protected abstract TResult Invoke(SceneObject agent);

    protected override void RegisterPorts()
    {
        var agent = ValueInput<SceneObject>("Agent");
        var output = FlowOutput("Out");
        FlowInput("In", flow =>
        {
            result = Invoke(agent.value is { } given && given != null ? given : Graph.Owner.SceneObject);
            output.Call(flow);
        });
        ValueOutput("Value", () => result);
    }
}
