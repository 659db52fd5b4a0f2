namespace Vantor.Game;

/// <summary>A pet. It goes round a list of states, of which one is active, and views and windows follow that state.</summary>
public class EntityPet : EntityNPC
{
    [Stored, PetState, Description("in the order of the round")]
    PetState[] states = [];

    [Stored, Description("its view is a building that keeps its cells, such as a kennel")]
    bool hasHome;

    PetState activeState;
    Dictionary<Type, PetState> cachedStates;
    ComponentRepairableData repairableData;

    /// <summary>Raised after the new state has been activated. The state is null when the pet has lost its state.</summary>
    public static event Action<EntityPet, PetState> OnPetStateChanged;

    /// <summary>Setting the active state again restarts it and raises no event.</summary>
    public PetState ActiveState
    {
        get => activeState;
        set
        {
            var isChanged = value != activeState;
            activeState?.Deactivate();
            activeState = value;
            value?.Activate();
            if (isChanged)
                OnPetStateChanged?.Invoke(this, activeState);
        }
    }

    /// <summary>The first state of each class.</summary>
    public Dictionary<Type, PetState> CachedStates
    {
        get
        {
            if (cachedStates != null)
                return cachedStates;
            cachedStates = [];
            foreach (var state in states)
                cachedStates.TryAdd(state.Type, state);
            return cachedStates;
        }
    }

    PetState FollowingState => states[(Array.LastIndexOf(states, activeState) + 1) % states.Length];

    public bool IsRepaired => repairableData == null || !repairableData.IsRepairable || repairableData.IsRepaired;

    public override void Init()
    {
        base.Init();
        map.IsDynamic = !hasHome;
        if (Player != Player.Current)
        {
            ActiveState = null;
            return;
        }
        repairableData = GetData<ComponentRepairableData>();
        foreach (var state in states)
            state.Owner = this;
        ActiveState = states.First();
    }

    public override void Destroy(bool isClearing = false, bool removeViewObject = true)
    {
        base.Destroy(isClearing, removeViewObject);
        ActiveState = null;
    }

    /// <summary>A home does not walk, so it needs neither a unit nor a view from the pool.</summary>
    public override SceneObject ViewObjectInstantiate(EntityData data) =>
        hasHome ? data.prefab.Clone(null, position: ViewObjectPosition, active: false) : base.ViewObjectInstantiate(data);

    public void NextState()
    {
        if (states.Length > 0)
            ActiveState = FollowingState;
    }

    public PetState GetState(Type type) => CachedStates.GetValueOrDefault(type);

    public T GetState<T>() where T : PetState => (T)GetState(typeof(T));

    public PetState GetState(string stateName) => string.IsNullOrWhiteSpace(stateName) ? null : Array.FindLast(states, state => state.Name == stateName);

    public bool TrySetState(string stateName)
    {
        if (GetState(stateName) is not { Owner: not null } state)
            return false;
        ActiveState = state;
        return true;
    }

    public override JsonObject Serialize()
    {
        var data = base.Serialize();
        if (activeState is { IsFinished: true })
            data["tsn"] = FollowingState.Name;
        else if (activeState != null)
            (data["tsn"], data["sd"]) = (activeState.Name, activeState.Serialize());
        return data;
    }

    public override void Deserialize(JsonObject _data)
    {
        base.Deserialize(_data);
        if (!TryDeserializeLegacy(_data) && TrySetState(_data.Get<string>("tsn")) && _data.Get<JsonObject>("sd") is { } stateData)
            activeState.Deserialize(stateData);
    }

    /// <summary>Older saves kept the keys of the needs or of the timed reward directly in the entity's record.</summary>
    public bool TryDeserializeLegacy(JsonObject data)
    {
        if (!data.ContainsKey("rt"))
            return false;
        ActiveState = GetState(data.Get("rt", 0L) > 0 ? typeof(RewardState) : typeof(MetricsState));
        activeState?.Deserialize(data);
        return true;
    }
}
