/*
 * Searches the entities of the controller for another one whose queue is in the wanted state,
 * never returning the starting entity itself. The two simple lookups and the builder case go
 * through FirstOther, which takes the first match, while the product lookup gathers candidates and
 * picks by product id. HasJobState filters both ways.
 */
namespace Vantor.SDK;

/// <summary>Finds the next entity to lead the player to, for example after a speed-up. All methods return null when there is none.</summary>
public static class ComponentJobQueueDataHelper
{
    public static EntityBase GetNextByKind(this EntityBase entity, bool mustHaveJob) =>
        FirstOther(entity, mustHaveJob, other => other.EntityData == entity.EntityData);

    public static EntityBase GetNextByCategory(this EntityBase entity, bool mustHaveJob) =>
        FirstOther(entity, mustHaveJob, other => other.EntityData.Category == entity.EntityData.Category);

    /// <summary>Prefers an entity that makes the same product, then goes on through the products by their ids.</summary>
    public static EntityBase GetNextByCategory(this EntityBase entity, bool mustHaveJob, int productId)
    {
        // A builder is matched with any other builder, whatever its category, and the product id
        // plays no part.
        if (entity is IEntityBuilder)
            return FirstOther(entity, mustHaveJob, other => other is IEntityBuilder);
        var product = ItemDatabase.Get(productId);
        if (product == null)
            return null;
        var byProduct = new SortedDictionary<int, EntityBase>();
        foreach (var other in entity.Controller.GetEntities(entity.EntityData.Category))
        {
            // Two animals match only within the same yard.
            if (other == entity || !HasJobState(other, mustHaveJob) || (entity is IYardAnimal animal && other is IYardAnimal neighbour && neighbour.Yard != animal.Yard))
                continue;
            var queue = other.GetData<ComponentJobQueueData>();
            // The whole recipe list decides whether the entity qualifies, but it is filed under
            // the product it makes now. TryAdd keeps the first entity found for each product.
            if (queue.GetCurrentJob() is { } job && queue.RecipeList.Exists(recipe => IsAlike(recipe.Item.Data, product)))
                byProduct.TryAdd(job.ID, other);
        }
        EntityBase first = null;
        foreach (var (id, other) in byProduct)
        {
            // Ids come in ascending order, so this wraps around: for product 5, running products 2
            // and 7 give 7, while 2 and 3 give 2.
            if (id >= productId)
                return other;
            if (first == null)
                first = other;
        }
        return first;
    }

    /// <summary>
    /// An untagged product matches only untagged items; otherwise one common bit is enough, so
    /// masks 6 and 4 match but 6 and 1 do not.
    /// </summary>
    static bool IsAlike(ItemData item, ItemData product) =>
        item != null && (product.TagMask == 0 ? item.TagMask == 0 : (item.TagMask & product.TagMask) > 0);

    /// <summary>
    /// False asks for an idle queue, not for either state. An entity without a queue never passes,
    /// so callers may use its queue unchecked afterwards.
    /// </summary>
    static bool HasJobState(EntityBase entity, bool mustHaveJob) =>
        entity.GetData<ComponentJobQueueData>() is var queue && queue != null && queue.GotJob() == mustHaveJob;

    static EntityBase FirstOther(EntityBase entity, bool mustHaveJob, Predicate<EntityBase> isCandidate) =>
        entity.Controller.GetEntity(other => other != entity && isCandidate(other) && HasJobState(other, mustHaveJob));
}
