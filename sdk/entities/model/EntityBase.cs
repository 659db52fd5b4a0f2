namespace Vantor.SDK;

/// <summary>
/// An object of the game's world: a building, a field, an animal. It is a clone of its type's template, so its stored fields start with
/// what designers wrote. It lives in the player's <see cref="PlayerEntities"/>, with or without a view. The static events are raised for the
/// entities of all players.
/// </summary>
public partial class EntityBase : DataAsset, ISerializable<JsonObject>, IPositionDefine, IObjectGetter, ISizeDefine, IGotID
{
    [Description("has no effect")] public EntityType entityType;

    [Stored, Description("is never saved")]
    bool isTemporary;

    [Stored("state"), Description("the state in which it begins")]
    EntityState m_currentEntityState;

    [Stored, Description("its custom components, at most one of a class")]
    List<CustomComponent> components = [];

    List<ComponentData> componentData;
    Dictionary<Type, CustomComponent> componentMap;
    EntityData entityDataOverride;
    CCCitizenTarget _ccCitizenTarget;
    int? seed;
    bool _isComplete = isCompleteDefault;

    /// <summary>The arguments are the entity, its old type and its new type.</summary>
    public static event Action<EntityBase, EntityData, EntityData> OnEntityDataChanged;
    public static event Action<EntityBase, bool> OnTemporaryFlagChanged;
    public static event Action<EntityBase> OnComplete, OnIsCompleteChanged;

    /// <summary>Raised after every state change, also one to the same state.</summary>
    public event Action<EntityBase, EntityState> OnStateChangedEvent;

    /// <summary>What <see cref="isComplete"/> is in a new entity.</summary>
    public static bool isCompleteDefault { get; set; } = true;

    /// <summary>See <see cref="EntityID"/>.</summary>
    public ushort ID { get; set; }
    int IGotID.ID => ID;

    /// <summary>Designers placed it.</summary>
    public bool IsDefault => EntityID.GetDefault(ID);
    public bool IsGlobal => EntityID.GetGlobal(ID);
    public ushort IDLocal => EntityID.GetID(ID);

    /// <summary>Chooses among the looks of its view. It is the id, unless designers chose another.</summary>
    public int Seed { get => seed ?? IDLocal; set => seed = value; }

    /// <summary>The store that owns it.</summary>
    public PlayerEntities Controller { get; private set; }

    public Player Player => ReferenceEquals(Controller, null) ? null : Controller.Player;

    /// <summary>The designers' record from which the last load created it, or null.</summary>
    public PlayerEntities.EntityDefaultCache Defaults { get; set; }

    /// <summary>Reads the name of its type, but renames only the entity.</summary>
    public string name
    {
        get => EntityData == null ? ObjectName : EntityData.ObjectName;
        set => ObjectName = value;
    }

    /// <summary>The type that it was created from, which is the one that is saved.</summary>
    public EntityData EntityDataActual { get; private set; }

    /// <summary>Its type. Setting another overrides it until the next load; null ends the override.</summary>
    public EntityData EntityData
    {
        get => entityDataOverride != null ? entityDataOverride : EntityDataActual;
        set
        {
            if (value == EntityDataActual)
                value = null;
            if (value == entityDataOverride)
                return;
            OnEntityDataChanged?.Invoke(this, EntityData, value != null ? value : EntityDataActual);
            entityDataOverride = value;
        }
    }

    /// <summary>Whether it has to be repaired before it can be used.</summary>
    public bool IsRuined => GetData<IRepairData>() is { IsRepairable: true, IsRepaired: false };

    /// <summary>A temporary entity is not saved.</summary>
    public bool IsTemporary
    {
        get => isTemporary;
        set
        {
            if (isTemporary == value)
                return;
            isTemporary = value;
            OnTemporaryFlagChanged?.Invoke(this, value);
        }
    }

    /// <summary>False while it is still being bought or built, and always for a tent, so that no goal counts it beside its building.</summary>
    public bool isComplete
    {
        get => _isComplete && this is not IEntityBuilder;
        set
        {
            if (_isComplete == value)
                return;
            _isComplete = value;
            if (value)
                OnComplete?.Invoke(this);
            OnIsCompleteChanged?.Invoke(this);
        }
    }

    public EntityState CurrentEntityState
    {
        get => m_currentEntityState;
        set => StateChange(value);
    }

    /// <summary>Its custom components in the order of attachment. <see cref="CustomComponentsController"/> adds and removes them.</summary>
    public IReadOnlyList<CustomComponent> Components => components;

    public Dictionary<Type, CustomComponent> ComponentMap
    {
        get
        {
            if (componentMap != null)
                return componentMap;
            var map = new Dictionary<Type, CustomComponent>(components.Count);
            foreach (var component in components)
                map.Add(component.GetType(), component);
            return componentMap = map;
        }
    }

    /// <summary>Where its panels and arrows stand: at an animal's yard, because animals walk about, and else at the thing itself.</summary>
    public virtual EntityBase Anchor => this;

    /// <summary>All of it must be seen beside a panel, because its parts are served one by one.</summary>
    public virtual bool IsServedInParts => false;

    /// <summary>It is served in strokes, under which the map must not move.</summary>
    public virtual bool IsServedInStrokes => false;

    /// <summary>Whether a walking character has chosen it as its goal.</summary>
    public bool CitizenTargetIsBusy
    {
        get => CitizenTarget is { isBusy: true };
        set
        {
            if (CitizenTarget == null && !CustomComponentsController.AddComponent(this, new CCCitizenTarget()))
                EngineLog.Error("[EntityBase] CCCitizenTarget не может быть создан", this);
            else
                CitizenTarget.isBusy = value;
        }
    }

    public bool CcCitizenTargetBusy
    {
        get => CitizenTargetIsBusy;
        set => CitizenTargetIsBusy = value;
    }

    internal List<CustomComponent> ComponentList => components;

    CCCitizenTarget CitizenTarget => _ccCitizenTarget ??= this.GetCustomComponent<CCCitizenTarget>();

    public override string ToString() => $"{name} - {ID}";

    public void ComponentsReplace(List<CustomComponent> list)
    {
        components = list;
        componentMap = null;
    }

    public List<ComponentData> GetData() => componentData ??= [];

    /// <summary>The entity's own component data of that class, or null.</summary>
    public T GetData<T>() where T : class => GetData().FirstOfType<T>();

    public ComponentData GetData(Type type) => GetData().Find(type.IsInstanceOfType);

    public T GetSettings<T>() where T : class
    {
        foreach (var data in GetData())
            if (data.Settings is T settings)
                return settings;
        return null;
    }

    /// <summary>Runs every step even when the state stays the same, which lets views and components refresh.</summary>
    public void StateChange(EntityState state)
    {
        state = OnStateChanged(state);
        foreach (var data in GetData())
            data.OnStateChanged(state);
        var previous = m_currentEntityState;
        m_currentEntityState = state;
        OnAfterStateChanged(previous, state);
        OnStateChangedEvent?.Invoke(this, m_currentEntityState);
    }

    public void StateChange(ComponentData sender, EntityState state) => StateChange(state);

    public void StateReset(ComponentData sender) => StateChange(EntityState.NONE);

    /// <summary>Returns the state that the entity takes when this one is requested.</summary>
    public virtual EntityState OnStateChanged(EntityState state) => state;

    public virtual void OnAfterStateChanged(EntityState previous, EntityState state) { }

    internal void BecomeTemplateOf(EntityData type)
    {
        EntityDataActual = type;
        ObjectName = type.ObjectName;
    }
}
