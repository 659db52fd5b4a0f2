namespace Vantor.SDK;

/// <summary>The controller of all job queues. It also answers which entity types make which items.</summary>
[ComponentUpdate(UpdateEvent.PerSecond)]
public class ComponentJobQueue : ComponentController<ComponentJobQueueSettings, ComponentJobQueueData>
{
    public enum ProduceableResult
    {
        Unknown = 0,
        Available = 1,
        Unavailable = 2,
    }

    static Dictionary<int, List<ProducerInfo>> producersCache;
    static Dictionary<int, List<ProducedInfo>> producedCache;

    [Description("the picture that the player drags over finished products")]
    public Sprite DefaultCollector;

    // Both are worked out from the recipes on first use, so that designers write each recipe once.
    Dictionary<int, ProducerInfo> producersLocalCache;
    Dictionary<int, ProducedInfo> producedLocalCache;

    static ComponentJobQueue() => EntityDatabase.OnRegisteredChanged += () => (producersCache, producedCache) = (null, null);

    public override string NameShort => "JOB";
    public override string NameFull => "Job Queue";

    Dictionary<int, ProducerInfo> Producers
    {
        get
        {
            if (producersLocalCache != null)
                return producersLocalCache;
            producersLocalCache = [];
            foreach (var produced in Produced.Values)
                foreach (var item in produced.List)
                    if (!producersLocalCache.ContainsKey(item.ID) && FindProducer(item.ID) is { } found)
                        producersLocalCache.Add(item.ID, found);
            return producersLocalCache;
        }
    }

    Dictionary<int, ProducedInfo> Produced
    {
        get
        {
            if (producedLocalCache != null)
                return producedLocalCache;
            producedLocalCache = [];
            foreach (var type in (EntityDatabase)Owner)
                if (FindProduced(type.ID) is { List.Count: > 0 } found)
                    producedLocalCache.Add(type.ID, found);
            return producedLocalCache;
        }
    }

    /// <summary>The first entity type of any database that makes the item, or null.</summary>
    public static EntityData GetProducerGlobal(int itemId)
    {
        foreach (var type in GetProducersGlobal(itemId))
            return type;
        return null;
    }

    public static IEnumerable<EntityData> GetProducersGlobal(int itemId)
    {
        producersCache ??= Gather(controller => controller.Producers);
        if (producersCache.TryGetValue(itemId, out var entries))
            foreach (var entry in entries)
                foreach (var type in entry.List)
                    yield return type;
    }

    public static IEnumerable<ItemData> GetProducedGlobal(int entityId)
    {
        producedCache ??= Gather(controller => controller.Produced);
        if (producedCache.TryGetValue(entityId, out var entries))
            foreach (var entry in entries)
                foreach (var item in entry.List)
                    yield return item;
    }

    public static IEnumerable<EntityData> GetUsersGlobal(int itemId)
    {
        foreach (var controller in Controllers())
            foreach (var type in controller.GetUsers(itemId))
                yield return type;
    }

    /// <summary>Whether the current player owns a producer of the item that is not broken.</summary>
    public static ProduceableResult IsProduceable(ItemData item)
    {
        var result = ProduceableResult.Unknown;
        if (item == null)
            return result;
        // The store keeps its entities by type, so this is quick and needs no counts that could go out of step.
        foreach (var type in GetProducersGlobal(item.ID))
        {
            foreach (var entity in PlayerEntities.Current.GetEntities(type))
                if (entity is not IUnlockable { IsRepaired: false })
                    return ProduceableResult.Available;
            result = ProduceableResult.Unavailable;
        }
        return result;
    }

    public EntityData GetProducer(int itemId) => Producers.GetValueOrDefault(itemId);

    /// <summary>Null when no type of this controller's database makes the item.</summary>
    public List<EntityData> GetProducers(int itemId) => Producers.GetValueOrDefault(itemId);

    /// <summary>Null when the type makes nothing.</summary>
    public List<ItemData> GetProduced(int entityId) => Produced.GetValueOrDefault(entityId);

    /// <summary>The types that have a recipe for the item, whatever its time.</summary>
    public List<EntityData> GetUsers(int itemId)
    {
        var users = new List<EntityData>();
        foreach (var type in (EntityDatabase)Owner)
            if (type.GetData<ComponentJobQueueData>() is var queue && queue != null && queue.GotRecipe(itemId))
                users.Add(type);
        return users;
    }

    public ProducerInfo FindProducer(int itemId)
    {
        if (itemId < 0)
            return null;
        var types = GetUsers(itemId).FindAll(type => type.GetData<ComponentJobQueueData>().GetRecipe(itemId).Time >= 0);
        return types.Count == 0 ? null : new ProducerInfo { ItemID = itemId, List = types };
    }

    public ProducedInfo FindProduced(int entityId)
    {
        var type = EntityDatabase.Get(entityId);
        if (type == null)
            return null;
        var found = new ProducedInfo { EntityID = entityId };
        var queue = type.GetData<ComponentJobQueueData>();
        if (queue != null)
            foreach (var recipe in queue.RecipeList)
                if (recipe.Time >= 0 && recipe.Item.Data != null && !found.List.Contains(recipe.Item.Data))
                    found.List.Add(recipe.Item.Data);
        return found;
    }

    /// <summary>Lets the description of an item name the building that makes it.</summary>
    [AtStart(StartPhase.BeforeFirstScene)]
    static void NameProducers() => ItemDescription.GetParentEntry += GetProducerGlobal;

    static IEnumerable<ComponentJobQueue> Controllers()
    {
        foreach (var database in EntityDatabase.EnumerateDatabases())
            if (database.Components.GetComponent<ComponentJobQueue>() is var controller && controller != null)
                yield return controller;
    }

    static Dictionary<int, List<T>> Gather<T>(Func<ComponentJobQueue, Dictionary<int, T>> entriesOf)
    {
        var all = new Dictionary<int, List<T>>();
        foreach (var controller in Controllers())
            foreach (var (id, entry) in entriesOf(controller))
                all.GetOrNew(id).Add(entry);
        return all;
    }

    /// <summary>An item and the entity types that make it.</summary>
    public class ProducerInfo
    {
        public int ItemID = -1;
        public List<EntityData> List = [];

        public static implicit operator ProducerInfo(List<EntityData> types) => new() { List = types };
        public static implicit operator EntityData(ProducerInfo info) => info is { List: [var first, ..] } ? first : null;
        public static implicit operator List<EntityData>(ProducerInfo info) => info?.List;
    }

    /// <summary>An entity type and the items that it makes.</summary>
    public class ProducedInfo
    {
        public int EntityID = -1;
        public List<ItemData> List = [];

        public static implicit operator ProducedInfo(List<ItemData> items) => new() { List = items };
        public static implicit operator ItemData(ProducedInfo info) => info is { List: [var first, ..] } ? first : null;
        public static implicit operator List<ItemData>(ProducedInfo info) => info?.List;
    }
}
