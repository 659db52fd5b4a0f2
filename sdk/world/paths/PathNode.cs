namespace Vantor.SDK;

/// <summary>
/// A cell that a search has reached, with the path to it. Enumerating it yields the node and its parents back to the start.
/// </summary>
public class PathNode : IEnumerable<PathNode>
{
    /// <summary>To the neighbours at the sides, in the order in which they are tried.</summary>
    public static readonly Int2[] NeighboursTemplate = [new(1, 0), new(0, 1), new(-1, 0), new(0, -1)];

    /// <summary>The start.</summary>
    public PathNode(Node node, double approximateCostTowardGoal, int targetDistance)
    {
        (Node, TargetDistance, Length) = (node, targetDistance, 1);
        ApproximatedFinalCost = approximateCostTowardGoal;
    }

    public PathNode(Node node, double approximateCostTowardGoal, int targetDistance, double moveCost, PathNode parent)
    {
        (Node, TargetDistance, Parent, Length) = (node, targetDistance, parent, parent.Length + 1);
        PathCost = parent.PathCost + moveCost;
        ApproximatedFinalCost = PathCost + approximateCostTowardGoal;
    }

    public Node Node { get; }

    /// <summary>Null at the start.</summary>
    public PathNode Parent { get; }

    /// <summary>The cost from the start to this node.</summary>
    public double PathCost { get; }

    /// <summary>The path cost plus an estimate of the remaining cost.</summary>
    public double ApproximatedFinalCost { get; }

    /// <summary>The Manhattan distance to the target, in cells.</summary>
    public int TargetDistance { get; }

    /// <summary>The number of cells in the path so far.</summary>
    public int Length { get; }

    public static int GetHeuristicPathLength(Int2 from, Int2 to) => Math.Abs(from.X - to.X) + Math.Abs(from.Y - to.Y);

    public IEnumerable<Node> GetNeighbourNodes()
    {
        foreach (var offset in NeighboursTemplate)
            if (Map.Instance[Node.Position + offset] is { } neighbour)
                yield return neighbour;
    }

    /// <summary>Returns the path from the start to this node.</summary>
    public Node[] GetPath()
    {
        var path = new Node[Length];
        foreach (var step in this)
            path[step.Length - 1] = step.Node;
        return path;
    }

    public IEnumerator<PathNode> GetEnumerator()
    {
        for (var at = this; at != null; at = at.Parent)
            yield return at;
    }

    IEnumerator IEnumerable.GetEnumerator() => GetEnumerator();
}
