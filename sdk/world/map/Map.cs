namespace Vantor.SDK;

/// <summary>
/// The world's grid of cells, each one unit wide, around this object's position. Objects cover cells, are tapped through them,
/// and move from cell to cell. The map saves nothing: each object's owner knows its position.
/// </summary>
public partial class Map : SceneComponent, IEnumerable<Node>
{
    public enum MapControlMode
    {
        Normal = 0,

        /// <summary>The player moves the selected object.</summary>
        Drag = 1,
    }

    public delegate void GridUpdateEventHandler(Vector3 center, int width, int depth);

    static readonly Vector3 halfGrid = new(0.5f, 0, 0.5f);

    // The neighbours of a cell: first the four at its sides, in the order of a walk around it.
    static readonly Int2[] directions = [new(0, -1), new(1, 0), new(0, 1), new(-1, 0)];

    static MapControlMode currentMode;

    /// <summary>The camera's direction on the ground.</summary>
    static Vector3 awayVector;

    [Stored, Description("in cells")]
    Int2 size = new(50, 50);

    [Stored, Description("kinds of ground; the first in the list is applied last")]
    List<Region> regions = [];

    Bounds sceneBounds = new(halfGrid, Vector3.Zero);
    Node[] mapGrid = [];

    /// <summary>The tangent of the camera's pitch, and the height at which a point appears one cell farther back.</summary>
    float cameraXKoef, heightPerCell;

    /// <summary>The apparent shift along the ground for each unit of height.</summary>
    Vector3 flatHeightOffset;

    /// <summary>To the right of the screen, on the ground.</summary>
    Vector3 rightVector;

    public static event GridUpdateEventHandler OnGridInitialized;
    public static event Action OnRegionsBake;
    public static event Action<MapControlMode> OnModeChanged;

    public static Map Instance { get; private set; }

    /// <summary>The grid has been made.</summary>
    public static bool IsInitialized { get; private set; }

    public static MapControlMode CurrentMode
    {
        get => currentMode;
        set
        {
            if (currentMode == value)
                return;
            currentMode = value;
            OnModeChanged?.Invoke(value);
        }
    }

    public Int2 Size => size;
    public List<Region> Regions => regions;
    public Vector3 Center => Transform.Position + halfGrid;

    /// <summary>The centre of the first cell.</summary>
    Vector3 Origin => sceneBounds.Min;

    /// <summary>Returns null outside the grid, as do the members below.</summary>
    public Node this[int index] => (uint)index < (uint)mapGrid.Length ? mapGrid[index] : null;
    public Node this[Int2 point] => IsInBounds(point) ? this[Map2Index(point)] : null;
    public Node this[int x, int y] => this[new Int2(x, y)];
    public Node this[Vector3 worldPosition] => this[World2Map(worldPosition)];

    public static bool IsInBounds(Int2 point, Int2 size) => (uint)point.X < (uint)size.X && (uint)point.Y < (uint)size.Y;
    public bool IsInBounds(Int2 point) => IsInBounds(point, size);

    public Int2 Index2Map(int index) => new(index % size.X, index / size.X);
    public int Map2Index(Int2 point) => point.Y * size.X + point.X;

    /// <summary>The cell of a point, which may be outside the grid.</summary>
    public Int2 World2Map(Vector3 point) => new(Maths.ToInt(point.X - Origin.X), Maths.ToInt(point.Z - Origin.Z));

    /// <summary>Returns the cells of a box, which may extend very slightly over their edges.</summary>
    public RectInt World2Map(Bounds bounds) => CellsBetween(bounds.Center - bounds.Extents * 0.995f, bounds.Center + bounds.Extents * 0.995f);

    public RectInt World2Map(Rect rect) => CellsBetween(new(rect.XMin, 0, rect.YMin), new(rect.XMax, 0, rect.YMax));

    public Vector3 Map2World(Vector2 point) => new(Origin.X + point.X, 0, Origin.Z + point.Y);

    /// <summary>The outer edges of some cells.</summary>
    public Rect Map2World(RectInt area) =>
        new(Origin.X + area.XMin - 0.5f, Origin.Z + area.YMin - 0.5f, Math.Abs(area.Width), Math.Abs(area.Height));

    /// <summary>From cells counted from the world's origin to cells of this grid.</summary>
    public static Int2 WorldGrid2MapGrid(Int2 position) => Instance.World2Map(halfGrid) + position;

    public Node[] GetNodes() => mapGrid;
    public IEnumerator<Node> GetEnumerator() => ((IEnumerable<Node>)mapGrid).GetEnumerator();
    IEnumerator IEnumerable.GetEnumerator() => GetEnumerator();

    public IEnumerable<Node> GetNodesInArea(Bounds area) => GetNodesInArea(World2Map(area));
    public IEnumerable<Node> GetNodesInArea(Rect area) => GetNodesInArea(World2Map(area));

    /// <summary>Returns the existing cells of the area in reverse order.</summary>
    public IEnumerable<Node> GetNodesInArea(RectInt area)
    {
        int left = Math.Min(area.XMin, area.XMax), bottom = Math.Min(area.YMin, area.YMax);
        for (var x = Math.Max(area.XMin, area.XMax) - 1; x >= left; x--)
            for (var y = Math.Max(area.YMin, area.YMax) - 1; y >= bottom; y--)
                if (this[x, y] is { } node)
                    yield return node;
    }

    /// <summary>Returns the cells that border the area. Those at its corners are returned twice.</summary>
    public IEnumerable<Node> GetNodesAroundArea(Bounds area)
    {
        int minX = int.MaxValue, minY = int.MaxValue, maxX = int.MinValue, maxY = int.MinValue;
        foreach (var inside in GetNodesInArea(area))
        {
            (minX, minY) = (Math.Min(minX, inside.Position.X), Math.Min(minY, inside.Position.Y));
            (maxX, maxY) = (Math.Max(maxX, inside.Position.X), Math.Max(maxY, inside.Position.Y));
        }
        if (maxX < minX)
            yield break;
        var at = new Int2(minX - 1, minY - 1);
        for (var side = 1; side <= 4; side++)
        {
            var step = directions[side % 4];
            var length = (step.X != 0 ? maxX - minX : maxY - minY) + 3;
            for (var i = 0; i < length; i++)
            {
                if (i > 0)
                    at += step;
                if (this[at] is { } node)
                    yield return node;
            }
        }
    }

    /// <summary>Returns the object that receives a tap at a ground point.</summary>
    /// <param name="depth">The number of topmost objects to skip.</param>
    public IMapObject GetObject(Vector3 position, int depth = 0) => this[position]?.GetObject(position, depth);

    public List<IMapObject> GetObjects(Vector3 position, int depth = 0) => this[position]?.GetObjects(position, depth, true) ?? [];

    public void CalculateSceneBounds() => sceneBounds = new(Center, new(size.X, 2, size.Y));

    /// <summary>Rebuilds the cells for the camera's current orientation.</summary>
    public void GridInit()
    {
        CalculateSceneBounds();
        GridClear();
        var camera = GameCamera.Transform;
        if (camera == null && Camera.Main != null)
            camera = Camera.Main.Transform;
        if (camera == null)
            return;
        cameraXKoef = MathF.Tan(camera.Euler.X * (MathF.PI / 180));
        heightPerCell = MathF.Abs(cameraXKoef * 1.4142135f);
        awayVector = Maths.Normalize(camera.Forward.SetY(0));
        rightVector = Maths.Normalize(camera.Right.SetY(0));
        flatHeightOffset = MathF.Abs(cameraXKoef) < 0.001f ? awayVector : awayVector / cameraXKoef;
        RegionsBake();
    }

    public void GridClear()
    {
        mapGrid = new Node[size.X * size.Y];
        for (var i = 0; i < mapGrid.Length; i++)
            mapGrid[i] = new(Index2Map(i));
    }

    /// <summary>Applies the regions' ground types to the cells.</summary>
    public void RegionsBake()
    {
        foreach (var node in mapGrid)
            node.Lay(Node.Tag.Normal);
        for (var i = regions.Count - 1; i >= 0; i--)
            foreach (var node in GetNodesInArea(regions[i].Rect))
                node.Lay(Node.TagsMerge(node.Tags, regions[i].Tags));
        OnRegionsBake?.Invoke();
    }

    protected override void WhenCreated()
    {
        Instance = this;
        dragUnlockCondition?.Init(nameof(Map));
        Player.OnBeforeLoad += Reset;
        GameCamera.OnClickValidate += CameraOnClickValidate;
        GameCamera.OnClickBeginCharge += CameraOnClickBeginCharge;
        GameCamera.OnClickCharging += CameraOnClickCharging;
        GameCamera.OnClickEndCharge += CameraOnClickEndCharge;
        GameCamera.OnClickCharged += CameraOnClickCharged;
        GameCamera.OnClick += CameraOnClick;
    }

    protected override void WhenStarted()
    {
        GridInit();
        IsInitialized = true;
        OnGridInitialized?.Invoke(sceneBounds.Center, size.X, size.Y);
    }

    protected override void WhenDestroyed()
    {
        try
        {
            DragCancel(true);
            DeselectCurrentMapObject(true);
        }
        catch (Exception e)
        {
            EngineLog.Exception(e, this);
        }
        CurrentMode = MapControlMode.Normal;
        currentSelected = null;
        // What was picked last must not keep the scene in memory.
        lastTarget = null;
        Array.Clear(RaycastResults);
        if (Instance == this)
        {
            Instance = null;
            IsInitialized = false;
        }
        dragUnlockCondition?.Unsubscribe();
        Player.OnBeforeLoad -= Reset;
        GameCamera.OnClickValidate -= CameraOnClickValidate;
        GameCamera.OnClickBeginCharge -= CameraOnClickBeginCharge;
        GameCamera.OnClickCharging -= CameraOnClickCharging;
        GameCamera.OnClickEndCharge -= CameraOnClickEndCharge;
        GameCamera.OnClickCharged -= CameraOnClickCharged;
        GameCamera.OnClick -= CameraOnClick;
    }

    RectInt CellsBetween(Vector3 low, Vector3 high)
    {
        Int2 min = World2Map(low), max = World2Map(high);
        return new(min, max - min + Int2.One);
    }

    void Reset(Player player, bool isFirstLoad)
    {
        if (player.IsCurrent && isFirstLoad)
            return;
        DragCancel(true);
        DeselectCurrentMapObject(false);
    }

    /// <summary>Cells of one kind of ground.</summary>
    public class Region
    {
        public RectInt Rect = new(2, 2, 5, 5);

        [Stored("tags"), Description("the type of ground")] Node.Tag tags;

        public Node.Tag Tags { get => tags; set => tags = value; }

        public Region Clone() => (Region)MemberwiseClone();
    }
}
