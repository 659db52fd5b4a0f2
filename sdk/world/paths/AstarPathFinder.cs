namespace Vantor.SDK;

/// <summary>
/// Finds paths over the cells of the map, without diagonal steps. Only obstacles block a path; the kind of ground is ignored.
/// </summary>
public static class AstarPathFinder
{
    public enum PathResult
    {
        Full = 0,

        /// <summary>The target cannot be reached, so the path ends as near to it as possible.</summary>
        Partial = 1,
        Failed = 2,
    }

    /// <summary>The extra cost of coming to a cell from another.</summary>
    public delegate double GetMoveCost(Node from);

    // The nodes that were reached but not yet expanded. The first of equally good nodes wins, so the dictionary's enumeration
    // order matters.
    static readonly Dictionary<Node, PathNode> Pending = [];
    static readonly HashSet<Node> Passed = [];
    static readonly Dictionary<Node, GetMoveCost> Costs = [];
    static double _heuristicScalePerLength;

    /// <summary>Returns the path from start to target, inclusive, or an empty array.</summary>
    /// <param name="allowPartial">Accepts a path that ends as near to the target as possible.</param>
    public static Node[] Calculate(Node start, Node target, IEnumerable<Node> obstacles, IEnumerable<(Node, GetMoveCost)> costs, bool allowPartial) =>
        GenerateNodes(start, target, obstacles, costs, out var node) is var result
        && (result == PathResult.Full || (result == PathResult.Partial && allowPartial)) ? node.GetPath() : [];

    public static Node[] Calculate(Node start, Node target, IEnumerable<Node> obstacles, IEnumerable<(Node, double)> costs = null)
    {
        var fixedCosts = new List<(Node, GetMoveCost)>();
        foreach (var (node, cost) in costs ?? [])
            fixedCosts.Add((node, _ => cost));
        return Calculate(start, target, obstacles, fixedCosts, false);
    }

    public static PathResult GenerateNodes(Node start, Node target, IEnumerable<Node> obstacles, IEnumerable<(Node, GetMoveCost)> costs, out PathNode node)
    {
        Pending.Clear();
        Passed.Clear();
        Costs.Clear();
        Passed.UnionWith(obstacles);
        foreach (var (costly, cost) in costs ?? [])
            Costs[costly] = cost;
        var distance = PathNode.GetHeuristicPathLength(start.Position, target.Position);
        _heuristicScalePerLength = -0.01 / distance;
        var best = Pending[start] = new(start, distance, distance);
        while (Pending.Count > 0)
        {
            var current = GetMinCostNode();
            if (current.Node == target)
            {
                node = current;
                return PathResult.Full;
            }
            Passed.Add(current.Node);
            Pending.Remove(current.Node);
            if (current.TargetDistance < best.TargetDistance)
                best = current;
            GenerateUnvisitedNodes(current, target);
        }
        node = best.Node == start ? null : best;
        return node == null ? PathResult.Failed : PathResult.Partial;
    }

    /// <summary>The extra cost that the present search counts for a step.</summary>
    public static double GetNodeCost(Node to, Node from) => Costs.TryGetValue(to, out var cost) ? cost(from) : 0;

    /// <summary>The reached node that promises the cheapest path, or null.</summary>
    public static PathNode GetMinCostNode()
    {
        PathNode least = null;
        foreach (var entry in Pending.Values)
            if (least == null || entry.ApproximatedFinalCost < least.ApproximatedFinalCost)
                least = entry;
        return least;
    }

    /// <summary>Reaches the neighbours of a node, or finds a cheaper path to them.</summary>
    public static void GenerateUnvisitedNodes(PathNode parent, Node target)
    {
        foreach (var node in parent.GetNeighbourNodes())
        {
            if (Passed.Contains(node))
                continue;
            var distance = PathNode.GetHeuristicPathLength(node.Position, target.Position);
            // Among equally good paths, the longer ones are tried first.
            var found = new PathNode(node, _heuristicScalePerLength * parent.Length + distance, distance, GetNodeCost(node, parent.Node) + 1, parent);
            if (Pending.TryGetValue(node, out var known))
            {
                if (known.PathCost <= found.PathCost)
                    continue;
                Pending.Remove(node);
            }
            Pending.Add(node, found);
        }
    }
}
