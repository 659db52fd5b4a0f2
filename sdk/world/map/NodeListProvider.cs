namespace Vantor.SDK;

/// <summary>The cells that designers list.</summary>
public class NodeListProvider : NodeProvider
{
    public List<Int2> Nodes = [];

    public override List<Int2> GetNodes(Transform transform) => Nodes;
}
