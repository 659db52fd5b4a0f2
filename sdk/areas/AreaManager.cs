namespace Vantor.SDK;

/// <summary>Knows all areas of a scene, finds them by index or place, and turns a tap on locked ground into a selection.</summary>
public partial class AreaManager : AreaInfoController
{
    /// <summary>For each cell of the map, the index of its area or -1.</summary>
    static int[] areaIndexes = [];

    static AreaInfoController controller;
    static Action areasApplied;

    [Stored, Description("the rules for prices, rewards and times; left out, each area has its own")]
    AreaInfoController CustomController;

    [Description("names for the areas' GroupMask")]
    public string[] Groups = ["Default"];

    [Stored] bool disableDragFromLockedAreas;
    [Stored, Description("the highest index of an area")] int maxID = -1;

    [Stored, Description("left out, all areas below this object")]
    List<Area> allAreas = [];

    [Stored, Description("those that can be opened and are saved; left out, all but the blockers")]
    List<Area> areas = [];

    [Stored, Description("the areas whose mode is Blocker")] List<Area> blockers = [];
    [Stored, Description("the areas by their index; it is filled at the start")] Area[] areasOrdered = [];

    /// <summary>For each area index, the cells on which nothing stands.</summary>
    List<Node>[] visibleNodes = [];

    /// <summary>A cell has gone from one area index to another.</summary>
    public static event Action<Node, int, int> OnAreaIndexChanged;

    /// <summary>The player has tapped locked ground.</summary>
    public static event Action<Area> OnAreaSelected;

    /// <summary>Raised after each load of a profile, when all areas have their state.</summary>
    public static event Action OnAreasApplied
    {
        add
        {
            areasApplied += value;
            Player.OnAfterLoaded -= CallAreasApplied;
            Player.OnAfterLoaded += CallAreasApplied;
        }
        remove
        {
            areasApplied -= value;
            if (areasApplied == null)
                Player.OnAfterLoaded -= CallAreasApplied;
        }
    }

    public static AreaManager Instance { get; private set; }
    public static AreaManager instance => Instance;

    /// <summary>The rules in force.</summary>
    public static AreaInfoController Controller
    {
        get => controller != null || Instance == null ? controller : controller = Instance.CustomController != null ? Instance.CustomController : Instance;
        set => controller = value;
    }

    /// <summary>The open areas of the normal mode.</summary>
    public List<Area> AreasUnlocked { get; } = [];

    public int UnlockedByDefaultCount { get; private set; }
    public int MaxID => maxID;
    public List<Area> Areas => areas;
    public List<Area> Blockers => blockers;
    public List<Area> AllAreas => allAreas;
    public int AreaCount => allAreas.Count;

    /// <summary>A new list of the areas that have a timer, running or ended.</summary>
    public List<Area> AreasInProgress => allAreas.FindAll(static area => area.UnlockFinishTime > 0);

    public Area this[int index] => (uint)index < (uint)areasOrdered.Length ? areasOrdered[index] : null;

    public static Area GetArea(int index) => Instance == null ? null : Instance[index];

    /// <summary>Whether one can build in an area.</summary>
    public static bool GetAvailable(int index) => GetArea(index) is var area && area != null && area.Unlocked && area.Mode == Area.AreaMode.Normal;

    /// <summary>Also true when there is no such area.</summary>
    public static bool GetUnlocked(int index) => GetArea(index) is var area && (area == null || area.Unlocked);

    public static bool GetUnlocked(Vector3 position) => GetUnlocked(AreaGet(position));

    /// <summary>The index of the area that owns a cell, or -1.</summary>
    public static int AreaGet(Node node) => node == null || node.NodeInGridIndex >= areaIndexes.Length ? -1 : areaIndexes[node.NodeInGridIndex];

    public static int AreaGet(Vector3 position) => Map.Instance == null ? -1 : AreaGet(Map.Instance[position]);
    public static Area FindArea(Vector3 position) => GetArea(AreaGet(position));
    public static void AreaSet(Bounds bounds, int index) => AreaSet(Map.Instance.GetNodesInArea(bounds), index);

    public static void AreaSet(IEnumerable<Node> nodes, int index)
    {
        foreach (var node in nodes)
        {
            var previous = areaIndexes[node.NodeInGridIndex];
            if (previous == index)
                continue;
            areaIndexes[node.NodeInGridIndex] = index;
            OnAreaIndexChanged?.Invoke(node, previous, index);
        }
    }

    public static void SelectArea(Area area) => OnAreaSelected?.Invoke(area);

    /// <summary>Lights an area up; null hides the highlight.</summary>
    public static void ShowHighlight(Area area)
    {
        if (AreaSelection.instance != null)
            AreaSelection.instance.ShowHighlight(area);
    }

    /// <summary>A random free place of a random open area.</summary>
    public static Vector3 GetVisiblePoint() => Instance == null ? Vector3.Zero : GetVisiblePoint(Instance.AreasUnlocked.GetRandom());

    /// <summary>The middle of a random cell on which nothing stands, or any point of an area that has no such cell. It may lie in water.</summary>
    public static Vector3 GetVisiblePoint(Area area) => area == null ? Vector3.Zero
        : Instance.VisibleNodesOf(area.Index).GetRandom() is { } node ? node.WorldPosition : area.ZoneBorder.GetRandomPoint().SetY(area.Center.Y);

    public static void InitMap(Vector3 center, int width, int depth)
    {
        areaIndexes = new int[width * depth];
        Array.Fill(areaIndexes, -1);
        foreach (var area in Instance.allAreas)
            area.Init();
    }

    public static void DeInitMap(Player player) => Instance.allAreas.ForEach(static area => area.DeInit());
    public static void CallAreasApplied(Player player, bool isFirstLoad) => areasApplied?.Invoke();

    public int GetFreeID() => ++maxID;

    protected override void WhenCreated()
    {
        if (Instance != null)
            Instance.Unsubscribe();
        Instance = this;
        Controller = null;
        UnlockedByDefaultCount = areas.FindAll(static area => area.UnlockedByDefault && area.Mode == Area.AreaMode.Normal).Count;
        visibleNodes = Array.ConvertAll(new int[maxID + 1], static _ => new List<Node>());
        Map.OnClick += OnMapClick;
        Map.OnGridInitialized += InitMap;
        Map.OnNodeAdd += OnNodeTaken;
        Map.OnNodeRemove += OnNodeLeft;
        OnAreaIndexChanged += OnNodeChangedArea;
        Player.OnUnload += DeInitMap;
        if (disableDragFromLockedAreas)
            Map.IsDragAllowed += IsDragAllowed;
    }

    protected override void WhenDestroyed()
    {
        if (!ReferenceEquals(Instance, this))
            return;
        Unsubscribe();
        (Instance, areaIndexes) = (null, []);
    }

    void Unsubscribe()
    {
        Map.OnClick -= OnMapClick;
        Map.OnGridInitialized -= InitMap;
        Map.OnNodeAdd -= OnNodeTaken;
        Map.OnNodeRemove -= OnNodeLeft;
        OnAreaIndexChanged -= OnNodeChangedArea;
        Player.OnUnload -= DeInitMap;
        Map.IsDragAllowed -= IsDragAllowed;
    }

    void OnMapClick(Transform target, bool clicksAllowed)
    {
        if (!clicksAllowed || Player.Active == null || !Player.Active.IsCurrent)
            return;
        // A tap on a thing ends the choice of land, and one on bare ground beside an open panel only closes that.
        var area = target == null ? FindArea(GameCamera.PointMouse()) : null;
        if (area != null && GUIManager.IsAnyWindowOpened && !SeenThings.IsOn(area.Transform))
            area = null;
        if (area == null || area.Mode != Area.AreaMode.Normal || area.Unlocked)
            ShowHighlight(null);
        else
            SelectArea(area);
    }

    void IsDragAllowed(IMapObject mapObject, ref bool isAllowed)
    {
        var area = FindArea(mapObject.transform.Position);
        if (area == null || !area.Unlocked)
            isAllowed = false;
    }

    /// <summary>Null for an index without an area of the normal mode.</summary>
    List<Node> VisibleNodesOf(int index) => this[index] != null && this[index].Mode == Area.AreaMode.Normal ? visibleNodes[index] : null;

    void OnNodeChangedArea(Node node, int previous, int index)
    {
        VisibleNodesOf(previous)?.Remove(node);
        VisibleNodesOf(index)?.AddOnce(node);
    }

    void OnNodeTaken(Node node, IMapObject mapObject) => VisibleNodesOf(AreaGet(node))?.Remove(node);

    void OnNodeLeft(Node node, IMapObject mapObject)
    {
        if (node.Count == 0)
            VisibleNodesOf(AreaGet(node))?.AddOnce(node);
    }
}
