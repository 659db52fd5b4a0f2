namespace Vantor.Game;

/// <summary>A field. A seed that the player has used up everywhere is sown for free, so that nobody is left without seeds.</summary>
public class EntityFarm : EntityProducer
{
    const string SeedTag = "Seeds";

    [Stored, Description("while this effect is active, every recipe of the field is free")]
    EffectData.Reference effectData;

    [Stored, Description("the crop that is ripe on the fields with which a new game begins")]
    ItemData.Reference ripeAtStart;

    public override bool IsServedInStrokes => true;

    public static bool IsSeed(ItemData item) => item != null && item.GotTag(SeedTag);

    /// <summary>Whether the recipe turns a seed into more of the same seed.</summary>
    public static bool IsSeedCraft(ItemCraftData recipe) =>
        recipe != null && IsSeed(recipe.Item.Data) && recipe.Components.Exists(component => component.id == recipe.Item.id);

    /// <summary>Whether the player has none of the seed, and no field grows or holds it.</summary>
    public static bool IsAllSpent(ItemData seed, Player player = null)
    {
        player = player != null ? player : Player.Current;
        return IsSeed(seed) && player.Items().ItemCount(seed) <= 0 && !IsOnAnyField(seed, player);
    }

    public static bool IsAllSpent(int seedId, Player player = null) => IsAllSpent(ItemDatabase.Get(seedId), player);

    public static bool IsAllSpent(Item seed, Player player = null) => IsAllSpent(seed?.Data, player);

    /// <summary>Whether spending this amount would use up the last of a seed.</summary>
    public static bool IsLastSeed(Item consumed, Player player = null)
    {
        if (!IsSeed(consumed.Data))
            return false;
        player = player != null ? player : Player.Current;
        var owned = player.Items().ItemCount(consumed.Data);
        return owned > 0 && owned <= consumed.Count && !IsOnAnyField(consumed.Data, player);
    }

    public override void Init()
    {
        base.Init();
        if (IsDefault && jobs != null && jobs.GetRecipe(ripeAtStart.Entry) is { } recipe)
            jobs.drop = [new EntityDrop(recipe)];
    }

    public override void Deserialize(JsonObject _data)
    {
        // A saved field says by itself whether it has a crop.
        if (jobs != null)
            jobs.drop = null;
        base.Deserialize(_data);
    }

    public bool GotFreeSeedBonus() => effectData.Entry != null && effectData.Entry.IsActive;

    public override bool CanStart(ItemCraftData recipe) => recipe != null && (base.CanStart(recipe) || IsFree(recipe));

    public override bool RemoveComponents(ItemCraftData recipe) => IsFree(recipe) || base.RemoveComponents(recipe);

    /// <summary>Lets recipe cells mark a seed that would be free.</summary>
    [AtStart(StartPhase.BeforeFirstScene)]
    static void AnswerCells() => (DragItemPrefab.IsSeedCraft, DragItemPrefab.IsAllSpent) = (IsSeedCraft, static seedId => IsAllSpent(seedId));

    static bool IsOnAnyField(ItemData seed, Player player) => player.Entities().GetEntity<EntityFarm>(field => field.jobs.Holds(seed)) != null;

    bool IsFree(ItemCraftData recipe) => (IsSeedCraft(recipe) && IsAllSpent(recipe.Item, Player)) || GotFreeSeedBonus();
}
