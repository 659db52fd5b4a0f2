/*
 * Collects what becomes available at a player level: shop types, higher limits, recipes, and
 * entities to unlock or repair. CreateReport walks the entity database and then the player's live
 * entities, and keeps the result in a static field from which IsNewEntity reads the marks. Loading
 * a profile replaces that report with an empty one, and RemoveFromNews thins it out by category.
 */
namespace Vantor.SDK;

/// <summary>What a new level has brought, for the level-up window and the marks in the shop. It is never saved.</summary>
public class NewsReport
{
    static NewsReport currentReport;

    public readonly List<EntityData> NewEntities = [];
    public readonly List<ItemData> NewReceipes = [];
    public readonly List<EntityCapacity> IncreasedCapacity = [];

    /// <summary>The player's entities that can be unlocked or repaired from this level on.</summary>
    public readonly List<EntityBase> Unlocked = [];

    /// <summary>
    /// While no report exists, each call returns another empty one that is not stored, so changes
    /// to it do not reach IsNewEntity.
    /// </summary>
    public static NewsReport CurrentReport => currentReport ?? new NewsReport();

    /// <summary>Makes the report for reaching a level the current one.</summary>
    public static NewsReport CreateReport(int level)
    {
        var report = currentReport = new NewsReport();
        foreach (var type in EntityDatabase.EnumerateEntries())
        {
            report.AddShopNews(type, level);
            report.AddRecipes(type, level);
        }
        var entities = PlayerEntities.Current.GetEntities();
        foreach (var entity in entities)
            if (entity is IUnlockable unlockable && unlockable.GetUnlockLevel() == level)
                report.Unlocked.Add(entity);
        // Runs after the unlock loop because it skips types that are already listed: of ten
        // repairable entities of one type, only the first is added.
        foreach (var entity in entities)
            if (entity.GetData<IRepairData>() is { IsRepairable: true } repair && repair.UnlockLevel == level
                && !report.Unlocked.Exists(listed => listed.EntityData == entity.EntityData))
                report.Unlocked.Add(entity);
        return report;
    }

    public static bool IsNewEntity(EntityData type) => currentReport != null
        && (currentReport.NewEntities.Contains(type) || currentReport.IncreasedCapacity.Exists(capacity => capacity.Entity == type));

    [AtStart(StartPhase.AfterFirstScene)]
    public static void Init() => Player.OnAfterLoaded += OnProfileLoaded;

    /// <summary>Takes the marks off a category that the player has looked at.</summary>
    public void RemoveFromNews(int category)
    {
        NewEntities.RemoveAll(type => type.Category == category);
        IncreasedCapacity.RemoveAll(capacity => capacity.Entity.Category == category);
    }

    static void OnProfileLoaded(Player player, bool isFirst) => currentReport = new NewsReport();

    void AddShopNews(EntityData type, int level)
    {
        var shop = type.GetData<ComponentShopData>();
        // A type is no news without shop data, without a pack at this level, or when the player
        // already owns as many as the pack allows.
        if (shop == null || shop.GetPackLast(level, ComponentShopData.Population, 0) is not { } now || !now.IsUnderLimit(EntityHelper.Count(type)))
            return;
        // The same look-up one level lower shows what changed; no pack there means that the type
        // is new.
        var before = shop.GetPackLast(level - 1, ComponentShopData.Population, 0);
        // A limit that rises from 2 to 5 is reported as 3 more, and a negative new limit as
        // Unlimited. The packs are compared by reference here, since EntityBuildData overrides
        // Equals but defines no operator.
        if (before == null)
            NewEntities.Add(type);
        else if (before != now)
            IncreasedCapacity.Add(new(type, now.maxSelfCount < 0 ? EntityCapacity.Unlimited : now.maxSelfCount - before.maxSelfCount));
    }

    void AddRecipes(EntityData type, int level)
    {
        var queue = type.GetData<ComponentJobQueueData>();
        if (queue == null)
            return;
        foreach (var recipe in queue.RecipeList)
        {
            // A recipe opens at the higher of its own level and that of its item: levels 3 and 5
            // make it news at level 5.
            var item = recipe.Item.Data;
            if (item == null)
                EngineLog.Error($"{recipe.Item} item data is null");
            else if (Math.Max(recipe.Level, item.Level) == level)
                NewReceipes.Add(item);
        }
    }
}
