namespace Vantor.SDK;

/// <summary>
/// Tracks the rings of cells that keep objects of the same kind apart, and which objects' rings cover each cell.
/// </summary>
public static class SafetyZones
{
    static readonly Dictionary<IMapObject, HashSet<Node>> safetyZoneNodes = [];

    /// <summary>By the cells' index; null where no ring lies.</summary>
    static HashSet<IMapObject>[] objectsOnGrid;

    /// <summary>The ring of an object, or null.</summary>
    public static IReadOnlyCollection<Node> GetSafetyNodes(IMapObject obj) => obj == null ? null : safetyZoneNodes.GetOrDefault(obj);

    /// <summary>The objects whose rings lie on a cell, or null.</summary>
    public static IReadOnlySet<IMapObject> GetSafetyObjects(Node node) => node == null ? null : objectsOnGrid?[node.NodeInGridIndex];

    public static void SafetyAdd(IMapObject obj)
    {
        if (obj is not IMapObjectSafety { UseSafety: true })
            return;
        var ring = safetyZoneNodes.GetOrNew(obj);
        foreach (var node in Map.Instance.GetNodesAroundArea(Map.GetBoundingBox(obj)))
        {
            ring.Add(node);
            (objectsOnGrid[node.NodeInGridIndex] ??= []).Add(obj);
        }
    }

    public static void SafetyRemove(IMapObject obj)
    {
        if (obj is not IMapObjectSafety || !safetyZoneNodes.Remove(obj, out var ring))
            return;
        foreach (var node in ring)
        {
            ref var owners = ref objectsOnGrid[node.NodeInGridIndex];
            if (owners != null && owners.Remove(obj) && owners.Count == 0)
                owners = null;
        }
    }

    [AtStart(StartPhase.BeforeFirstScene)]
    static void Init()
    {
        Map.OnGridInitialized += (_, width, depth) =>
        {
            safetyZoneNodes.Clear();
            objectsOnGrid = new HashSet<IMapObject>[width * depth];
        };
        Map.OnObjectAdd += SafetyAdd;
        Map.OnObjectRemove += SafetyRemove;
    }
}
