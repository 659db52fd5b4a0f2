namespace Vantor.SDK;

/// <summary>
/// What the next entity of a type costs and whether it may be bought. Read it from the type: `type.GetData&lt;ComponentShopData&gt;()`.
/// A null player means the current one.
/// </summary>
public class ComponentShopData : ComponentData<ComponentShop, ComponentShopSettings>, ILeveled
{
    public delegate void CanBuyDelegate(EntityData type, ref bool canBuy, ref string message);

    /// <summary>The population to ask with: it never limits a purchase in this game.</summary>
    public const int Population = int.MaxValue;

    /// <summary>A handler may refuse a purchase and say why.</summary>
    public static event CanBuyDelegate OnCanBuy;

    [Stored, Sound] string soundOnPurchase = "";

    [Stored, Description("after one is placed, the next is offered at once without going back to the shop")]
    bool _skipStoreAndBuyAgain;

    [Stored, Continued, Description("in ascending order of level; each says only how it differs from the one before")]
    EntityBuildData[] shopPacks = [];

    [Description("the type is offered only while this is true")]
    public ICondition VisibilityCondition;

    public EntityBuildData[] ShopPacks => shopPacks;
    public string SoundOnPurchase => soundOnPurchase;
    public bool SkipStoreAndBuyAgain => _skipStoreAndBuyAgain;
    public int Level => GetMinLevel();

    /// <summary>Returns -1 when there are no packs.</summary>
    public int GetMinLevel()
    {
        var lowest = shopPacks.Length == 0 ? -1 : int.MaxValue;
        foreach (var pack in shopPacks)
            lowest = Math.Min(lowest, pack.level);
        return lowest;
    }

    /// <summary>The pack for the player's next entity, with its price; null when there is none.</summary>
    public EntityBuildDataInstance GetPack(Player player = null)
    {
        var count = CountOwned(player, entity => !entity.IsTemporary);
        return GetPack(LevelOf(player), count, Population) is { } pack ? new EntityBuildDataInstance(pack, count) : null;
    }

    /// <summary>Among the packs of the level that have room for one more, the one with the tightest limit.</summary>
    public EntityBuildData GetPack(int level, int count, int population)
    {
        EntityBuildData choice = null;
        foreach (var pack in shopPacks)
        {
            if (pack.level > level)
                break;
            if (pack.IsUnderLimit(count) && (choice == null || (pack.maxSelfCount >= 1 && pack.maxSelfCount < choice.maxSelfCount)))
                choice = pack;
        }
        return choice ?? GetPackLast(level, population, count);
    }

    /// <summary>The last pack whose requirements are all met. When there is none, it adds the reason to the result.</summary>
    public EntityBuildData GetPackLast(ref CanBuyResult result, int level, int population, int count)
    {
        if (Array.FindLast(shopPacks, pack => pack.level <= level && pack.PopulationRequired <= population && pack.IsUnderLimit(count)) is { } met)
            return met;
        var levelIndex = Array.FindLastIndex(shopPacks, pack => pack.level <= level);
        var populationIndex = Array.FindLastIndex(shopPacks, pack => pack.PopulationRequired <= population);
        if (shopPacks.Length == 0)
            result |= CanBuyResult.FailNotBuyable;
        else if (!Array.Exists(shopPacks, pack => pack.IsUnderLimit(count)))
            result |= CanBuyResult.FailLimitReached;
        else if (levelIndex < 0)
            result |= CanBuyResult.FailInsufficientLevel;
        else if (populationIndex < 0)
            result |= CanBuyResult.FailPoplulationLimit;
        else
        {
            result |= levelIndex > populationIndex ? CanBuyResult.FailPoplulationLimit : CanBuyResult.FailInsufficientLevel;
            return shopPacks[levelIndex];
        }
        return null;
    }

    public EntityBuildData GetPackLast(int level, int population, int count)
    {
        var result = CanBuyResult.Success;
        return GetPackLast(ref result, level, population, count);
    }

    /// <summary>Counts the completed and the stored entities.</summary>
    public EntityBuildData GetPackLast(Player player = null) =>
        GetPackLast(LevelOf(player), Population, CountOwned(player, entity => entity.isComplete) + CountStored(player));

    /// <summary>Counts all placed and stored entities.</summary>
    public EntityBuildData GetPackLast(ref CanBuyResult result, Player player = null) =>
        GetPackLast(ref result, LevelOf(player), Population, CountOwned(player) + CountStored(player));

    /// <summary>The first pack of a higher level, or null.</summary>
    public EntityBuildData GetPackClosest(ref CanBuyResult result, int level, int population = Population, int count = 0)
    {
        var next = Array.Find(shopPacks, pack => pack.level > level);
        if (shopPacks.Length == 0)
            result |= CanBuyResult.FailNotBuyable;
        else if (next != null)
            result |= CanBuyResult.FailInsufficientLevel;
        return next;
    }

    public EntityBuildData GetPackClosest(ref CanBuyResult result, Player player = null) => GetPackClosest(ref result, LevelOf(player));

    public EntityBuildData GetPackClosest(Player player = null)
    {
        var result = CanBuyResult.Success;
        return GetPackClosest(ref result, player);
    }

    /// <summary>Never null: without a pack the price is 0 coins.</summary>
    public Item GetPrice(Player player = null) => GetPack(player)?.Item ?? NoPrice();

    /// <summary>The base price of the entity that the player bought last.</summary>
    public Item SellPrice(Player player = null) => GetPack(LevelOf(player), CountOwned(player) - 1, Population)?.Item ?? NoPrice();

    public int GetBuildTime(Player player = null) => GetPack(player)?.time ?? 0;

    public List<Item> GetBuildReward(Player player = null) => GetPack(player)?.Rewards;

    public EntityData GetParent(Player player = null) => GetPack(player)?.Parent;

    public int GetParentsRequired(Player player = null) => GetPack(player)?.minParentCount ?? 0;

    public int GetMaximum(Player player = null) => GetPackLast(player)?.maxSelfCount ?? 0;

    public CanBuyInfo CanBuy(Player player = null)
    {
        if (CountStored(player) > 0)
            return CanBuyResult.Success;
        if (GetMinLevel() < 0 || !IsVisible())
            return CanBuyResult.FailNotBuyable;
        var result = CanBuyResult.Success;
        var count = CountOwned(player);
        var last = GetPackLast(ref result, LevelOf(player), Population, count);
        if (last == null)
            return result;
        var current = GetPack(player);
        if (last.maxSelfCount >= 1 && count >= last.maxSelfCount)
        {
            result |= CanBuyResult.FailLimitReached;
            GetPackClosest(ref result, player);
        }
        var (canBuy, message) = (true, nameof(CanBuyResult.FailCustom));
        OnCanBuy?.Invoke(Data, ref canBuy, ref message);
        if (!canBuy)
            return new CanBuyInfo(result | CanBuyResult.FailCustom, message);
        if (last.Parent != null && (current == null || Count(player, current.Parent, entity => entity.isComplete) < current.minParentCount))
            result |= CanBuyResult.FailNeedParent;
        return result;
    }

    internal static Item NoPrice() => new(Item.CoinID, 0);

    static Player OrCurrent(Player player) => player != null ? player : Player.Current;

    static int LevelOf(Player player) => OrCurrent(player).level;

    static int Count(Player player, EntityData type, Predicate<EntityBase> counts)
    {
        var count = 0;
        foreach (var entity in OrCurrent(player).Entities().GetEntities(type))
            if (counts == null || counts(entity))
                count++;
        return count;
    }

    int CountOwned(Player player, Predicate<EntityBase> counts = null) => Count(player, Data, counts);

    int CountStored(Player player) => OrCurrent(player).Entities().GetEntitiesInStorage(Data.ID).Count;

    bool IsVisible()
    {
        if (VisibilityCondition == null)
            return true;
        try
        {
            VisibilityCondition.Init();
            return VisibilityCondition.IsTrue;
        }
        finally
        {
            VisibilityCondition.DeInit();
        }
    }
}
