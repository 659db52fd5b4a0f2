namespace Vantor.Engine;

/// <summary>A port through which a node hands the flow on.</summary>
public sealed class FlowOutput(string name) : Port(name, PortDirection.Output, typeof(Flow), true)
{
    /// <summary>Runs the connected nodes inside this call. Nothing happens when the graph is not running.</summary>
    public void Call(Flow flow = default)
    {
        var graph = (Graph)Node.Graph;
        int run = graph.RunNumber;
        foreach (var input in connections)
            if (graph.RunNumber == run)
                graph.Send((FlowInput)input, flow);
    }
}
