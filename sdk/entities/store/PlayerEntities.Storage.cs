namespace Vantor.SDK;

// What the player owns but has not placed. Only the type is kept.
public partial class PlayerEntities
{
    readonly List<EntityData> entitiesInStorage = [];

    public int StorageCount => entitiesInStorage.Count;

    public List<EntityData> GetEntitiesInStorage() => entitiesInStorage;
    public List<EntityData> GetEntitiesInStorage(Predicate<EntityData> predicate) => entitiesInStorage.FindAll(predicate);
    public List<EntityData> GetEntitiesInStorage(int id) => entitiesInStorage.FindAll(type => type.ID == id);

    /// <summary>Stores nothing and returns false unless it is forced.</summary>
    public bool AddEntityInStorage(EntityData data, bool forced)
    {
        if (forced)
            entitiesInStorage.Add(data);
        return forced;
    }

    /// <summary>Destroys the entity and stores its type. Does nothing and returns false unless it is forced.</summary>
    public bool AddEntityInStorage(EntityBase entity, bool forced)
    {
        if (forced)
            entity.Destroy(false, true);
        return AddEntityInStorage(entity.EntityData, forced);
    }

    public void RemoveEntityFromStorage(EntityData data) => entitiesInStorage.Remove(data);
    public void RemoveEntityFromStorage(EntityBase entity) => RemoveEntityFromStorage(entity.EntityData);
}
