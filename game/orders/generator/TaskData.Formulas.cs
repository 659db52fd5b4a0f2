namespace Vantor.Game;

// The arguments that formulas get for an item. Of several lists of arguments, a later one overrides an earlier one.
public partial class TaskData
{
    static readonly Dictionary<Expression, WeightCache> weightCaches = [];

    // Tells the weighted lists that what they have cached belongs to another profile.
    static int profileNumber;

    /// <summary>Raised with an item and its arguments, to which handlers may add their own.</summary>
    public static event Action<ItemData, List<Expression.Arg>> ProcessArguments;

    public static int ReferenceLevel => Player.Current.level;

    /// <summary>C is how many the player has, l the item's level, P its price, E its experience, A how many orders ask for, RA its rarity.</summary>
    public static List<Expression.Arg> GetItemInfo(ItemData _item)
    {
        var inventory = PlayerItems.Current;
        List<Expression.Arg> info =
        [
            new("C", inventory == null ? 0 : inventory.ItemCount(_item)),
            new("l", _item.Level),
            new("L", ReferenceLevel),
            new("P", _item.FinalPrice()),
            new("E", _item.FinalExp()),
            new("A", Requested(_item)),
            new("RA", (int)_item.Rarity),
        ];
        ProcessArguments?.Invoke(_item, info);
        return info;
    }

    /// <summary>Here C is the item's own count.</summary>
    public static List<Expression.Arg> GetItemInfo(Item _item)
    {
        var info = GetItemInfo(_item.Data);
        info[info.FindIndex(static argument => argument.Key == "C")] = new("C", _item.Count);
        return info;
    }

    public static double CalculateForItem(Expression _formula, Item _item, WeightedItemBase _group,
        params ReadOnlySpan<List<Expression.Arg>> _additionalArguments) =>
        Calculate(_formula, [_group?.Arguments, GetItemInfo(_item), .. _additionalArguments]);

    public static double CalculateForItem(Expression _formula, ItemData _item, WeightedItemBase _group,
        params ReadOnlySpan<List<Expression.Arg>> _additionalArguments) =>
        Calculate(_formula, [_group?.Arguments, GetItemInfo(_item), .. _additionalArguments]);

    public static double Calculate(Expression _formula, WeightedItemBase _group, params ReadOnlySpan<List<Expression.Arg>> _additionalArguments) =>
        Calculate(_formula, [_group?.Arguments, .. _additionalArguments]);

    public static double Calculate(Expression _formula, params ReadOnlySpan<List<Expression.Arg>> _additionalArguments) =>
        _formula.Evaluate(_additionalArguments);

    /// <summary>The formula also sees W, the group's weight.</summary>
    public static double CalculateWeightWithArguments(Expression _weightFormula, ItemData _item, WeightedItemBase _group,
        List<Expression.Arg> _additionalArguments) =>
        CalculateForItem(_weightFormula, _item, _group, [new("W", _group.Weight)], _additionalArguments);

    /// <summary>The result is kept for the formula and the item, whatever the group, until the player's count of the item changes.</summary>
    public static double CalculateWeight(Expression _weightFormula, ItemData _item, WeightedItemBase _group)
    {
        var cache = weightCaches.GetOrNew(_weightFormula);
        if (!cache.TryGetValue(_item.ID, out var weight))
            cache[_item.ID] = weight = CalculateWeightWithArguments(_weightFormula, _item, _group, null);
        return weight;
    }

    static double Requested(ItemData item) => PlayerItems.Current == null ? 0 : PlayerItems.Current.GetItemRequested(item.ID);

    [AtStart(StartPhase.BeforeFirstScene)]
    static void KeepCachesFresh()
    {
        PlayerItems.ItemsUpdatedEventGlobal += static (_, id, _) =>
        {
            foreach (var cache in weightCaches.Values)
                cache.Remove(id);
        };
        // What is drawn during a load does not see all buildings and goods yet.
        Player.OnBeforeLoad += Reset;
        Player.OnLoaded += Reset;

        static void Reset(Player player, bool isFirstLoad)
        {
            weightCaches.Clear();
            profileNumber++;
        }
    }

    /// <summary>Weights by item id.</summary>
    sealed class WeightCache : Dictionary<int, double>;
}
