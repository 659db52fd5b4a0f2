/*
 * Checks the flows of the graphs in a content report. FindProblems compares three sets that Reach
 * collects: rows that some start leads to, rows whose flow must end, and rows from which an end
 * can be reached. Run passes on the findings for nodes whose line the report knows.
 */
namespace Vantor.Engine;

/// <summary>Finds rows that never run, and flows that never come to an end.</summary>
sealed class GraphCheck : ContentCheck
{
    public override string Rule => "A flow leads to every row of a graph, and every talk or interaction can come to its end.";

    public override void Run(ContentReport report)
    {
        // A graph that is met again, by either of the two searches below, is not reported twice.
        var checkedGraphs = new HashSet<PortGraph>();
        foreach (var (path, asset) in report.Assets)
            if (asset is PortGraph graph)
                Check(path, graph);
        report.ForEach<PortGraph>(Check);

        void Check(string path, PortGraph graph)
        {
            if (checkedGraphs.Add(graph))
                foreach (var (node, problem) in FindProblems(graph))
                    if (report.KnowsLineOf(node))
                        report.Add(path, node, "", $"{node}: {problem}");
        }
    }

    static IEnumerable<(PortNode, string)> FindProblems(PortGraph graph)
    {
        var all = new List<PortNode>(graph.Nodes);
        // Rows without a flow input count as starts, so rows that only give values are not
        // reported as unreached.
        var running = Reach(all.FindAll(node => node == graph.FirstNode || node.FirstFlowInput == null), PortDirection.Output);
        var mustEnd = Reach(all.FindAll(node => node == graph.FirstNode || node.NeedsEnd), PortDirection.Output);
        var canEnd = Reach(all.FindAll(static node => node.IsEnd), PortDirection.Input);
        // A row gets only its first problem. If one exit of a choice leads to an end and another
        // is open, the row is in canEnd, so only the last test finds the open exit.
        foreach (var node in all)
            if (!running.Contains(node))
                yield return (node, "no flow leads to this row");
            else if (mustEnd.Contains(node) && !canEnd.Contains(node))
                yield return (node, "this is a dead end: no way leads from here to an end");
            else if (mustEnd.Contains(node) && FindOpenExit(node) is { } exit)
                yield return (node, $"this is a dead end: '{exit.FieldName}' leads nowhere");
    }

    /// <summary>Returns an ordinary exit without a target, unless an optional exit carries the flow on in its place.</summary>
    static Port? FindOpenExit(PortNode node)
    {
        var exits = new List<Port>(node.Ports).FindAll(static port => port.IsFlowOutput);
        // A connected optional exit excuses all open ones; an unconnected optional exit is no
        // problem in itself.
        return exits.Exists(static port => port.IsOptional && port.IsConnected) ? null : exits.Find(static port => !port.IsOptional && !port.IsConnected);
    }

    /// <summary>Returns the nodes and all others that flows join them to, forwards through outputs or backwards through inputs.</summary>
    static HashSet<PortNode> Reach(List<PortNode> starts, PortDirection direction)
    {
        // The starts belong to the result. Only newly added nodes are pushed, so the search also
        // ends in graphs with loops.
        var reached = new HashSet<PortNode>(starts);
        var open = new Stack<PortNode>(starts);
        while (open.TryPop(out var node))
            foreach (var port in node.Ports)
                if (port.IsFlow && port.Direction == direction)
                    foreach (var other in port.Connections)
                        if (reached.Add(other.Node))
                            open.Push(other.Node);
        return reached;
    }
}
