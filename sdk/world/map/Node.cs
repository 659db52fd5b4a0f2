namespace Vantor.SDK;

/// <summary>A cell of the <see cref="Map"/>, with its type of ground and the objects that a tap on it can hit.</summary>
public partial class Node : TiledAreaBase.ITile
{
    Tag tags;

    public Node(Int2 position) => Position = position;

    /// <summary>Raised for changes after the map has been made.</summary>
    public static event Action<Node> OnTagChanged;

    /// <summary>Column and row.</summary>
    public Int2 Position { get; }

    /// <summary>The highest priority first.</summary>
    public List<NodeElement> Objects { get; } = [];

    public int Count => Objects.Count;
    public int NodeInGridIndex => Map.Instance.Map2Index(Position);

    /// <summary>Its middle.</summary>
    public Vector3 WorldPosition => Map.Instance.Map2World(Position);
    public Rect WorldRect => Map.Instance.Map2World(new RectInt(Position, Int2.One));
    public Bounds WorldBounds => new(WorldPosition, new(1, 0, 1));
    public bool Walkable => MapSettings.IsWalkable(tags);

    /// <summary>
    /// Whether the object here carries walkers, as a bridge does. Set it before the tags, whose event updates the navigation.
    /// </summary>
    public bool IsDeck { get; set; }

    /// <summary>Whether high scenery hides it from the camera.</summary>
    public bool IsHidden { get; set; }

    public Tag Tags
    {
        get => tags;
        set
        {
            if (tags == value)
                return;
            tags = value;
            if (Map.IsInitialized)
                OnTagChanged?.Invoke(this);
        }
    }

    /// <summary>Changes the kind of ground without raising an event.</summary>
    internal void Lay(Tag tag) => tags = tag;

    /// <summary>What the ground becomes when a region covers it.</summary>
    public static Tag TagsMerge(Tag sourceTag, Tag appliedTag)
    {
        if (sourceTag == Tag.Blocked || appliedTag == Tag.Blocked)
            return Tag.Blocked;
        if (appliedTag == Tag.Border)
            return Tag.Border;
        if ((sourceTag == Tag.Path && appliedTag == Tag.Road) || (sourceTag == Tag.Road && appliedTag == Tag.Path))
            return Tag.Sidewalk;
        return sourceTag == Tag.Path || sourceTag == Tag.Road ? sourceTag : appliedTag;
    }

    /// <param name="checker">Whether the object is seen at a ground point; null for everywhere on this cell.</param>
    public void Add(IMapObject obj, int priority, Func<Vector3, bool> checker)
    {
        var at = Objects.FindIndex(element => element.Priority < priority);
        Objects.Insert(at < 0 ? Objects.Count : at, new(obj, priority, checker));
    }

    /// <summary>Removes one entry of the object.</summary>
    public bool Remove(IMapObject obj)
    {
        for (var i = Objects.Count - 1; i >= 0; i--)
            if (ReferenceEquals(Objects[i].Object, obj))
            {
                Objects.RemoveAt(i);
                return true;
            }
        return false;
    }

    /// <summary>The first object from an index on that takes a tap at a ground point; null when there is none.</summary>
    public IMapObject GetObject(Vector3 point, int depth)
    {
        for (var i = depth; IsAlive(ref i); i++)
            if (Objects[i].Takes(point))
                return Objects[i].Object;
        return null;
    }

    /// <summary>All that would take a tap, from an index on.</summary>
    public List<IMapObject> GetObjects(Vector3 point, int depth, bool checkCollisions)
    {
        var found = new List<IMapObject>();
        for (var i = depth; IsAlive(ref i); i++)
            if (checkCollisions ? Objects[i].Takes(point) : Objects[i].Object.IsClickable)
                found.Add(Objects[i].Object);
        return found;
    }

    /// <summary>What stands on this cell, on the ground; null when nothing does.</summary>
    public IMapObject GetObject() => Objects.Find(static element => element.IsGroundLevel).Object;

    public List<IMapObject> GetObjects() => Objects.ConvertAll(static element => element.Object);

    public bool Contains(IMapObject obj, bool groundLevelOnly)
    {
        foreach (var element in Objects)
            if (ReferenceEquals(element.Object, obj) && (element.IsGroundLevel || !groundLevelOnly))
                return true;
        return false;
    }

    /// <summary>Nothing else stands here on the ground.</summary>
    public bool IsFree(IMapObject obj)
    {
        foreach (var element in Objects)
            if (element.IsGroundLevel && !ReferenceEquals(element.Object, obj))
                return false;
        return true;
    }

    /// <summary>Whether something stands on this cell or hides a ground point of it from the camera.</summary>
    /// <param name="by">Counts only this object, if given.</param>
    public bool IsTaken(Vector3 point, IMapObject by = null)
    {
        foreach (var element in Objects)
            if ((by == null || ReferenceEquals(element.Object, by)) && element.Covers(point))
                return true;
        return false;
    }

    /// <summary>Removes the entries of destroyed objects at the index, then returns whether an entry is left there.</summary>
    bool IsAlive(ref int index)
    {
        while (index < Objects.Count && !EngineObject.IsAlive(Objects[index].Object))
            Objects.RemoveAt(index);
        return index < Objects.Count;
    }

    /// <summary>An object that a tap on a cell can hit.</summary>
    public readonly record struct NodeElement(IMapObject Object, int Priority, Func<Vector3, bool> CollisionChecker)
    {
        public bool IsGroundLevel => Priority == 0;

        /// <summary>Whether the object stands on this cell or hides a ground point of it from the camera.</summary>
        internal bool Covers(Vector3 point) => IsGroundLevel || CollisionChecker?.Invoke(point) != false;

        internal bool Takes(Vector3 point) => Object.IsClickable && (CollisionChecker == null || CollisionChecker(point));
    }
}
