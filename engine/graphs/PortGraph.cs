namespace Vantor.Engine;

/// <summary>The base of all graphs: nodes in the designer's order and the links between their ports. The README here shows the written form.</summary>
public abstract class PortGraph : DataAsset, IStored, IReadFromData
{
    [Stored] List<PortNode> nodes = [];
    [Stored] List<Link> links = [];

    public IReadOnlyList<PortNode> Nodes => nodes;

    /// <summary>The node that starts without a flow leading to it, or null.</summary>
    public virtual PortNode? FirstNode => null;

    /// <summary>Returns a copy with its own nodes, ports and connections.</summary>
    public PortGraph Copy() => Clone(this);

    public T AddNode<T>(T node) where T : PortNode
    {
        node.Graph = this;
        nodes.Add(node);
        return node;
    }

    public void Connect(Port output, Port input)
    {
        links.Add(new Link { From = output.Node, Output = output.FieldName, To = input.Node, Input = input.FieldName });
        Join(output, input);
    }

    /// <summary>Makes the node of one row. The reader treats the entries that remain in the row as label, `next` and ports.</summary>
    protected internal virtual PortNode? ReadRow(GraphRow row) => row.Make<PortNode>();

    /// <summary>Adds the nodes that designers need not write, before the rows are connected.</summary>
    protected internal virtual void CompleteRows(List<PortNode> rows) { }

    internal void ApplyLinks()
    {
        foreach (var node in nodes)
        {
            node.Graph = this;
            foreach (var port in node.Ports)
                port.connections.Clear();
        }
        foreach (var link in links)
            if (link.From.Port(link.Output, PortDirection.Output) is { } output && link.To.Port(link.Input, PortDirection.Input) is { } input)
                Join(output, input);
    }

    static void Join(Port output, Port input)
    {
        output.connections.Add(input);
        input.connections.Add(output);
    }

    void IStored.AfterLoaded() => ApplyLinks();

    void IReadFromData.ReadFromData(DataNode node, DataReader reader, string field)
    {
        reader.ReadStoredFields(this, node.Only(static entry => entry.Key is not ("nodes" or "lines")));
        if ((node.Find("nodes") ?? node.Find("lines")) is { } rows)
            new GraphReader(this, reader).Read(rows);
    }

    sealed class Link
    {
        public PortNode From = null!, To = null!;
        public string Output = "", Input = "";
    }
}
