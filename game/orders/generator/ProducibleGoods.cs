namespace Vantor.Game;

/// <summary>
/// Keeps orders from asking for goods that the player cannot make: some building must have the recipe and be finished and mended, and the
/// same must hold for every ingredient. Goods that no building makes are not restricted.
/// </summary>
static class ProducibleGoods
{
    // The ways of making an item, by the item's id.
    static Dictionary<int, List<Maker>> makers;

    // The items whose ingredients are being examined. It ends a circle of recipes.
    static readonly HashSet<int> examining = [];

    [AtStart(StartPhase.BeforeFirstScene)]
    static void Init()
    {
        ItemData.OnCanBeProduced += static (ItemData item, ref bool canBeProduced) => canBeProduced &= CanMake(item.ID);
        EntityDatabase.OnRegisteredChanged += static () => makers = null;
    }

    static bool CanMake(int itemId)
    {
        makers ??= FindMakers();
        if (!makers.TryGetValue(itemId, out var ways) || !examining.Add(itemId))
            return true;
        var canMake = ways.Exists(static way => way.Recipe.Level <= Player.Current.level && HasWorking(way.Type)
            && way.Recipe.Components.TrueForAll(static ingredient => CanMake(ingredient.id)));
        examining.Remove(itemId);
        return canMake;
    }

    // A tree that has borne its last fruit is broken too.
    static bool HasWorking(EntityData type)
    {
        var entities = PlayerEntities.Current.GetEntities(type);
        for (var i = 0; i < entities.Count; i++)
            if (entities[i].isComplete && entities[i].CurrentEntityState != EntityState.BROKEN)
                return true;
        return false;
    }

    static Dictionary<int, List<Maker>> FindMakers()
    {
        var found = new Dictionary<int, List<Maker>>();
        foreach (var type in EntityDatabase.EnumerateEntries())
        {
            var queue = type.dataList.FirstOfType<ComponentJobQueueData>();
            foreach (var recipe in queue == null ? [] : queue.RecipeList)
                foreach (var product in type.SerializedBahaviour is EntityMine mine ? mine.PossibleProducts : [recipe.Item.Data])
                    found.GetOrNew(product.ID).Add(new(type, recipe));
        }
        return found;
    }

    readonly record struct Maker(EntityData Type, ItemCraftData Recipe);
}
