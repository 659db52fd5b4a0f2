/*
 * Builds a graph from its written rows in two passes. Read first makes all nodes and collects
 * their labels, then connects them, so that a row can name a label further down. ConnectRow passes
 * flow targets to Lead and value sources to Feed, which calls ConnectRow again for nodes written
 * in place. Mistakes are reported, and reading goes on with the rest.
 */
namespace Vantor.Engine;

/// <summary>Turns the rows of a text into nodes and connects them. A flow goes on to the next row unless the row names another target.</summary>
sealed class GraphReader(PortGraph graph, DataReader reader)
{
    readonly Dictionary<PortNode, GraphRow> texts = [];
    readonly Dictionary<string, PortNode> labels = [];

    public void Read(DataNode list)
    {
        if (list.Kind != DataKind.List)
        {
            DataProblems.Report(list, "the rows of a graph are a list");
            return;
        }
        var rows = new List<PortNode>();
        foreach (var entry in list.Entries)
        {
            var row = new GraphRow(entry.Value, reader);
            // A row that gives no node is left out, so the flow of the row before it goes on to
            // the next row that did give one.
            if (graph.ReadRow(row) is not { } node)
                continue;
            // Taken out here so that ConnectRow does not look for a port of that name. If ReadRow
            // already took the entry, the node keeps its label.
            node.Label = row.Take("label")?.Text ?? node.Label;
            WrittenAt.Note(node, row.Text);
            texts[node] = row;
            rows.Add(node);
        }
        // This may add nodes without a text, which is why lookups in texts allow for null. It must
        // come before the loop below, which adds the rows to the graph in their final order.
        graph.CompleteRows(rows);
        foreach (var node in rows)
        {
            graph.AddNode(node);
            // The first row keeps a label that is used twice; the second stays in the graph but
            // cannot be named by it.
            if (node.Label.Length > 0 && !labels.TryAdd(node.Label, node))
                DataProblems.Report(texts.GetValueOrDefault(node)?.Text ?? list, $"two rows have the label '{node.Label}'");
        }
        for (int i = 0; i < rows.Count; i++)
            ConnectRow(rows[i], texts.GetValueOrDefault(rows[i]), NextInput(rows, i));
    }

    /// <summary>Returns the flow input of the following row. Rows that only give values are skipped; one that starts a flow has none.</summary>
    static Port? NextInput(List<PortNode> rows, int index)
    {
        // The first later row with any flow port decides. With rows A, V, B, where V only gives
        // values, A leads to B; if B has only flow outputs, the result is null.
        for (int i = index + 1; i < rows.Count; i++)
            foreach (var port in rows[i].Ports)
                if (port.IsFlow)
                    return rows[i].FirstFlowInput;
        return null;
    }

    void ConnectRow(PortNode node, GraphRow? row, Port? following)
    {
        // Taken before the loop, or `next` would be treated as a port name.
        var next = row?.Take("next");
        var written = new List<Port>();
        foreach (var entry in row?.Remaining ?? [])
            if (node.Port(entry.Key, PortDirection.Output) is { IsFlow: true } output)
            {
                written.Add(output);
                Lead(output, entry.Value);
            }
            else if (node.Port(entry.Key, PortDirection.Input) is { IsFlow: false } input)
                Feed(input, entry.Value);
            else
                ReportUnknown(node, row!, entry);

        // Outputs with a target of their own are left alone, even if that target is ~. With exits
        // yes and no, `yes: a` and `next: b`, yes leads to a and no to b.
        foreach (var port in node.Ports)
        {
            if (!port.IsFlowOutput || port.IsOptional || written.Contains(port))
                continue;
            if (next != null)
                Lead(port, next);
            else if (following != null)
                graph.Connect(port, following);
        }
    }

    static void ReportUnknown(PortNode node, GraphRow row, DataEntry entry)
    {
        // KnownNames also holds names that were asked for but not written, so the hint can suggest
        // them.
        var names = new HashSet<string>(row.KnownNames);
        foreach (var port in node.Ports)
            names.Add(port.FieldName);
        DataProblems.Report(entry.Value, $"{node.name} has no field or port '{entry.Key}'{NearestNames.Hint(entry.Key, names)}");
    }

    /// <summary>Connects a flow output to one label, to a list of labels, or with ~ to nothing.</summary>
    void Lead(Port output, DataNode target)
    {
        // A list connects the one output to several nodes, in the order written.
        if (target.Kind is DataKind.List or DataKind.None)
        {
            foreach (var entry in target.Entries)
                Lead(output, entry.Value);
            return;
        }
        if (Find(target, target.Text) is not { } node)
            return;
        if (node.FirstFlowInput is { } input)
            graph.Connect(output, input);
        else
            DataProblems.Report(target, $"no flow can lead to {node}");
    }

    /// <summary>Gives a value input a node written in place, the output `=label.Port` of another row, a `$variable` or a constant.</summary>
    void Feed(Port input, DataNode source)
    {
        var inPlace = new GraphRow(source, reader);
        if (inPlace.Is<PortNode>())
        {
            if (inPlace.Make<PortNode>() is not { } node)
                return;
            // Must be taken before ConnectRow, which would report it as unknown.
            var outputName = inPlace.Take("output")?.Text;
            ConnectRow(graph.AddNode(node), inPlace, null);
            FeedFrom(input, node, outputName, source);
        }
        else if (!source.IsQuoted && source.Text.StartsWith('='))
        {
            // `=shop.Price` gives label shop and output Price; `=shop` alone means the first value
            // output. Only the first dot splits, so a label containing a dot cannot be named here.
            var parts = source.Text[1..].Split('.', 2);
            if (Find(source, parts[0]) is { } node)
                FeedFrom(input, node, parts.Length > 1 ? parts[1] : null, source);
        }
        else if (GraphValue.VariableIn(source) is { } variable)
            input.Node.SetInput(input.FieldName, GraphValue<object>.Of(variable));
        else if (ReadConstant(input, source) is var constant && constant != DataReader.Failed)
            input.Node.SetInput(input.FieldName, new GraphValue<object>(constant));
    }

    object? ReadConstant(Port input, DataNode source)
    {
        try
        {
            return input.TextForm != null ? input.TextForm.Read(source.Text) : reader.Read(input.ValueType, source, null, input.FieldName);
        }
        catch (FormatException e)
        {
            return reader.Fail(source, input.FieldName, e.Message);
        }
    }

    void FeedFrom(Port input, PortNode node, string? outputName, DataNode source)
    {
        foreach (var port in node.Ports)
            if (port is { IsFlow: false, Direction: PortDirection.Output } && (outputName == null || port.FieldName == outputName))
            {
                graph.Connect(port, input);
                return;
            }
        DataProblems.Report(source, $"{node} has no value output {outputName}");
    }

    PortNode? Find(DataNode at, string label)
    {
        // After the report the result is null, and callers leave their port unconnected.
        if (!labels.TryGetValue(label, out var node))
            DataProblems.Report(at, $"no row has the label '{label}'{NearestNames.Hint(label, labels.Keys)}");
        return node;
    }
}
