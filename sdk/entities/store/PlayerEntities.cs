namespace Vantor.SDK;

/// <summary>
/// The player's entities. The store gives them their ids, starts and shows new ones, saves them and updates their components. Keep its
/// transform at the origin: the positions of entities are local to it.
/// </summary>
public partial class PlayerEntities : PlayerStored<PlayerEntities>
{
    public new const string NameShort = "en", NameFull = "Entities";

    /// <summary>The first local id of entities that the player makes.</summary>
    public const ushort START_ID = 10;

    // All stores share these, so one of each runs at a time.
    static Coroutine startRoutine, showRoutine;

    [Stored, Description("in which order and how fast views are created")]
    EntitiesShowHandler showViewHandler = new EntitiesShowDefault();

    readonly List<ushort> freeIDs = new(32), removedScene = [], removedGlobal = [];
    readonly List<EntityBase> entities = [], entitiesToStart = new(100), entitiesToShow = new(100);
    readonly Dictionary<ushort, EntityBase> id2entity = [];

    /// <summary>Raised after a profile load, when all entities have their views.</summary>
    public static event Action<PlayerEntities> OnLoaded;

    /// <summary>True while entities wait for their views.</summary>
    public static bool Loading => showRoutine != null;

    /// <summary>True while an entity where the camera looks, or so close below that its roof is seen, waits for its view.</summary>
    public static bool LoadingInView => Loading && GameCamera.Instance != null && Current.entitiesToShow.Exists(static entity => entity != null
        && GameCamera.Camera.WorldToViewport(entity.ViewObjectPosition) is { X: > 0 and < 1, Y: > -0.1f and < 1 });

    /// <summary>The next local id that was never handed out.</summary>
    public ushort MaxID { get; private set; } = START_ID;

    /// <summary>Returns a packed id. The ids of destroyed entities are used again, the oldest first.</summary>
    public ushort GetNextID(bool isDefault, bool isGlobal)
    {
        if (isDefault || isGlobal)
            return (isGlobal ? Globals : Defaults).GetNextID();
        if (freeIDs.Count == 0)
            return EntityID.GetValue(MaxID > EntityID.MaxLocalID ? FindUnusedID() : MaxID++, false, false);
        var free = freeIDs[0];
        freeIDs.RemoveAt(0);
        return EntityID.GetValue(free, false, false);
    }

    public void RecalculateMaxID()
    {
        MaxID = START_ID;
        foreach (var entity in entities)
            ReserveID(entity.ID);
        foreach (var record in unreadScene.Retried)
            ReserveID((record as JsonObject).Get<ushort>("eId"));
    }

    public void AddEntity(EntityBase entity)
    {
        if (entity.ID == 0)
            entity.ID = GetNextID(entity.IsDefault, entity.IsGlobal);
        else if (!entity.IsDefault && !entity.IsGlobal)
            freeIDs.Remove(entity.IDLocal);
        entities.Add(entity);
        id2entity[entity.ID] = entity;
        AddToCache(entity, entity.EntityData);
    }

    public void RemoveEntity(EntityBase entity, bool isClearing)
    {
        if (isClearing)
            return;
        if (!Unregister(entity))
            EngineLog.Error($"{entity} не является частью контроллера — невозможно удалить.", this);
        else if (entity.IsDefault)
            Removed(entity.IsGlobal).Add(entity.ID);
        else if (!freeIDs.Contains(entity.IDLocal))
            freeIDs.Add(entity.IDLocal);
    }

    public void RegisterStart(EntityBase entity)
    {
        entitiesToStart.Add(entity);
        startRoutine ??= StartCoroutine(StartRoutine());
    }

    public void RegisterShow(EntityBase entity)
    {
        entitiesToShow.Add(entity);
        showRoutine ??= StartCoroutine(ShowRoutine());
    }

    public void UnregisterShow(EntityBase entity)
    {
        // The show handler walks the list by index and skips empty places.
        var index = entitiesToShow.IndexOf(entity);
        if (index >= 0)
            entitiesToShow[index] = null;
    }

    /// <summary>Runs the per-second pass of all components now.</summary>
    public void ForceUpdate() => ComponentController.ForceUpdateAll();

    public override void OnActivated()
    {
        foreach (var entity in entities.ToArray())
            entity.ViewObjectCreate();
    }

    public override void OnDeactivated()
    {
        foreach (var entity in entities.ToArray())
            entity.ViewObjectDestroy();
    }

    public override void Unload()
    {
        var snapshot = entities.ToArray();
        RunForEach(snapshot, static entity => entity.ViewObjectDestroy());
        RunForEach(snapshot, static entity => entity.Destroy(true, true));
        entitiesToShow.Clear();
        entitiesToStart.Clear();
        this.StopCoroutine(ref showRoutine);
        this.StopCoroutine(ref startRoutine);
        entitiesInStorage.Clear();
        entities.Clear();
        removedScene.Clear();
        removedGlobal.Clear();
        freeIDs.Clear();
        id2entity.Clear();
        existingCached.Clear();
        unreadScene = new();
        unreadGlobal = new();
        defaultsSearch = null;
    }

    protected override void WhenEnabled()
    {
        EntityBase.OnEntityDestroy += UpdateHidden;
        EntityBase.OnEntityDataChanged += ModifyCache;
    }

    protected override void WhenDisabled()
    {
        EntityBase.OnEntityDestroy -= UpdateHidden;
        EntityBase.OnEntityDataChanged -= ModifyCache;
    }

    protected override void EveryFrame() => ComponentController.UpdateAll();

    protected override void WhenDestroyed()
    {
        base.WhenDestroyed();
        Unload();
    }

    static void RunForEach(IEnumerable<EntityBase> all, Action<EntityBase> action)
    {
        foreach (var entity in all)
            try
            {
                action(entity);
            }
            catch (Exception e)
            {
                EngineLog.Exception(e, entity);
            }
    }

    List<ushort> Removed(bool isGlobal) => isGlobal ? removedGlobal : removedScene;

    void ReserveID(ushort id)
    {
        if (!EntityID.GetDefault(id))
            MaxID = Math.Max(MaxID, (ushort)(EntityID.GetID(id) + 1));
    }

    /// <summary>A damaged profile may name an id at the very end, though most of those before it are free.</summary>
    ushort FindUnusedID()
    {
        var kept = unreadScene.Retried.ConvertAll(static record => (record as JsonObject).Get<ushort>("eId"));
        var id = START_ID;
        while (id <= EntityID.MaxLocalID && EntityID.GetValue(id, false, false) is var packed && (id2entity.ContainsKey(packed) || kept.Contains(packed)))
            id++;
        return id;
    }

    bool Unregister(EntityBase entity)
    {
        if (!id2entity.Remove(entity.ID))
            return false;
        entities.Remove(entity);
        RemoveFromCache(entity, entity.EntityData);
        return true;
    }

    IEnumerator StartRoutine()
    {
        do
            yield return null;
        while (!Player.IsLoaded);
        for (var i = 0; i < entitiesToStart.Count; i++)
        {
            var entity = entitiesToStart[i];
            if (entity.IsDestroyed)
                continue;
            try
            {
                entity.Start();
            }
            catch (Exception e)
            {
                EngineLog.Error($"{entity.name}: {e}", entity);
            }
        }
        entitiesToStart.Clear();
        startRoutine = null;
    }

    IEnumerator ShowRoutine()
    {
        var wasLoaded = Player.IsLoaded;
        while (!Player.IsLoaded)
            yield return null;
        yield return null;
        var showing = showViewHandler.ShowRoutine(entitiesToShow);
        while (showing.MoveNext())
            yield return showing.Current;
        entitiesToShow.Clear();
        showRoutine = null;
        if (!wasLoaded)
            OnLoaded?.Invoke(this);
    }
}
