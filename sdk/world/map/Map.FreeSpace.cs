namespace Vantor.SDK;

/// <summary>Decides where an object may stand. The map itself forbids nothing: the object's rules and those of the game decide about each cell.</summary>
public partial class Map
{
    public delegate bool IsNodeAvailableDelegate(IMapObject obj, Node node);

    /// <summary>How far a cell reaches around its middle on the screen, where it looks flat.</summary>
    const float CellRadius = 0.25f;

    static readonly List<IsNodeAvailableDelegate> isNodeAvailableDelegateList = [];

    /// <summary>Rules for all objects.</summary>
    public static event IsNodeAvailableDelegate IsNodeAvailable
    {
        add => isNodeAvailableDelegateList.Add(value);
        remove => isNodeAvailableDelegateList.Remove(value);
    }

    public static bool NodeIsAvailable(IMapObject obj, Node node)
    {
        foreach (var rule in isNodeAvailableDelegateList)
            if (!rule(obj, node))
                return false;
        foreach (var checker in (obj as IMapObjectDraggable)?.GetNodeCheckers() ?? [])
            if (!checker.IsAvailable(obj, node))
                return false;
        return true;
    }

    /// <summary>Returns whether an object may stand on the cells. Returns false when there are no cells.</summary>
    public static bool CheckFreeSpace(IMapObject obj, IEnumerable<Node> nodes)
    {
        var isAny = false;
        foreach (var node in nodes)
        {
            if (!NodeIsAvailable(obj, node))
                return false;
            isAny = true;
        }
        return isAny;
    }

    public static bool CheckFreeSpace(IMapObject obj, Vector3 position) =>
        EngineObject.IsAlive(obj) && CheckFreeSpace(obj, Instance.GetNodesInArea(GetBoundingBox(obj, position)));

    /// <summary>Why an object may not stand where it is: what the rule says that forbids most of its cells, and among equals the last.</summary>
    public string ExplainRefusal(IMapObject obj)
    {
        var nodes = new List<Node>(GetNodesInArea(GetBoundingBox(obj)));
        var (most, reason) = (1, (string)dragNotAllowedTag);
        foreach (var rule in (obj as IMapObjectDraggable)?.GetNodeCheckers() ?? [])
            if (nodes.FindAll(node => !rule.IsAvailable(obj, node)).Count is var count && count >= most)
                (most, reason) = (count, rule.Refusal ?? dragNotAllowedTag);
        return reason;
    }

    /// <summary>
    /// Looks for open ground as a person would: near a position, with free cells around it, and where the object neither is hidden nor hides others.
    /// </summary>
    /// <param name="faultOf">What else is wrong with a place, in cells of distance.</param>
    /// <param name="isLike">Objects that may be close to it and overlap it, such as the other fields of a row.</param>
    public static bool FindOpenGround(IMapObject obj, Vector3 position, ref Vector3 result, Func<Vector3, float> faultOf, Predicate<IMapObject> isLike)
    {
        // What a fault of a place is worth, in cells of distance. The first counts when the whole object is hidden, or hides others with its whole height.
        const float hidden = 40, crowd = 0.2f;

        var (places, pictures, seen) = (new List<Vector3>(), new Dictionary<Node, bool>(), new List<SeenSprite>());
        // A thing of even size stands on a corner of cells. From the middle of one, all corners are equally near.
        foreach (var node in Instance.mapGrid)
            places.Add(SnapToNavGrid(node.WorldPosition + new Vector3(0.1f, 0, 0.1f), obj.GetSize(false), obj.IsFlipped));
        places.Sort((a, b) => Vector3.DistanceSquared(a, position).CompareTo(Vector3.DistanceSquared(b, position)));
        var least = float.MaxValue;
        foreach (var place in places)
        {
            var cost = Vector3.Distance(place, position);
            if (cost >= least)
                break;
            cost += faultOf(place);
            if (cost >= least || !HasRoom(obj, place))
                continue;
            // Two cells in use at a corner are no fault, a narrow gap is a great one.
            var neighbours = CountNeighbours(place);
            cost += crowd * neighbours * neighbours;
            // This takes longest.
            if (cost < least)
                cost += Overlap(place);
            if (cost < least)
                (result, least) = (place, cost);
        }
        return least < float.MaxValue;

        int CountNeighbours(Vector3 place)
        {
            var (box, count) = (GetBoundingBox(obj, place), 0);
            box.Extents += new Vector3(1, 0, 1);
            foreach (var node in Instance.GetNodesInArea(box))
                if (node.IsHidden || node.Objects.Exists(element => element.IsGroundLevel && IsOther(element.Object)))
                    count++;
            return count;
        }

        // What is seen on the object's own cells hides it. Its upper part hides what is seen on the cells behind.
        float Overlap(Vector3 place)
        {
            var (under, behind, cells, height) = (0, 0, 0, (int)(obj.GetSize(true).Y / Instance.heightPerCell));
            foreach (var node in Instance.GetNodesInArea(GetBoundingBox(obj, place)))
            {
                cells++;
                if (node.IsHidden || ShowsOther(node))
                    under++;
                for (var step = 1; step <= height; step++)
                    if (Instance[node.WorldPosition + Instance.flatHeightOffset * Instance.heightPerCell * step] is { } far && ShowsOther(far))
                        behind++;
            }
            return hidden * (under + (float)behind / Math.Max(height, 1)) / cells;
        }

        bool ShowsOther(Node node)
        {
            if (pictures.TryGetValue(node, out var isShown))
                return isShown;
            SeenSprite.Find(GameCamera.Camera, GameCamera.RayTo(node.WorldPosition), CellRadius, seen, isAnywhere: true);
            return pictures[node] = seen.ConvertAll(static sprite => sprite.Painter.SceneObject)
                .Exists(picture => picture.GetAbove<IMapObject>() is { } other ? IsOther(other) : picture.GetAbove<AreaPrefabTag>() != null);
        }

        // People and animals step aside.
        bool IsOther(IMapObject other) => !ReferenceEquals(other, obj) && !other.IsDynamic && !isLike(other);
    }

    /// <summary>Whether an object may stand at a place on the grid that is no lane.</summary>
    static bool HasRoom(IMapObject obj, Vector3 place)
    {
        if (!IsWithinMapBorders(place, obj.GetSize(true), false) || !CheckFreeSpace(obj, place))
            return false;
        foreach (var node in Instance.GetNodesInArea(GetBoundingBox(obj, place)))
            if (node.Tags != Node.Tag.Normal)
                return false;
        return true;
    }

    /// <summary>Looks for a free place at a position and in rings around it.</summary>
    /// <param name="result">The free place, or the nearest place on the grid if none is free.</param>
    /// <param name="radius">The number of rings. Below 1, it depends on the object's size.</param>
    public static bool FindFreeSpace(IMapObject obj, Vector3 position, ref Vector3 result, int radius)
    {
        var size = obj.GetSize(true);
        var p = result = SnapToNavGrid(position, obj.GetSize(false), obj.IsFlipped);
        if (CheckFreeSpace(obj, p))
            return true;
        if (radius < 1)
            radius = Math.Clamp((int)MathF.Max(size.X, size.Z) - 1, 1, 4);
        for (var r = 1; r <= radius; r++)
            // Tries the sides first, then the near and the far row. Each is searched from its middle up, then from its middle
            // down.
            for (var side = 0; side < 4; side++)
                for (var way = 1; way >= -1; way -= 2)
                    for (var i = way > 0 ? 0 : 1; i <= r; i++)
                    {
                        float across = side % 2 == 0 ? -r : r, along = i * way;
                        var place = new Vector3(p.X + (side < 2 ? across : along), 0, p.Z + (side < 2 ? along : across));
                        if (!IsWithinMapBorders(place, size, false) || !CheckFreeSpace(obj, place))
                            continue;
                        result = place;
                        return true;
                    }
        return false;
    }
}
