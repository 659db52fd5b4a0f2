/*
 * Turns an item into a lazy stream of producers, each of which pairs a place with a kind and a
 * score, where lower is better. GetProducers joins five passes: marks, recipes, labels, task
 * givers and clickers. The clicker pass sets its scores itself, while the other four go through
 * Rate, which adds the verdict of IsShowable. GetCollectables is a separate query for obstacles
 * and scores them on its own. The passes read the player's entities and items while the caller
 * enumerates, so the result reflects the state at that moment and not at the time of the call.
 */
namespace Vantor.Game;

/// <summary>Finds the places in the world that an item can come from. The sequences are lazy.</summary>
public static partial class ExItems
{
    /// <summary>Lets a building that holds the finished item win over those that could only make it, and a place that is named for the item over all.</summary>
    const int FinishedBonus = -10_000, NamedBonus = -1_000_000;

    /// <summary>
    /// Turns the value of a tool into score points: a tool worth 150 adds 150 / 15 = 10.
    /// </summary>
    const float CoinsPerToolPoint = 15;

    /// <summary>
    /// The spread fills a new list, so a caller may change the result without touching what the job
    /// queue returned.
    /// </summary>
    public static List<EntityData> GetProducerTypes(ItemData item) => [.. ComponentJobQueue.GetProducersGlobal(item.ID)];

    public static List<EntityData> GetProducerTypes(Item item) => GetProducerTypes(item.Data);

    /// <summary>False for an unfinished entity that needs a higher level than the player has.</summary>
    public static bool IsShowable(EntityBase entity)
    {
        // A part without a level never counts as too high, and a level equal to the player's is
        // still allowed.
        static bool IsTooHigh(object part) => part is ILeveled leveled && leveled.Level > Player.Current.level;
        // One part that is too high is enough to hide an unfinished entity, be it the entity
        // itself, a component or a data block. For a player of level 8, an unfinished building
        // with a part of level 9 is not showable, while a complete one is.
        return entity.isComplete || !(IsTooHigh(entity) || entity.Components.ToList().Exists(IsTooHigh) || entity.GetData().Exists(IsTooHigh));
    }

    public static IEnumerable<Producer> GetProducers(Item item, ProducerType resultTypes = ProducerType.Everything) => GetProducers(item.Data, resultTypes);

    /// <summary>An entity may be returned several times, once for each way in which it gives the item.</summary>
    public static IEnumerable<Producer> GetProducers(ItemData item, ProducerType resultTypes = ProducerType.Everything)
    {
        // Building the array runs no pass, since each is an iterator whose body waits for the loop
        // below. The test for the manager stands here because FindClickers uses it without a check
        // of its own.
        IEnumerable<Producer>[] passes =
        [
            FindMarked(item, resultTypes),
            resultTypes.HasFlag(ProducerType.Entity) ? FindByRecipe(item) : [],
            FindLabelled(item),
            resultTypes.HasFlag(ProducerType.EntitiesWithTasks) ? FindTaskGivers(item) : [],
            ClickerManager.Instance != null ? FindClickers(item, resultTypes) : [],
        ];
        // Producers come out in the order of the passes and not by score, so a caller that wants
        // the best one has to compare them.
        foreach (var pass in passes)
            foreach (var producer in pass)
                yield return producer;
    }

    /// <summary>The obstacles, plants and piles that drop the item now. Their level does not matter.</summary>
    public static IEnumerable<Producer> GetCollectables(ItemData item)
    {
        foreach (var entity in PlayerEntities.Current.GetEntities<EntityCollectable>(entity => entity.IsCollectable && entity.ContainDrops(item.ID)))
        {
            // The -1 puts an obstacle that needs no tool one point ahead of one whose tool rounds
            // to 0 points.
            var (gotResources, extraPrice) = (true, -1);
            if (entity.UseItem && entity.Price is { } tool)
            {
                gotResources = PlayerItems.Current.CanRemoveItem(tool);
                // A tool counts as worth at least 1 apiece. Three tools at 40 give 120 / 15 = 8
                // points.
                extraPrice = (int)MathF.Round((int)(Math.Max(1, GamePricing.GetFinalPrice(tool.Data)) * tool.Count) / CoinsPerToolPoint);
            }
            // The fixed true takes the place of the IsShowable test that Rate makes, which is why
            // the level has no say here.
            yield return new(entity, ProducerType.Entity, Producer.GetPrice(entity, true, gotResources, extraPrice));
        }
    }

    static IEnumerable<Producer> FindClickers(ItemData item, ProducerType resultTypes)
    {
        var manager = ClickerManager.Instance;
        var groups = manager.GetProducer(item.ID);
        if (resultTypes.HasFlag(ProducerType.Clicker))
        {
            var finds = manager.GetGroupEntities(groups, true);
            // Items of this kind that already lie in the scene count as finds too.
            finds.AddRange(ItemObject.Items.FindAll(lying => lying != null && lying.Item.Data == item).ConvertAll(static lying => lying.SceneObject));
            // The wider query with false runs only if the first query and the lying items together
            // give nothing.
            foreach (var find in finds.Count > 0 ? finds : manager.GetGroupEntities(groups, false))
                yield return new(find, ProducerType.Clicker, ProducerInteractPrice.Ok);
        }
        // An area whose group is still locked would be an empty meadow.
        foreach (var group in resultTypes.HasFlag(ProducerType.SpawnZone) ? groups : [])
            if (manager.CheckConditions(manager.FindGroup<ClickerManager.ClickerGroup>(group)))
                foreach (var area in manager.GetSpawner(group) ?? [])
                    yield return new(area.SceneObject, ProducerType.SpawnZone, ShowMeSettings.RanksPlaces ? ProducerInteractPrice.NotEnoughResources : ProducerInteractPrice.Ok);
    }

    /// <summary>
    /// A negative extraPrice makes the place more attractive, a positive one less.
    /// </summary>
    static Producer Rate(EntityBase entity, ProducerType type, bool gotResources = true, int extraPrice = 0) =>
        new(entity, type, Producer.GetPrice(entity, IsShowable(entity), gotResources, extraPrice));

    /// <summary>
    /// One bit shared with resultTypes is enough for a mark to count, and the producer then carries
    /// the whole mark as its kind.
    /// </summary>
    static IEnumerable<Producer> FindMarked(ItemData item, ProducerType resultTypes)
    {
        foreach (var mark in ShowMeSettings.GetMarks(item))
            if ((mark.Mark & resultTypes) != 0)
                foreach (var entity in PlayerEntities.Current.GetEntities(mark.Target))
                    if (entity.GetData<IIsClickable>() != null)
                    {
                        var place = Rate(entity, mark.Mark);
                        // The first rating shows whether the place is usable as it is, and only
                        // then is it rated again with the bonus. Given to all, the bonus would
                        // lift a place with the NotClickable penalty to 10,000 - 1,000,000 =
                        // -990,000, ahead of usable ones.
                        yield return ShowMeSettings.RanksPlaces && place.InteractPrice == ProducerInteractPrice.Ok ? Rate(entity, mark.Mark, extraPrice: NamedBonus) : place;
                    }
    }

    static IEnumerable<Producer> FindByRecipe(ItemData item)
    {
        var types = GetProducerTypes(item);
        foreach (var entity in PlayerEntities.Current.GetEntities(entity => types.Contains(entity.EntityData) && entity.GetData<IIsClickable>() != null))
        {
            var queue = entity.GetData<ComponentJobQueueData>();
            // A finished product settles the matter, so an entity appears at most once in this
            // pass and its recipe is then not priced.
            if (Array.Exists(queue.GetDrop(), product => product.AsItem == item))
                yield return Rate(entity, ProducerType.Entity, true, FinishedBonus);
            else if (queue.GetRecipe(item) is { } recipe)
            {
                var coins = 0d;
                foreach (var component in recipe.Components)
                    coins += component.Data.BasicPrice * component.Count;
                // Ingredients and waiting time end up in one number. Each part loses its fraction
                // before the sum, so 12.9 and 3.8 would give 15.
                var price = (int)GamePricing.CoinPrice(coins) + (int)GamePricing.SpeedUpPrice(recipe.Time);
                yield return Rate(entity, ProducerType.Entity, PlayerItems.Current.CanRemoveItems(recipe.Components), price);
            }
        }
    }

    /// <summary>
    /// Takes no filter and does not ask whether the entity is clickable; the label alone decides.
    /// </summary>
    static IEnumerable<Producer> FindLabelled(ItemData item)
    {
        foreach (var entity in PlayerEntities.Current.GetEntities())
            if (entity.GetCustomComponent<CCProducerLabel>() is { } label && label.Products.Contains(item))
                yield return Rate(entity, ProducerType.Everything);
    }

    static IEnumerable<Producer> FindTaskGivers(ItemData item)
    {
        if (TaskDatabase.Instance == null)
            yield break;
        var generators = TaskDatabase.Instance.GetProducers(item);
        foreach (var giver in PlayerEntities.Current.GetEntities<ITaskUser>(user => generators.Contains(user.GetTaskGenerator())))
        {
            // The cost starts at 10,000,000, so a giver whose current tasks do not offer the item
            // is still returned, but ranks far behind.
            var (cost, isFound, isPayable) = ((int)ProducerInteractPrice.NotAvailable, false, false);
            foreach (var task in giver.GetTasks())
            {
                if (task == null || !task.Rewards.Exists(reward => reward is not null && reward.id == item.ID))
                    continue;
                var value = 0d;
                foreach (var requested in task.Tasks)
                    value += GamePricing.GetFinalPrice(requested.Data) * requested.Count;
                isFound = true;
                // One matching task that the player can pay for is enough.
                isPayable |= PlayerItems.Current.CanRemoveItems(task.Tasks);
                // Keeps the cheapest matching task, at no less than 1: values of 40 and 25.7 give
                // 25.
                cost = Math.Min(cost, (int)Math.Max(1, value));
            }
            // Without a matching task the resources count as present, so that no penalty for
            // missing ones comes on top of the starting cost.
            yield return Rate((EntityBase)giver, ProducerType.EntitiesWithTasks, isPayable || !isFound, cost);
        }
    }
}
