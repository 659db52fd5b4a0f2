using System.Linq;

namespace Vantor.Game;

/// <summary>Places the finds of some groups on the map, one by one and apart from each other. It must be below the manager.</summary>
public class ClickerArea : SceneComponent
{
    const float IdleSeconds = 1;

    /// <summary>Half the height of a find's picture.</summary>
    const float Radius = 0.25f;

    /// <summary>Finds that lie closer together look like a heap.</summary>
    const float LeastDistance = 1.2f;

    static readonly List<SeenSprite> seen = [];

    [Description("the most finds that it holds at once")]
    public int MaxCount = 5;

    public List<ClickerGroup> Groups = [];

    /// <summary>The candidates of all groups that have been activated here.</summary>
    readonly List<ParsedInfo> info = [];

    readonly List<ClickerObject> objects = [];
    Coroutine activationRoutine;
    int index = -1;

    public ClickerManager Owner => SceneObject.GetAbove<ClickerManager>();

    public int Index => index >= 0 || Owner == null ? index : index = Owner.GetNextId();

    /// <summary>How many of its finds have not been taken yet.</summary>
    public int Count => objects.Count;

    /// <summary>Starts to fill the area, or makes a single attempt.</summary>
    public void Activate(int index, bool onlyOne)
    {
        var candidates = CollectInfo(index);
        if (candidates.Count == 0)
            return;
        this.StopCoroutine(ref activationRoutine);
        if (Count >= MaxCount)
            return;
        if (onlyOne)
            TrySpawn(candidates.GetRandom());
        else
        {
            info.Shuffle();
            activationRoutine = StartCoroutine(SpawnRoutine());
        }
    }

    /// <summary>Places one find of the group, even in a full area. Returns false when the group has none left.</summary>
    public bool TrySpawn(int index) => CollectInfo(index).Exists(TrySpawn);

    public bool TrySpawn(ParsedInfo candidate)
    {
        var group = candidate.Group.Group;
        if (group.AvailableCount <= 0 || candidate.Group.GetCollider() is not { } box)
            return false;
        var template = candidate.Info.Object != null ? candidate.Info.Object : Owner.DefaultObject;
        var clicker = Pools.Find(ClickerManager.PrefabPoolName).Spawn(template.SceneObject, ChoosePoint(box), null, Transform).Get<ClickerObject>();
        group.Usages++;
        objects.Add(clicker);
        clicker.Init(group, candidate.Info, this, box);
        return true;
    }

    /// <summary>The candidates of one group: each of its objects for each of its entries here.</summary>
    public List<ParsedInfo> CollectInfo(int index)
    {
        var found = info.FindAll(candidate => candidate.Group.GroupIndex == index);
        if (found.Count > 0)
            return found;
        foreach (var entry in Groups)
        {
            entry.Owner = this;
            if (entry.GroupIndex == index && entry.Group != null)
                found.AddRange(entry.Group.Clickers.ConvertAll(one => new ParsedInfo(entry, one)));
        }
        info.AddRange(found);
        return found;
    }

    /// <summary>Forgets a find that has been taken.</summary>
    public void Deactivate(ClickerObject obj) => objects.Remove(obj);

    /// <summary>Removes all its finds, and places no more until it is activated again.</summary>
    public void Clear()
    {
        this.StopCoroutine(ref activationRoutine);
        info.Clear();
        foreach (var clicker in objects)
            if (clicker != null)
                clicker.Despawn();
        objects.Clear();
    }

    IEnumerator SpawnRoutine()
    {
        yield return Yield.Seconds(Dice.Range(0.5f, 2));
        yield return Yield.Until(static () => !PlayerEntities.Loading);
        while (true)
        {
            var isAnyPlaced = false;
            for (var i = info.Count - 1; i >= 0; i--)
            {
                if (Count >= MaxCount)
                    yield break;
                var isPlaced = TrySpawn(info[i]);
                isAnyPlaced |= isPlaced;
                yield return isPlaced ? Yield.Seconds(Dice.Range(2f, 5)) : null;
            }
            if (!isAnyPlaced)
                yield return Yield.Seconds(IdleSeconds);
        }
    }

    protected override void WhenEnabled()
    {
        Map.OnDragFinalize += MakeRoom;
        EntityBase.OnTemporaryFlagChanged += MakeRoom;
    }

    protected override void WhenDisabled()
    {
        Map.OnDragFinalize -= MakeRoom;
        EntityBase.OnTemporaryFlagChanged -= MakeRoom;
    }

    /// <summary>A building is temporary until it is paid for.</summary>
    void MakeRoom(EntityBase entity, bool isTemporary) => MakeRoom(entity.GetViewComponent<MapObject>());

    /// <summary>Finds lie down elsewhere when the player has put something on them or before them for good. Those that fly stay.</summary>
    void MakeRoom(IMapObject placed)
    {
        if (placed is not MapObject { data.Entity.IsTemporary: false })
            return;
        foreach (var find in objects)
            if (find != null && find is not ClickerObjectAnimal && Map.Instance[find.Transform.Position] is { } node && node.IsTaken(find.Transform.Position, placed))
                find.Transform.Position = ChoosePoint(find.SpawnArea);
    }

    /// <summary>
    /// Chooses a point at which the whole find is seen, if possible with nothing behind it that can be tapped, then apart from everybody, then on
    /// grass. Where pictures touch one another everywhere, it takes the point with the most room.
    /// </summary>
    static Vector3 ChoosePoint(Bounds box)
    {
        var cells = Map.Instance == null ? [] : new List<Node>(Map.Instance.GetNodesInArea(box)).FindAll(StandingRoom.IsOpen);
        if (cells.Count == 0)
            return box.GetRandomPoint();
        var scenery = SceneObject.First<Scenery>();
        cells.Shuffle();
        var (result, most) = (Vector3.Zero, -1f);
        foreach (var node in cells.OrderByDescending(Rank))
            for (var i = 0; i < 3 && most < Radius; i++)
                if (node.WorldPosition + new Vector2(0.3f).RandomXZ(-1, 1) is var point && RoomAt(point, scenery) is var room && room > most)
                    (result, most) = (point, room);
        return result;

        static (bool, bool, bool) Rank(Node node) => (node.Count == 0, StandingRoom.IsClear(node.WorldPosition), node.Tags == Node.Tag.Normal);
    }

    /// <summary>
    /// How far a find at a point would be from the nearest picture of something else, up to its own radius. It has no room behind scenery, where the
    /// truck parks, beside another find or beside people, whose bubbles would take its taps.
    /// </summary>
    static float RoomAt(Vector3 point, Scenery scenery)
    {
        if (!StandingRoom.IsClear(point, amongThings: true) || ClickerObject.Existing.Exists(find => Vector3.Distance(find.Transform.Position, point) < LeastDistance)
            || (scenery != null && scenery.Plants.Any(plant => plant.Hides(point, new(Radius)))))
            return 0;
        SeenSprite.Find(GameCamera.Camera, GameCamera.RayTo(point + new Vector3(0, Radius, 0)), Radius, seen, isAnywhere: true);
        return seen.Min(static sprite => (float?)sprite.Gap) ?? Radius;
    }

    /// <summary>One group that the area places, and where.</summary>
    public class ClickerGroup
    {
        [Stored("group"), Description("the index of a PrefabGroup")]
        int groupIndex = -1;

        [Description("the boxes in which its finds appear; left out, anywhere on open land")]
        public Bounds[] Colliders = [];

        [Description("without boxes: the index of an area of the map that gets none")]
        public int DisabledArea = -1;

        [Description("without boxes: finds appear only on cells where nothing stands")]
        public bool SpawnOnVisiblePoint;

        ClickerManager.PrefabGroup cached;

        public int GroupIndex => groupIndex;

        public ClickerManager.PrefabGroup Group
        {
            get => cached ??= Owner == null || Owner.Owner == null ? null : Owner.Owner.FindGroup<ClickerManager.PrefabGroup>(groupIndex);
            set => (groupIndex, cached) = (value?.Index ?? -1, null);
        }

        internal ClickerArea Owner { get; set; }

        /// <summary>The box for the next find; null when there is no land for it.</summary>
        public Bounds? GetCollider()
        {
            if (Colliders is { Length: > 0 })
                return Colliders.GetRandom();
            if (AreaManager.Instance == null)
                return null;
            if (SpawnOnVisiblePoint)
                return new Bounds(AreaManager.GetVisiblePoint(), new Vector3(0.5f));
            var allowed = AreaManager.Instance.AreasUnlocked.FindAll(area => area.Mode != Area.AreaMode.Frozen && area.Index != DisabledArea);
            return allowed.Count == 0 ? null : allowed.GetRandom().ZoneBorder;
        }
    }

    public record ParsedInfo(ClickerGroup Group, ClickerManager.ClickerObjectInfo Info);
}
