/*
 * Keeps the stored amounts of one kind of box, and works out its bundle and its fitness for the
 * player from the stored ID and filter. Neither result is cached.
 */
namespace Vantor.Game;

/// <summary>The size and the price of a money box for one kind of player.</summary>
public class MoneyBoxVariety
{
    [Stored, Description("buying it opens the box; saved games know the variety by it")] string bundle = "";
    [Stored] BundleBySpendingTag.Filter spendingFilter = new();
    [Stored, Description("what a new box holds")] double initCount;
    [Stored, Description("from here on it can be bought")] double minCount;
    [Stored, Description("the capacity of the box")] double maxCount;
    [Stored, Description("multiplies every amount that is added")] double fillMultiplier = 1;
    [Stored] List<MoneyBoxReward> rewards = [];

    public string Name => bundle;
    public IGoodsBundle Bundle => GoodsController.GetByID(bundle);
    /// <summary>
    /// Asks the filter about the current player at each read, so the answer can change during a
    /// session. Keep the chosen variety rather than asking again.
    /// </summary>
    public bool IsApplicable => spendingFilter.CheckFilter(PlayerValue.Current);
    public double InitCount => initCount;
    public double MinCount => minCount;
    public double MaxCount => maxCount;
    public double FillMultiplier => fillMultiplier;
    public List<MoneyBoxReward> Rewards => rewards;
}
