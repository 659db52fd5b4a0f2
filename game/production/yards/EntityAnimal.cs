namespace Vantor.Game;

/// <summary>An animal of a yard. Feeding it starts a job, whose product then waits on it. An animal that finds no yard is removed.</summary>
public class EntityAnimal : EntityBase, IYardAnimal
{
    public enum ExtraDropMode
    {
        Item = 0,
        Task = 1,
    }

    [Description("whether ExtraDropData is the id of an item or of a task generator")]
    public ExtraDropMode Mode = ExtraDropMode.Task;

    [Description("what a collect may give besides the product; -1 for nothing")]
    public int ExtraDropData = -1;

    [Description("the chance of the extra drop for each product, from 0 to 1")]
    public float ExtraDropChance = 1;

    [Description("a tap on the animal counts as a tap on its yard; a long press always does")]
    public bool PassAllClicksToYard = true;

    EntityYard yard;

    public override EntityBase Anchor => yard != null ? yard : this;

    /// <summary>True while it moves in after its purchase.</summary>
    internal bool IsBought { get; private set; }

    /// <summary>Raised for each product that is claimed.</summary>
    public event Action OnCollected;

    /// <summary>Use <see cref="EntityYard.UnitAdd"/> to move the animal. Setting this applies its state again, so that its view follows.</summary>
    public EntityYard Yard
    {
        get => yard;
        set
        {
            yard = value;
            StateChange(CurrentEntityState);
        }
    }

    EntityBase IYardAnimal.Yard => yard;

    public ComponentJobQueueData jobs { get; private set; }
    public ComponentMapObjectData MapObjectData { get; private set; }

    /// <summary>It has neither a job nor a product.</summary>
    public bool IsHungry => jobs.IsFree;

    /// <summary>The nearest finished yard of the current player that has room for an animal of the type, or null.</summary>
    public static EntityYard FindYard(EntityData entityData, Vector3 worldPosition)
    {
        EntityYard nearest = null;
        foreach (var entity in PlayerEntities.Current.GetEntities())
            if (entity is EntityYard { isComplete: true } yard && yard.UnitType == entityData && yard.Units.Count < yard.MaxUnits
                && (nearest == null || Vector3.DistanceSquared(yard.Position, worldPosition) < Vector3.DistanceSquared(nearest.Position, worldPosition)))
                nearest = yard;
        return nearest;
    }

    public EntityYard FindYard() => FindYard(EntityData, Position);

    public override void Init()
    {
        base.Init();
        jobs = GetData<ComponentJobQueueData>();
        Unsubscribe();
        jobs.OnProduceBegin += OnJobBegin;
        jobs.OnProduceFinish += OnJobFinish;
        jobs.OnDropClaimed += OnDropClaimed;
        MapObjectData = GetData<ComponentMapObjectData>();
        MapObjectData.IsDynamic = true;
    }

    public override void Deinit()
    {
        base.Deinit();
        Unsubscribe();
        GameCamera.ClickTransfer -= PassToYard;
        if (!ReferenceEquals(yard, null))
            yard.UnitRemove(this);
    }

    public override void Start()
    {
        base.Start();
        CheckYard();
    }

    public override void OnBuild()
    {
        base.OnBuild();
        IsBought = true;
        CheckYard();
    }

    public override SceneObject ViewObjectInstantiate(EntityData data)
    {
        if (data.prefab == null)
            return null;
        var view = data.prefab.Clone(null, position: ViewObjectPosition, rotation: Quaternion.Identity, active: false);
        view.GetComponentForced<Unit>();
        return view;
    }

    public override void OnViewEnable()
    {
        base.OnViewEnable();
        GameCamera.ClickTransfer -= PassToYard;
        GameCamera.ClickTransfer += PassToYard;
    }

    public override void OnViewDisable()
    {
        base.OnViewDisable();
        GameCamera.ClickTransfer -= PassToYard;
    }

    public virtual void PassToYard(ref Transform transform, bool isLongPress)
    {
        if ((isLongPress || PassAllClicksToYard) && transform == ViewObjectTransform && yard != null)
            transform = yard.ViewObjectTransform;
    }

    /// <summary>An animal may be placed only while a yard can take it.</summary>
    [AtStart(StartPhase.BeforeFirstScene)]
    static void AddPlacementRule() => Map.IsNodeAvailable += static (placed, _) =>
        placed is not MapObject { data: { } data } || data.Entity.EntityData is not { SerializedBahaviour: EntityAnimal } type
        || FindYard(type, placed.transform.Position) != null;

    void CheckYard()
    {
        if (yard != null || !isComplete)
            return;
        if (FindYard() is var found && found == null)
        {
            Destroy();
            return;
        }
        found.UnitAdd(this, IsBought);
        IsBought = false;
    }

    void Unsubscribe()
    {
        jobs.OnProduceBegin -= OnJobBegin;
        jobs.OnProduceFinish -= OnJobFinish;
        jobs.OnDropClaimed -= OnDropClaimed;
    }

    void OnJobBegin(ComponentJobQueueData queue, EntityJob job, bool inQueue) => StateChange(EntityState.PRODUCE);

    void OnJobFinish(ComponentJobQueueData queue, EntityJob job) => StateChange(EntityState.IDLE);

    void OnDropClaimed(ComponentJobQueueData queue, EntityDrop drop)
    {
        EntityProducer.GrantExtraDrop(this, (EntityProducer.ExtraDropMode)Mode, ExtraDropData, ExtraDropChance);
        OnCollected?.Invoke();
    }
}
