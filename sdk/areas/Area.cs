namespace Vantor.SDK;

/// <summary>A rectangle of the map that the player opens for a price. Nothing can be built or tapped on it while it is locked.</summary>
public partial class Area : SceneComponent, ISizeDefine, IPositionDefine
{
    public enum AreaMode
    {
        Normal = 0,

        /// <summary>Nothing can be built on it, and its entities cannot be dragged.</summary>
        Frozen = 1,
        Blocker = 2,
    }

    static readonly Dictionary<ushort, Area> entity2area = new(200);

    /// <summary>The areas that have changed since <see cref="UnlockingBegin"/>; null while no batch is open.</summary>
    static List<Area> validateUnlockList;

    [Stored, Description("its number in saved games, quests and lessons; it never changes")]
    int index = -1;

    public Vector3 Size;
    [Description("nothing can be built on a Frozen area; a Blocker is not opened by the player")] public AreaMode Mode;

    [Description("a grouping for designers, named by the manager's Groups")]
    public uint GroupMask = 1;

    [Description("it can be clicked while it is locked, even if it cannot be opened yet")]
    public bool EnabledForClick;

    public bool UnlockedByDefault;

    [Stored, Description("a condition that others may ask; opening does not depend on it")]
    ICondition unlockCondition;

    [Description("the level that the player needs")]
    public byte Level = 1;

    [Stored, Description("seconds from paying to opening; below 0 the rules decide")]
    int unlockTime = -1;

    [Stored] List<Item> price = [], reward = [];

    [Description("the index of an area of an older map that this one replaces")]
    public int OwnerIndex = -1;

    [Description("areas that count as neighbours though they do not touch it")]
    public Area[] CustomNeighbours = [];

    [Description("the areas whose opening lets this one be opened; left out, those that touch it")]
    public List<Area> Neighbours = [];

    [Description("ids of the entities that designers placed on it; left out, the manager finds them")]
    public ushort[] OwnedEntities = [];

    [Stored, Description("grid indices of its cells; left out, all cells of its rectangle")]
    int[] nodesSerialized = [];

    bool? unlocked;
    List<Node> nodes;
    bool isConditionActive;

    /// <summary>Raised whenever the state of an area is applied: after a change of it or of a neighbour, and after every load.</summary>
    public static event Action<Area, bool> OnGlobalUnlocked = ReenableEntities;

    /// <summary>Raised just before <see cref="OnGlobalUnlocked"/>.</summary>
    public event Action<bool> OnUnlocked;

    public int Index => index == -1 && AreaManager != null ? index = AreaManager.GetFreeID() : index;
    public AreaManager AreaManager => AreaManager.Instance;
    public ICondition UnlockCondition => unlockCondition;
    public bool IsClickable { get; set; }
    public Vector3 Center { get => Transform.Position; set => Transform.Position = value; }
    public float Space => Size.Z * Size.X;
    public string serializedNodeCount => $"{nodesSerialized.Length} nodes";

    Vector3 IPositionDefine.Position => Center;
    Vector3 ISizeDefine.Size => Size;

    public Bounds ZoneBorder
    {
        get => new(Center, Size);
        set => (Center, Size) = (value.Center, value.Extents * 2);
    }

    public List<Node> Nodes => nodes ??= FindNodes();

    public bool Unlocked
    {
        get => unlocked == true;
        private set
        {
            if (unlocked == value)
                return;
            unlocked = value;
            if (validateUnlockList != null)
            {
                validateUnlockList.AddOnce(this);
                return;
            }
            ApplyUnlockStatus();
            foreach (var neighbour in Neighbours)
                neighbour.ApplyUnlockStatus();
        }
    }

    public bool EnabledForOpen => !Unlocked && Neighbours.Exists(static neighbour => neighbour.Unlocked)
        && Player.Current != null && Player.Current.level >= Level && unlockFinishTime == 0;

    /// <summary>The index as the designers wrote it, which may be -1.</summary>
    internal int WrittenIndex { get => index; set => index = value; }

    /// <summary>The area on which designers placed an entity, or null.</summary>
    public static Area GetDefaultArea(ushort entityId) => entity2area.GetValueOrDefault(entityId);

    /// <summary>Holds back the events of all changes until <see cref="UnlockingEnd"/>.</summary>
    public static void UnlockingBegin() => validateUnlockList ??= [];

    public static void UnlockingEnd()
    {
        var changed = validateUnlockList;
        // The batch ends first, so that a failing handler does not leave it open.
        validateUnlockList = null;
        changed?.ForEach(static area => area.ApplyUnlockStatus());
    }

    /// <summary>Opens or locks it without a price or a reward.</summary>
    public void Set(bool unlocked, bool apply) => Unlocked = unlocked;

    /// <summary>Does nothing: <see cref="Set"/> applies a change at once.</summary>
    public void Apply(bool recursive) { }

    public bool IsInside(Vector3 position) => position.IsInside(ZoneBorder);
    public bool IsInside(Bounds bounds) => ZoneBorder.Overlaps(new Bounds(bounds.Center, bounds.Size - new Vector3(0.05f)));

    public void Init()
    {
        AreaManager.AreaSet(Nodes, index);
        InitCondition();
    }

    public void DeInit()
    {
        if (isConditionActive)
            unlockCondition.DeInit();
        isConditionActive = false;
    }

    protected override void WhenCreated()
    {
        for (var i = OwnedEntities.Length - 1; i >= 0; i--)
            entity2area[OwnedEntities[i]] = this;
    }

    protected override void WhenDestroyed()
    {
        DeInit();
        foreach (var id in OwnedEntities)
            if (ReferenceEquals(GetDefaultArea(id), this))
                entity2area.Remove(id);
    }

    [AtStart(StartPhase.BeforeFirstScene)]
    static void ListenToLoads() => Player.OnLoaded += static (_, _) =>
    {
        if (AreaManager.Instance == null)
            return;
        // Unloading the former profile has stopped the conditions.
        AreaManager.Instance.AllAreas.ForEach(static area => area.InitCondition());
        AreaManager.Instance.Areas.ForEach(static area => area.ApplyUnlockStatus());
    };

    static void ReenableEntities(Area area, bool unlocked)
    {
        if (area.OwnedEntities.Length == 0 || PlayerEntities.Active == null)
            return;
        foreach (var id in area.OwnedEntities)
        {
            var entity = PlayerEntities.Active.GetEntityByID(id);
            if (entity == null || entity.GetData<ComponentMapObjectData>() is not { } mapObject)
                continue;
            mapObject.IsClickableSet(area, unlocked, 1);
            if (area.Mode == AreaMode.Frozen)
                mapObject.IsDraggable = false;
        }
    }

    void InitCondition()
    {
        if (unlockCondition == null || isConditionActive)
            return;
        isConditionActive = true;
        unlockCondition.Init();
    }

    List<Node> FindNodes()
    {
        if (nodesSerialized.Length == 0)
            return [.. Map.Instance.GetNodesInArea(ZoneBorder)];
        var found = new List<Node>(nodesSerialized.Length);
        foreach (var gridIndex in nodesSerialized)
            if (Map.Instance[gridIndex] is { } node)
                found.Add(node);
        return found;
    }

    void ApplyUnlockStatus()
    {
        IsClickable = (!Unlocked && EnabledForClick) || EnabledForOpen;
        if (Mode == AreaMode.Normal && Unlocked)
            AreaManager.AreasUnlocked.AddOnce(this);
        else if (Mode == AreaMode.Normal)
            AreaManager.AreasUnlocked.Remove(this);
        OnUnlocked?.Invoke(Unlocked);
        OnGlobalUnlocked?.Invoke(this, Unlocked);
    }
}
