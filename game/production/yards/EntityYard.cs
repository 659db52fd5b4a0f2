namespace Vantor.Game;

/// <summary>
/// A fenced building that holds animals. The animals are entities with job queues of their own; the yard places them, saves which ones
/// it holds, and raises events for all of them.
/// </summary>
public class EntityYard : EntityBase, IAnimalYard
{
    const string UnitsKey = "un";

    /// <summary>A place is good when the squared distance to every other animal is at least this.</summary>
    const float EnoughRoom = 0.8f;

    const int MostTries = 40;

    /// <summary>Raised when a job has ended and every animal now holds a product.</summary>
    public static event Action<EntityYard> OnReady;

    public static event Action<EntityYard> OnAnyReady, OnCollect, OnStart;

    /// <summary>Raised after a collect that leaves no animal with a job or a product.</summary>
    public static event Action<EntityYard> OnIdle;

    [Stored, Description("the type of its animals")]
    EntityData.Reference unitType;

    [Stored, Description("so many animals move in by themselves")]
    int minUnits;

    [Stored] int maxUnits;

    public override bool IsServedInParts => true;
    public EntityData UnitType => unitType.Entry;
    public int MinUnits => minUnits;
    public int MaxUnits => maxUnits;
    public List<EntityAnimal> Units { get; } = [];

    /// <summary>The width and the depth of its footprint.</summary>
    public Vector2 YardSize { get; private set; }

    public ComponentMapObjectData Map { get; private set; }

    /// <summary>A new array with the queue of each animal.</summary>
    public ComponentJobQueueData[] Jobs => [.. Units.ConvertAll(static animal => animal.jobs)];

    public bool UnitExist(EntityAnimal unit) => Units.Contains(unit);

    /// <summary>True for an empty yard, too.</summary>
    public bool IsReady() => Units.TrueForAll(static animal => animal.jobs.GotDrop());

    public bool IsAnyReady() => Units.Exists(static animal => animal.jobs.GotDrop());

    /// <summary>Whether an animal has a job or a product.</summary>
    public bool IsWorking() => Units.Exists(static animal => !animal.IsHungry);

    public virtual bool IsIdle() => Units.Count > 0 && !IsWorking();

    public override void Init()
    {
        base.Init();
        if (UnitType == null)
            EngineLog.Error("EntityYard don't specify a Unit Type", this);
        Map = GetData<ComponentMapObjectData>();
        YardSize = Map.MapSize.xz();
    }

    public override void Start()
    {
        base.Start();
        Fill();
    }

    public override void OnBuild()
    {
        base.OnBuild();
        Fill();
    }

    /// <summary>The animals go with their yard.</summary>
    public override void Destroy(bool isClearing = false, bool removeViewObject = true)
    {
        if (!isClearing)
            foreach (var animal in Units.ToArray())
                animal.Destroy();
        base.Destroy(isClearing, removeViewObject);
    }

    /// <summary>Takes an animal in, also from another yard. A full yard ignores the call.</summary>
    /// <param name="asNewUnit">The camera visits the yard, and the animal appears in a puff.</param>
    public virtual void UnitAdd(EntityAnimal unit, bool asNewUnit)
    {
        if (unit == null || UnitExist(unit) || Units.Count >= maxUnits)
            return;
        if (unit.Yard != null)
            unit.Yard.UnitRemove(unit);
        Units.Add(unit);
        unit.Parent = this;
        unit.Yard = this;
        unit.ViewObjectCreate();
        Place(unit);
        unit.jobs.OnProduceEnqueue += OnJobAdded;
        unit.jobs.OnProduceFinish += OnJobFinished;
        unit.jobs.OnDropsClaimed += OnAllClaimed;
        unit.OnCollected += OnUnitCollected;
        if (asNewUnit && (GameCamera.GetRestrictions() & ~GameCamera.Restrictions.Move) == 0 && Player.Loaded)
            Welcome(unit);
    }

    public virtual void UnitRemove(EntityAnimal unit)
    {
        if (!Units.Remove(unit))
            return;
        unit.jobs.OnProduceEnqueue -= OnJobAdded;
        unit.jobs.OnProduceFinish -= OnJobFinished;
        unit.jobs.OnDropsClaimed -= OnAllClaimed;
        unit.OnCollected -= OnUnitCollected;
    }

    /// <summary>The waypoints of its view, or null.</summary>
    public UnitPath GetPath() => GetViewComponentInChildren<IUnitPathContainer>()?.Path;

    /// <summary>A random world point in the yard, as far from the other animals as there is room.</summary>
    public Vector3 GetYardPosition(EntityAnimal except)
    {
        if (GetPath() is not { IsEmtpy: false } path)
            return Position + YardSize.RandomXZ(-0.4f, 0.4f);
        var (best, mostRoom) = (Position, -1f);
        for (var i = 0; i < MostTries && mostRoom < EnoughRoom; i++)
        {
            var (point, room) = (path.GetRandom().GetRandomPoint(), float.MaxValue);
            // The yard may be in the middle of a squash, so distances are measured inside it.
            var local = ViewObject.ChildNode.ToLocal(point);
            foreach (var other in Units)
                if (other != except)
                    room = MathF.Min(room, Vector3.DistanceSquared(other.ViewObjectPosition, local));
            if (room > mostRoom)
                (best, mostRoom) = (point, room);
        }
        return best;
    }

    public override void OnViewEnable()
    {
        base.OnViewEnable();
        foreach (var animal in Units)
            animal.ViewObjectCreate();
        foreach (var animal in Units)
            Place(animal);
        ViewObject.ChildNode.SceneObject.GetComponentForced<SortGroup>();
    }

    public override void OnViewDisable()
    {
        base.OnViewDisable();
        foreach (var animal in Units)
            animal.ViewObjectDestroy();
    }

    public override JsonObject Serialize()
    {
        var (record, ids) = (base.Serialize(), new JsonArray());
        foreach (var animal in Units)
            if (animal.Yard == this)
                ids.Add(animal.ID);
        record[UnitsKey] = ids;
        return record;
    }

    public override void AfterDeserialize(JsonObject _data)
    {
        base.AfterDeserialize(_data);
        if (_data == null || !_data.TryGet(UnitsKey, out JsonArray ids))
            return;
        foreach (var id in ids)
            if (ushort.TryParse($"{id}", out var number))
                UnitAdd(Controller.GetEntityByID(number) as EntityAnimal, false);
    }

    /// <summary>The animal also reserves its waypoint, so that no other walks there.</summary>
    void Place(EntityAnimal animal)
    {
        animal.ViewObjectWorldPosition = GetYardPosition(animal);
        if (animal.GetViewComponent<Unit>() is var unit && unit != null)
            unit.UsedPoint = GetPath()?.GetNearest(unit.Transform.Position);
    }

    /// <summary>A yard that the player is still placing stays empty, because the purchase may be cancelled.</summary>
    void Fill()
    {
        for (var count = Units.Count; isComplete && count < Math.Min(minUnits, maxUnits); count++)
            UnitAdd(Create(UnitType, Position, null, Controller) as EntityAnimal, true);
    }

    void Welcome(EntityAnimal unit)
    {
        if (GameCamera.Instance == null || ViewObject == null)
            return;
        // The shop comes back after a purchase.
        GameCamera.Instance.ShowWhole(GetViewComponent<MapObject>(), unit.IsBought && ShopWindow.instance != null ? ShopWindow.instance.Margins : default);
        if (GameCamera.Instance.IsShowing)
            GameCamera.OnCameraReach += Puff;
        else
            Puff();

        void Puff()
        {
            if (!unit.IsDestroyed)
                Effects.Play(unit.Position, "Puff");
        }
    }

    void OnJobAdded(ComponentJobQueueData queue, EntityJob job) => OnStart?.Invoke(this);

    void OnJobFinished(ComponentJobQueueData queue, EntityJob job)
    {
        if (IsReady())
            OnReady?.Invoke(this);
        OnAnyReady?.Invoke(this);
    }

    void OnUnitCollected() => OnCollect?.Invoke(this);

    // The queue still lists a product while it reports the claim, so the yard can only tell afterwards that it is idle.
    void OnAllClaimed(ComponentJobQueueData queue)
    {
        if (!IsWorking())
            OnIdle?.Invoke(this);
    }
}
