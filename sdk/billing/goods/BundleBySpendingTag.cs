namespace Vantor.SDK;

/// <summary>Picks one of several bundles by what the player has spent, and by the level.</summary>
public class BundleBySpendingTag
{
    [Description("the first whose filter accepts the player is taken")] public FilteredValue[] Values = [];

    /// <summary>The id of the bundle, or null when no filter accepts the player.</summary>
    public string GetByItem(PlayerValue playerValue) => Array.Find(Values ?? [], value => value.Filter.CheckFilter(playerValue))?.Tag;

    public class FilteredValue
    {
        public Filter Filter = new();
        [Description("the bundle's name")] public string Tag = "";
    }

    public class Filter
    {
        [Description("the kinds of player that it accepts; without any it accepts nobody")] public PlayerValue.SpendingType[] SpendingMask = [];
        public FloatPair maxSinglePurchase = new(0, float.MaxValue), totalPurchase = new(0, float.MaxValue);
        public IntPair playerLevel = new(0, int.MaxValue);

        public bool CheckFilter(PlayerValue playerValue) => Array.IndexOf(SpendingMask ?? [], playerValue.Spending) >= 0
            && maxSinglePurchase.InRange(playerValue.MaxPayment) && totalPurchase.InRange(playerValue.CrudeLTV) && playerLevel.InRange(playerValue.Player.level);
    }
}
