/*
 * Tallies by type or by predicate, asking the store in PlayerEntities.Current afresh on each call.
 */
namespace Vantor.SDK;

/// <summary>Counts entities of the current player.</summary>
public static class EntityHelper
{
    public static int Count(EntityData data) => PlayerEntities.Current.GetEntities(data).Count;

    /// <summary>
    /// A null predicate fails only once there is an entity to test.
    /// </summary>
    public static int Count(Predicate<EntityBase> predicate)
    {
        var entities = PlayerEntities.Current.GetEntities();
        var count = 0;
        for (var i = entities.Count - 1; i >= 0; i--)
            if (predicate(entities[i]))
                count++;
        return count;
    }
}
