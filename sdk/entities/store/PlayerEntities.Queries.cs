/*
 * Finds live entities by id, type, name, category, class or predicate. Look-ups by EntityData use
 * a cache of one list per type id, which AddToCache, RemoveFromCache and ModifyCache keep in step
 * with the store; the others, except that by id, scan the store's list in its order. Some
 * overloads return a live list or view and others a new list, which decides whether a caller may
 * create or destroy entities while looping.
 */
using System.Collections.ObjectModel;

namespace Vantor.SDK;

// Look-ups among the live entities. "First" means the one that was registered first.
public partial class PlayerEntities
{
    /// <summary>
    /// Shared by all look-ups that find no entity of a type. It belongs to no type and stays empty
    /// when such an entity appears later, so the caller has to ask again.
    /// </summary>
    static readonly ReadOnlyCollection<EntityBase> emptyList = new([]);

    // By the id of the type. A type without entities has no entry.
    readonly Dictionary<int, (List<EntityBase> List, ReadOnlyCollection<EntityBase> View)> existingCached = [];

    public EntityBase GetEntityByID(ushort id) => id2entity.GetValueOrDefault(id);

    /// <summary>The store's own list: copy it before creating or destroying entities in a loop.</summary>
    public List<EntityBase> GetEntities() => entities;

    /// <summary>A view of the entities of a type, which follows later changes.</summary>
    public ReadOnlyCollection<EntityBase> GetEntities(EntityData data) =>
        data != null && existingCached.TryGetValue(data.ID, out var cached) ? cached.View : emptyList;

    public EntityBase GetEntity(EntityData data) => GetEntities(data).First();

    /// <summary>
    /// Returns a new list, so the caller may create or destroy entities while walking through it.
    /// </summary>
    public List<T> GetEntities<T>(EntityData data) where T : class
    {
        var found = new List<T>();
        foreach (var entity in GetEntities(data))
            if (entity is T typed)
                found.Add(typed);
        return found;
    }

    /// <summary>The first entity whose type has that name.</summary>
    public EntityBase GetEntity(string name) => entities.Find(entity => entity.name == name);

    /// <summary>
    /// Also matches entities of derived classes, and those that implement the type if it is an
    /// interface.
    /// </summary>
    public List<EntityBase> GetEntities(Type type) => entities.FindAll(type.IsInstanceOfType);

    public EntityBase GetEntity(Predicate<EntityBase> predicate) => entities.Find(predicate);
    public List<EntityBase> GetEntities(Predicate<EntityBase> predicate) => entities.FindAll(predicate);

    public EntityBase GetEntity(int category) => GetEntity<EntityBase>(category);
    public List<EntityBase> GetEntities(int category) => GetEntities<EntityBase>(category);

    public T GetEntity<T>() where T : class => entities.FirstOfType<T>();
    public List<T> GetEntities<T>() where T : class => GetEntities<T>(static _ => true);

    public T GetEntity<T>(int category) where T : class => GetEntity(InCategory<T>(category));
    public List<T> GetEntities<T>(int category) where T : class => GetEntities(InCategory<T>(category));

    /// <summary>
    /// Returns null if nothing matches; the predicate sees only entities that are a T.
    /// </summary>
    public T GetEntity<T>(Predicate<T> predicate) where T : class
    {
        foreach (var entity in entities)
            if (entity is T typed && predicate(typed))
                return typed;
        return null;
    }

    public List<T> GetEntities<T>(Predicate<T> predicate) where T : class
    {
        var found = new List<T>();
        foreach (var entity in entities)
            if (entity is T typed && predicate(typed))
                found.Add(typed);
        return found;
    }

    /// <summary>The entity's rank by id among those of its type, from 1.</summary>
    public int GetEntityNo(EntityBase entity)
    {
        // Counts the ids up to and including its own, whatever the order of the list: among 4, 9
        // and 15, the entity with id 9 has rank 2.
        var rank = 0;
        foreach (var other in GetEntities(entity.EntityData))
            if (other.ID <= entity.ID)
                rank++;
        return rank;
    }

    /// <summary>
    /// T may be an interface that knows no category, so the test goes through EntityBase.
    /// </summary>
    static Predicate<T> InCategory<T>(int category) => one => one is EntityBase entity && entity.EntityData.Category == category;

    void AddToCache(EntityBase entity, EntityData type)
    {
        if (type == null)
            return;
        if (!existingCached.TryGetValue(type.ID, out var cached))
        {
            var list = new List<EntityBase>();
            // List and view are stored as a pair, so a view handed out earlier shows what is added
            // to the list.
            existingCached[type.ID] = cached = (list, list.AsReadOnly());
        }
        cached.List.Add(entity);
    }

    void RemoveFromCache(EntityBase entity, EntityData type)
    {
        // The entry goes with its last entity. A view taken before that stays empty, because the
        // next entity of the type starts a new list.
        if (type != null && existingCached.TryGetValue(type.ID, out var cached) && cached.List.Remove(entity) && cached.List.Count == 0)
            existingCached.Remove(type.ID);
    }

    void ModifyCache(EntityBase entity, EntityData from, EntityData to)
    {
        // An entity that is not registered under its id is ignored; otherwise a change of type
        // would put it into the cache although the store does not hold it.
        if (GetEntityByID(entity.ID) != entity)
            return;
        RemoveFromCache(entity, from);
        AddToCache(entity, to);
    }
}
