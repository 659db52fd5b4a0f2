/*
 * Offers recipe and producer lookups as extension methods, so that they can be called from an
 * item, an entity, a type or a database. Each recipe overload ends in one of the two that take a
 * queue; these return the first match in list order, or null when there is no queue or no match.
 * The producer lookups forward to ComponentJobQueue, and their receiver does not influence the
 * result.
 */
namespace Vantor.SDK;

/// <summary>Finds recipes and producers. Unlike the queue's own lookups, these also see recipes that the running build lacks.</summary>
public static class ExComponentJobQueue
{
    /// <summary>
    /// Compares the resolved item data, whereas the overload with an id also finds a recipe whose
    /// id has no data.
    /// </summary>
    public static ItemCraftData GetRecipe(ComponentJobQueueData queue, ItemData item) =>
        queue == null ? null : queue.RecipeList.Find(recipe => recipe.Item.Data == item);

    public static ItemCraftData GetRecipe(ComponentJobQueueData queue, int itemId) =>
        queue == null ? null : queue.RecipeList.Find(recipe => recipe.Item.id == itemId);

    public static ItemCraftData GetRecipe(this ItemData item, ComponentJobQueueData queue) => GetRecipe(queue, item);

    /// <summary>
    /// A type without queue data gives null, because the queue overload accepts null.
    /// </summary>
    public static ItemCraftData GetRecipe(this EntityData type, ItemData item) => GetRecipe(type.GetData<ComponentJobQueueData>(), item);

    public static ItemCraftData GetRecipe(this EntityData type, int itemId) => GetRecipe(type.GetData<ComponentJobQueueData>(), itemId);

    public static ItemCraftData GetRecipe(this ItemData item, EntityData type) => GetRecipe(type, item);

    public static ItemCraftData GetRecipe(this EntityBase entity, ItemData item) => GetRecipe(entity.GetData<ComponentJobQueueData>(), item);

    public static ItemCraftData GetRecipe(this ItemData item, EntityBase entity) => GetRecipe(entity, item);

    public static EntityData GetProducer(this EntityDatabase database, int itemId) => ComponentJobQueue.GetProducerGlobal(itemId);

    public static IEnumerable<EntityData> GetProducers(this EntityDatabase database, int itemId) => ComponentJobQueue.GetProducersGlobal(itemId);

    /// <summary>
    /// Takes the id of an entity, unlike its neighbours, which take the id of an item.
    /// </summary>
    public static IEnumerable<ItemData> GetProduced(this EntityDatabase database, int entityId) => ComponentJobQueue.GetProducedGlobal(entityId);

    public static IEnumerable<EntityData> GetUsers(this EntityDatabase database, int itemId) => ComponentJobQueue.GetUsersGlobal(itemId);

    public static ComponentJobQueue.ProduceableResult IsProduceable(this PlayerEntities store, ItemData item) => ComponentJobQueue.IsProduceable(item);
}
