namespace Vantor.SDK;

/// <summary>
/// Tracks which objects are on which cells. An object is on the cells of its footprint and on the cells behind it that its
/// upper part hides from the camera. On those it has a higher priority, because it hides what stands there.
/// </summary>
public partial class Map
{
    /// <summary>How far the box of an object reaches into the ground.</summary>
    const float ColliderSinkHeight = 0.2f;

    readonly Dictionary<IMapObject, List<Node>> nodeLinks = [];

    /// <summary>An object is added to the grid only if all handlers return true.</summary>
    public static event Func<IMapObject, bool> CanAddObject;
    public static event Action<IMapObject> OnObjectAdd, OnObjectRemove;
    public static event Action<Node, IMapObject> OnNodeAdd, OnNodeRemove;

    public static Bounds GetBoundingBox(Vector3 position, Vector3 size, bool isFlipped) =>
        new(position + new Vector3(0, (size.Y - ColliderSinkHeight) / 2, 0), size.FlipXZ(isFlipped) + new Vector3(0, ColliderSinkHeight, 0));

    /// <summary>The box of an object, if it stood there.</summary>
    public static Bounds GetBoundingBox(IMapObject obj, Vector3 position) =>
        EngineObject.IsAlive(obj) ? GetBoundingBox(position, obj.GetSize(false), obj.IsFlipped) : default;

    public static Bounds GetBoundingBox(IMapObject obj) => EngineObject.IsAlive(obj) ? GetBoundingBox(obj, obj.transform.Position) : default;

    public static RectInt GetBoundingBoxLocal(Bounds worldBounds) => Instance.World2Map(worldBounds);

    /// <summary>The place on the grid, wholly inside it, that is nearest to a position.</summary>
    public static Vector3 SnapToNavGrid(Vector3 position, Vector3 size, bool isFlipped)
    {
        size = size.FlipXZ(isFlipped);
        Vector3 center = Instance.Transform.Position, room = Instance.sceneBounds.Extents - size / 2;
        position.X = MathF.Max(MathF.Min(position.X, center.X + room.X), center.X - room.X);
        position.Z = MathF.Max(MathF.Min(position.Z, center.Z + room.Z), center.Z - room.Z);
        return position.Snap(size, _y: false);
    }

    /// <summary>Moves an object onto the grid.</summary>
    public static Vector3 SnapToNavGrid(IMapObject obj) => EngineObject.IsAlive(obj)
        ? obj.transform.Position = SnapToNavGrid(obj.transform.Position, obj.GetSize(false), obj.IsFlipped) : Vector3.Zero;

    public static bool IsWithinMapBorders(Vector3 position, Vector3 size, bool isFlipped)
    {
        size = size.FlipXZ(isFlipped);
        var away = Vector3.Abs(Instance.Transform.Position - position) + size / 2;
        return away.X <= Instance.size.X / 2f && away.Z <= Instance.size.Y / 2f;
    }

    public static bool IsWithinMapBorders(IMapObject obj) =>
        EngineObject.IsAlive(obj) && IsWithinMapBorders(obj.transform.Position, obj.GetSize(false), obj.IsFlipped);

    /// <summary>Registers an object on the cells where it stands now. Call it whenever the object has moved, turned or changed its size.</summary>
    public void ObjectPut(IMapObject obj, int baseDepth = 0)
    {
        if (!EngineObject.IsAlive(obj))
            return;
        var nodes = TakeOff(obj);
        if (obj.IsDynamic || !CanAddObject.Execute(obj, ExGenericDelegates.FuncMode.All, true))
            return;
        nodes ??= [];
        nodeLinks[obj] = nodes;

        var size = obj.GetSize(true);
        var position = obj.transform.Position;
        var (foot, half, min, max) = FootOf(size, position);
        // A tiny height above the ground counts as on the ground.
        var priority = baseDepth + (int)MathF.Ceiling(position.Y - 1e-4f);
        var checker = obj.UnclickableByNode ? _ => !obj.UnclickableByNode : Silhouette(foot, half, size.Y);
        SetNodes(min, max, obj, nodes, priority, checker);
        if (!obj.UnclickableByNode)
            foreach (var (cell, step) in CellsBehind(min, max, size))
                SetNode(cell.X, cell.Y, obj, nodes, priority + step, checker);
        OnObjectAdd?.Invoke(obj);
    }

    /// <summary>False when there is no object.</summary>
    public bool ObjectRemove(IMapObject obj)
    {
        if (obj == null)
            return false;
        TakeOff(obj);
        return true;
    }

    /// <summary>Registers an object on one more cell.</summary>
    public void ObjectAdd(IMapObject obj, Node node, int depth, Func<Vector3, bool> checker)
    {
        if (!EngineObject.IsAlive(obj) || node == null || !CanAddObject.Execute(obj, ExGenericDelegates.FuncMode.All, true))
            return;
        SetNode(node.Position.X, node.Position.Y, obj, nodeLinks.GetOrNew(obj), depth, checker);
        OnObjectAdd?.Invoke(obj);
    }

    /// <summary>Registers an object on a cell, if there is one, and adds the cell to the list.</summary>
    public void SetNode(int x, int y, IMapObject obj, List<Node> nodes, int priority, Func<Vector3, bool> checker)
    {
        if (this[x, y] is not { } node)
            return;
        node.Add(obj, priority, checker);
        OnNodeAdd?.Invoke(node, obj);
        nodes.Add(node);
    }

    void SetNodes(Int2 min, Int2 max, IMapObject obj, List<Node> nodes, int priority, Func<Vector3, bool> checker)
    {
        for (var x = max.X; x >= min.X; x--)
            for (var y = max.Y; y >= min.Y; y--)
                SetNode(x, y, obj, nodes, priority, checker);
    }

    /// <summary>Where an object of that size has its foot on the ground, half of what it covers there, and its first and last cell.</summary>
    (Vector3 Foot, Vector3 Half, Int2 Min, Int2 Max) FootOf(Vector3 size, Vector3 position)
    {
        var foot = (position + flatHeightOffset * position.Y).SetY(0);
        var half = new Vector3(size.X, 0, size.Z) * 0.495f;
        return (foot, half, World2Map(foot - half), World2Map(foot + half));
    }

    /// <summary>
    /// Returns the cells that an object's upper part hides from the camera, each with its distance: the far row and column of the footprint, shifted
    /// away step by step. Each row extends one cell back, because the picture also crosses the neighbouring cells between two steps.
    /// </summary>
    IEnumerable<(Int2 Cell, int Step)> CellsBehind(Int2 min, Int2 max, Vector3 size)
    {
        var loose = new Vector2((1 - size.X) % 1, (1 - size.Z) % 1).Length();
        var steps = (size.Y - 0.5f * loose * cameraXKoef) / heightPerCell;
        if (!float.IsFinite(steps))
            yield break;
        int awayX = AwaySign(awayVector.X), awayY = AwaySign(awayVector.Z);
        int edgeX = awayX > 0 ? max.X : min.X, edgeY = awayY > 0 ? max.Y : min.Y;
        for (var step = 1; step <= (int)MathF.Ceiling(steps); step++)
        {
            var there = new Int2(awayX * step, awayY * step);
            var back = there - new Int2(awayY == 0 ? 0 : awayX, awayX == 0 ? 0 : awayY);
            for (var x = max.X + Math.Max(back.X, there.X); x >= min.X + Math.Min(back.X, there.X); x--)
                yield return (new(x, edgeY + there.Y), step);
            for (var y = max.Y + Math.Max(back.Y, there.Y); y >= min.Y + Math.Min(back.Y, there.Y); y--)
                yield return (new(edgeX + there.X, y), step);
        }

        // The rounding error that a rotation leaves in a direction counts as 0.
        static int AwaySign(float away) => MathF.Abs(away) < 1e-4f ? 0 : Math.Sign(away);
    }

    /// <summary>
    /// Returns a test of whether the object hides a ground point from the camera. It uses the footprint, extended by the
    /// height.
    /// </summary>
    Func<Vector3, bool> Silhouette(Vector3 foot, Vector3 half, float height)
    {
        var top = cameraXKoef == 0 ? Vector3.Zero : awayVector * (height / cameraXKoef);
        Vector3 min = Vector3.Min(top, Vector3.Zero) - half, max = Vector3.Max(top, Vector3.Zero) + half, right = rightVector;
        var width = MathF.Abs(half.X * right.X) + MathF.Abs(half.Z * right.Z);
        return point =>
        {
            var at = point - foot;
            return at.X >= min.X && at.X <= max.X && at.Z >= min.Z && at.Z <= max.Z && MathF.Abs(Vector3.Dot(at, right)) <= width;
        };
    }

    /// <summary>
    /// Removes an object from all its cells and returns the cleared list for reuse, or null if it was on no cell.
    /// </summary>
    List<Node> TakeOff(IMapObject obj)
    {
        if (nodeLinks.Remove(obj, out var nodes))
        {
            foreach (var node in nodes)
                if (node.Remove(obj))
                    OnNodeRemove?.Invoke(node, obj);
            nodes.Clear();
        }
        OnObjectRemove?.Invoke(obj);
        return nodes;
    }
}
