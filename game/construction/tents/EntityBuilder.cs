namespace Vantor.Game;

/// <summary>
/// A tent that is an entity of its own and stands in for a building until the player unpacks it. Its <see cref="EntityBase.EntityData"/>
/// is the type of that building. The shop does not use it: see <see cref="EntityBuildingController"/>.
/// </summary>
public partial class EntityBuilder : EntityBase, TentViewController.ITent, PushNotifications.ISender, IEntityBuilder
{
    const string paymentTag = "build", BubbleKey = "wip";
    const string TypeKey = "bld", PackedKey = "pck", PaidKey = "paid";

    static EntityData databaseEntry;

    [Sound] public string soundOnUnpack = "pop_2";
    public float soundOnUnpackDelay = 0.8f;

    bool _completed, isSet, isFinishPaid;
    ComponentJobQueueData jobs;
    TentViewController tentView;
    JsonObject packedRecord;

    public static event Action<EntityBuilder> OnGlobalPlaced, OnGlobalUnpack;

    /// <summary>The flag is false when the drag was cancelled or the payment declined.</summary>
    public static event Action<EntityBuilder, bool> OnGlobalConfirm;

    /// <summary>Raised with the new building and true, or with an abandoned builder and false.</summary>
    public static event Action<EntityBase, bool> OnGlobalBuilt;

    /// <summary>All handlers must allow the type to be built at the position.</summary>
    public static event Func<EntityData, Vector3, bool> OnStartBuild;

    public event Action OnPlaced, OnFinalClick;
    public event Action<bool> OnConfirm, OnBuilt;

    /// <summary>The type of all builders.</summary>
    public static EntityData DatabaseEntry
    {
        get
        {
            if (databaseEntry == null)
                databaseEntry = DataManager.Get<EntityDatabase>().GetByBehaviour<EntityBuilder>().First();
            if (databaseEntry == null)
                EngineLog.Error("Can't find object with EntityBuilder behaviour in the database!");
            return databaseEntry;
        }
    }

    /// <summary>The id of the type that is being built.</summary>
    public int EntityID { get; set; } = -1;

    public EntityData Entity
    {
        get => EntityDatabase.Get(EntityID);
        set => EntityID = value.ID;
    }

    public EntityBuildData Pack { get; set; }
    public MapObject MapObject => MapData.mapObject;
    EntityData IEntityBuilder.BuildTarget => Entity;

    /// <summary>The work is done and the tent waits for a tap.</summary>
    public bool IsComplete
    {
        get => _completed;
        set
        {
            _completed = value;
            if (ViewObject == null)
                return;
            ShowBubbles();
            if (tentView != null)
                tentView.IsComplete = value;
        }
    }

    /// <summary>False while the player is still choosing its place.</summary>
    public bool IsSet
    {
        get => isSet;
        set
        {
            isSet = value;
            IsTemporary = !value;
        }
    }

    ComponentMapObjectData MapData => GetData<ComponentMapObjectData>();
    bool HasFinishingPrice => Pack is { FinalizePrice.Count: > 0 } && !isFinishPaid;

    /// <summary>The record of the entity that was packed, or null. A caller hands it over in <see cref="EntityBase.JSONData"/>.</summary>
    JsonObject PackedRecord => JSONData != null && !JSONData.ContainsKey(TypeKey) ? JSONData : packedRecord;

    /// <summary>Creates a tent whose work is done already. Returns null when the database has no type for builders.</summary>
    public static EntityBuilder CreateStatic(EntityData entity, Vector3 position, bool doSnap)
    {
        var builder = CreateFor(entity, doSnap ? ShoppingController.Snap(entity, position) : position);
        if (builder == null)
            return null;
        builder.IsSet = true;
        if (builder.Pack == null)
        {
            EngineLog.Warning("Building entity that does not have a Shop Pack!", builder);
            builder.Pack = new EntityBuildData { time = 1, Item = new Item(Item.Coin, 1) };
        }
        builder.ViewObjectCreate();
        builder.jobs.AddJob(0);
        builder.jobs.DoCurrentJob();
        return builder;
    }

    /// <summary>Replaces a building with a finished tent. Unpacking brings it back with its saved state.</summary>
    public static EntityBuilder CreatePacked(EntityBase building)
    {
        var (type, position, record) = (building.EntityData, building.ViewObjectPosition, building.FullSerialize());
        var map = building.GetData<ComponentMapObjectData>();
        if (map.mapObject != null)
            map.mapObject.RemoveFromMap();
        building.Destroy();
        var builder = CreateStatic(type, position, false);
        builder.MapData.IsFlipped = map.IsFlipped;
        builder.packedRecord = record;
        return builder;
    }

    public void ApplyEntity(EntityData entity)
    {
        EntityData = Entity = entity;
        Pack = FindPack(entity);
        MapData.CustomMapSize = entity.GetData<ComponentMapObjectData>().WorldSize;
        MapData.Settings = entity.GetData<ComponentMapObjectData>().Settings;
    }

    /// <summary>Ends the wait at no cost.</summary>
    public void BuildTimerComplete() => jobs.DoCurrentJob();

    public void Build() => BuiltEntity(true, true);

    /// <summary>Replaces the builder with the finished building.</summary>
    /// <param name="leaveObject">The view of the tent stays, and removes itself after its animation.</param>
    /// <param name="addExp">Whether the rewards of the pack are given.</param>
    public void BuiltEntity(bool leaveObject, bool addExp)
    {
        if (IsDestroyed)
            return;
        jobs.DoCurrentJob();
        var type = Entity;
        if (type == null)
        {
            EngineLog.Error($"Entity with ID {EntityID} does not exists. Can't build it", this);
            Destroy();
            return;
        }
        var (position, source) = (ViewObjectPosition, ViewGameObject);
        var building = Create(type, position, null, Controller);
        if (PackedRecord is { } record)
        {
            building.JSONData = record;
            building.FullDeserialize(record);
            building.ViewObjectPosition = position;
        }
        building.OnBuild();
        var buildingMap = building.GetData<ComponentMapObjectData>();
        buildingMap.IsFlipped = MapData.IsFlipped;
        if (MapObject != null)
            MapObject.RemoveFromMap();
        Destroy(false, !leaveObject);
        building.ViewObjectCreate();

        if (Pack == null)
        {
            Pack = FindPack(type);
            EngineLog.Write($"ShopPack for {type.ObjectName} is Null. {(Pack != null ? "Fixed." : "No other pack found")}");
        }
        if ((Pack is not { time: >= 1 } || !addExp) && buildingMap.mapObject is { } dropped)
        {
            dropped.OnDragStart();
            dropped.SelectSkipToEnd();
            dropped.OnDragEnd();
        }
        if (Pack != null && addExp)
            Player.Current.Items().AddItems(Pack.Rewards, source, ProcessMethod.NoCheck, DisplayType.Normal);
        OnBuilt?.Invoke(true);
        OnGlobalBuilt?.Invoke(building, true);
    }

    public IEnumerable<PushNotifications.Message> PushMessage() => jobs.GetCurrentJob() is { } job && job.endingTime > Clocks.time
        ? [new("build", job.endingTime - Clocks.time, "NOTIF_BUILD", false, name.CapitalLocalize())]
        : null;

    public override void Init()
    {
        base.Init();
        jobs = GetData<ComponentJobQueueData>();
        OnFinalClick += SendCompleteEvent;
        MapData.OnSelectFirst += OnSelect;
    }

    public override EntityState OnStateChanged(EntityState state)
    {
        if (CurrentEntityState != EntityState.PRODUCE || state == EntityState.PRODUCE)
            return state;
        IsComplete = true;
        return EntityState.IDLE;
    }

    public override JsonObject Serialize()
    {
        if (!isSet || Entity == null)
            return null;
        packedRecord = PackedRecord;
        var record = base.Serialize();
        record[TypeKey] = EntityID;
        if (packedRecord != null)
            record[PackedKey] = packedRecord;
        if (isFinishPaid)
            record[PaidKey] = true;
        return record;
    }

    public override void Deserialize(JsonObject _data)
    {
        base.Deserialize(_data);
        EntityID = _data.Get(TypeKey, 0);

        // The store logs a record whose reading throws, and keeps it in the profile.
        if (Entity == null)
            throw new FormatException($"The type {EntityID} under a tent is unknown.");
        packedRecord = _data.Get<JsonObject>(PackedKey);
        isFinishPaid = _data.Get(PaidKey, false);
        IsComplete = !jobs.GotJob();
        IsSet = true;
        ApplyEntity(Entity);
    }

    /// <summary>While the player chooses its place, it looks like the building.</summary>
    public override SceneObject ViewObjectInstantiate(EntityData data)
    {
        var view = base.ViewObjectInstantiate(isSet ? EntityDataActual : data);
        tentView = view == null ? null : view.Get<TentViewController>();
        if (tentView != null)
            tentView.Size = MapData.GetSize(false);
        return view;
    }

    public override void OnViewEnable()
    {
        if (tentView != null)
            IsComplete = _completed;
    }

    public override void OnViewDisable() => tentView = null;

    static EntityBuilder CreateFor(EntityData type, Vector3 position)
    {
        var builder = (EntityBuilder)Create(DatabaseEntry, position);
        if (builder == null)
            return null;
        builder.IsSet = false;
        builder.ApplyEntity(type);
        return builder;
    }

    static void PlayLater(string sound, float seconds)
    {
        if (!string.IsNullOrWhiteSpace(sound))
            Delay.CallIn(() => Sound.Play(sound), seconds);
    }

    EntityBuildData FindPack(EntityData type) => type.GetData<ComponentShopData>() is { } shop ? shop.GetPack(Player) : null;

    void ShowBubbles()
    {
        if (BubbleNode == null)
            return;
        if (_completed && HasFinishingPrice)
            BubbleNode.GroupAdd(BubbleKey).Icon(Icons.wip.GetSprite(), BubbleType.Drop);
        else
            BubbleNode.GroupRemove(BubbleKey);
    }

    bool OnSelect(bool isSelf)
    {
        if (!isSelf || !_completed)
            return false;
        if (HasFinishingPrice)
            ConstructionDialogs.AskFinishingPrice(Pack.FinalizePrice, this, paymentTag, paymentTag, DoOnSelect);
        else
            DoOnSelect();
        return true;
    }

    void DoOnSelect()
    {
        // The opening takes a moment. Neither a second tap nor a restart in it may ask for the price again.
        isFinishPaid = true;
        ShowBubbles();
        if (OnFinalClick != null)
            OnFinalClick();
        else
            BuiltEntity(false, true);
    }

    void SendCompleteEvent()
    {
        OnFinalClick -= SendCompleteEvent;
        MapData.IsDraggable = false;
        OnGlobalUnpack?.Invoke(this);
        PlayLater(soundOnUnpack, soundOnUnpackDelay);
    }
}
