namespace Vantor.Game;

/// <summary>Creates an entity when the player gains one of the listed items, so that ordinary rewards can give buildings.</summary>
public class EntityFromItem : SceneComponent
{
    public enum SpawnType
    {
        Storage = 0,
        Map = 1,
    }

    const float PuffDelay = 0.1f;
    const int SearchRings = 24;

    [Stored] Settings[] settings = [];

    readonly Dictionary<int, Settings> settingsMap = [];

    /// <summary>Counts the entities of a type on the map and in the storage.</summary>
    public static int GetEntityCount(int entityId) =>
        PlayerEntities.Active.GetEntities(entity => entity.EntityData.ID == entityId).Count + PlayerEntities.Active.GetEntitiesInStorage(entityId).Count;

    public static void CreateEntity(Settings settings)
    {
        var type = EntityDatabase.Get(settings.EntityId);
        if (settings.SpawnType == SpawnType.Storage)
        {
            PlayerEntities.Active.AddEntityInStorage(type, true);
            return;
        }
        var place = settings.SpawnPosition;
        var entity = EntityBase.Create(type, place);
        entity.ViewObjectCreate();
        // The player may have built on that place.
        if (entity.GetViewComponent<MapObject>() is var mapObject && mapObject != null && Map.FindFreeSpace(mapObject, place, ref place, SearchRings))
        {
            entity.ViewObjectPosition = place;
            mapObject.ApplyToMap();
        }
        Delay.CallIn(() => Effects.Play(place, "Puff"), PuffDelay);
    }

    public void RefreshSettingsMap()
    {
        settingsMap.Clear();
        foreach (var entry in settings)
            if (GetEntityCount(entry.EntityId) < entry.EntityLimit)
                foreach (var itemId in entry.ItemIds)
                    settingsMap[itemId] = entry;
    }

    public void RemoveSettings(Settings settings)
    {
        foreach (var itemId in settings.ItemIds)
            settingsMap.Remove(itemId);
    }

    protected override void WhenCreated()
    {
        if (Player.Active != null && Player.Active.IsLoadedSuccessfully)
            OnPlayerLoaded(Player.Active, false);
        Player.OnAfterLoaded += OnPlayerLoaded;
        Player.OnUnload += OnPlayerUnloaded;
    }

    protected override void WhenDestroyed()
    {
        Player.OnAfterLoaded -= OnPlayerLoaded;
        Player.OnUnload -= OnPlayerUnloaded;
        PlayerItems.OnGlobalItemsUpdate -= OnItemsUpdate;
    }

    void OnPlayerLoaded(Player player, bool isFirst)
    {
        if (!player.IsCurrent)
            return;
        RefreshSettingsMap();
        PlayerItems.OnGlobalItemsUpdate -= OnItemsUpdate;
        if (settingsMap.Count > 0)
            PlayerItems.OnGlobalItemsUpdate += OnItemsUpdate;
    }

    void OnPlayerUnloaded(Player player) => PlayerItems.OnGlobalItemsUpdate -= OnItemsUpdate;

    void OnItemsUpdate(int itemId, double count, SceneObject owner)
    {
        if (count <= 0 || !settingsMap.TryGetValue(itemId, out var entry))
            return;
        var owned = GetEntityCount(entry.EntityId);
        if (owned < entry.EntityLimit)
            CreateEntity(entry);
        if (owned + 1 >= entry.EntityLimit)
            RemoveSettings(entry);
        if (settingsMap.Count == 0)
            PlayerItems.OnGlobalItemsUpdate -= OnItemsUpdate;
    }

    public class Settings
    {
        [Stored, Id(typeof(EntityDatabase))] int entityId = -1;

        [Stored, Description("the most entities of that type that the player may own")]
        int entityLimit = 1;

        [Stored] SpawnType spawnType;
        [Stored] Vector3 spawnPosition;

        [Stored, Id(typeof(ItemDatabase)), Description("an item may stand in one entry only")]
        int[] itemIds = [];

        public int EntityId => entityId;
        public int EntityLimit => entityLimit;
        public SpawnType SpawnType => spawnType;
        public Vector3 SpawnPosition => spawnPosition;
        public int[] ItemIds => itemIds;
    }
}
