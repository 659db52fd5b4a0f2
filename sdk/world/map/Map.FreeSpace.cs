namespace Vantor.SDK;

/// <summary>Decides where an object may stand. The map itself forbids nothing: the object's rules and those of the game decide about each cell.</summary>
public partial class Map
{
    public delegate bool IsNodeAvailableDelegate(IMapObject obj, Node node);

    /// <summary>How far open ground is from people and animals.</summary>
    const float PersonalSpace = 0.5f;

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
    /// Looks for open ground as a person would: near a position, where it is wanted, and with free cells around it. If there is none, it returns
    /// false, and the result is a place near by whose middle is seen and where little is hidden, if there is one.
    /// </summary>
    public static bool FindOpenGround(IMapObject obj, Vector3 position, ref Vector3 result, Predicate<Vector3> isWanted)
    {
        // What a fault of a place is worth, in cells of distance.
        const float unwanted = 6, crowd = 0.2f, hidden = 1000;

        var places = new List<Vector3>();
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
            if (!isWanted(place))
                cost += unwanted;
            if (cost >= least || !HasRoom(obj, place) || IsSomebodyAt(obj, place))
                continue;
            // Two cells in use at a corner are no fault, a narrow gap is a great one.
            var neighbours = CountNeighbours(place);
            cost += crowd * neighbours * neighbours;
            // This takes longest.
            if (cost < least && CountHidden(obj, place) is > 0 and var count)
                cost = Instance[place].IsHidden || Instance[place].IsTaken(place) ? float.MaxValue : cost + hidden + count;
            if (cost < least)
                (result, least) = (place, cost);
        }
        return least < hidden;

        int CountNeighbours(Vector3 place)
        {
            var (box, count) = (GetBoundingBox(obj, place), 0);
            box.Extents += new Vector3(1, 0, 1);
            foreach (var node in Instance.GetNodesInArea(box))
                if (node.IsHidden || !node.IsFree(obj))
                    count++;
            return count;
        }
    }

    /// <summary>Whether an object may stand at a place on the grid that is no lane, and where nothing hides it or is hidden by it. People step aside.</summary>
    /// <param name="isNeighbour">Objects that may hide each other.</param>
    public static bool IsOpenGround(IMapObject obj, Vector3 place, Predicate<IMapObject> isNeighbour) =>
        HasRoom(obj, place) && CountHidden(obj, place, isNeighbour) == 0;

    /// <summary>Counts the cells of an object that would be hidden at a place, and those of others that it would hide there.</summary>
    static int CountHidden(IMapObject obj, Vector3 place, Predicate<IMapObject> isNeighbour = null)
    {
        var (size, count) = (obj.GetSize(true), 0);
        var nodes = new List<Node>(Instance.GetNodesInArea(GetBoundingBox(obj, place)));
        foreach (var node in nodes)
            if (node.IsHidden || node.Objects.Exists(element => IsHiding(element.Object) && (isNeighbour == null || element.Covers(node.WorldPosition))))
                count++;
        var (_, _, min, max) = Instance.FootOf(size, place);
        // A flat thing hides nothing, nor does the fence of a pasture.
        foreach (var (cell, _) in size.Y < MathF.Max(size.X / 2, 1) ? [] : Instance.CellsBehind(min, max, size))
            if (Instance[cell.X, cell.Y] is { } node && node.Objects.Exists(element => element.IsGroundLevel && IsInTheWay(element.Object)))
                count++;
        // This takes longest.
        return count > 0 ? count : nodes.FindAll(IsCovered).Count;

        bool IsInTheWay(IMapObject other) => !ReferenceEquals(other, obj) && isNeighbour?.Invoke(other) != true;

        // A row of fields goes on behind a bush, which hides only a corner.
        bool IsHiding(IMapObject front) =>
            IsInTheWay(front) && (isNeighbour == null || front.GetSize(true) is var other && (other.Y >= 1 || other.X >= size.X));

        // In the view, pictures tell what wide roofs and signs hide.
        bool IsCovered(Node node) => SeenThings.Find(GameCamera.RayTo(node.WorldPosition))
            .Exists(thing => thing.Get<IMapObject>() is { IsDynamic: false } front && IsHiding(front));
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

    static bool IsSomebodyAt(IMapObject obj, Vector3 place)
    {
        var box = GetBoundingBox(obj, place);
        box.Extents += new Vector3(PersonalSpace, 0, PersonalSpace);
        return MapObject.objectList.Exists(other =>
            other.IsDynamic && !other.Transform.IsChildOf(obj.transform) && box.Contains(other.Transform.Position.SetY(box.Center.Y)));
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
