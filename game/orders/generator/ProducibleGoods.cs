namespace Vantor.Game;

/// <summary>Keeps orders from asking for goods that only a building makes which the player does not have, or has not finished or mended.</summary>
static class ProducibleGoods
{
    // The entity types that have a recipe for an item, by the item's id.
    static Dictionary<int, List<EntityData>> makers;

    [AtStart(StartPhase.BeforeFirstScene)]
    static void Init()
    {
        ItemData.OnCanBeProduced += Check;
        EntityDatabase.OnRegisteredChanged += static () => makers = null;
    }

    static void Check(ItemData item, ref bool canBeProduced)
    {
        makers ??= FindMakers();
        if (makers.TryGetValue(item.ID, out var types) && !types.Exists(HasWorking))
            canBeProduced = false;
    }

    static bool HasWorking(EntityData type)
    {
        foreach (var entity in PlayerEntities.Current.GetEntities(type))
            if (entity.isComplete && entity.CurrentEntityState != EntityState.BROKEN)
                return true;
        return false;
    }

    static Dictionary<int, List<EntityData>> FindMakers()
    {
        var found = new Dictionary<int, List<EntityData>>();
        foreach (var type in EntityDatabase.EnumerateEntries())
        {
            var queue = type.dataList.FirstOfType<ComponentJobQueueData>();
            foreach (var recipe in queue == null ? [] : queue.RecipeList)
            {
                found.TryAdd(recipe.Item.id, []);
                found[recipe.Item.id].Add(type);
            }
        }
        return found;
    }
}
