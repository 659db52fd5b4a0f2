/*
 * Describes which orders fill the money box, and how much one adds.
 */
namespace Vantor.Game;

public class MoneyBoxTask
{
    [Id(typeof(TaskDatabase)), Description("a generator")] public int taskId = -1;
    [Category, Description("a category of generators")] public int taskCategory = -1;

    /// <summary>
    /// With the default, TP = 100 gives 10 + 100 / 5 = 30.
    /// </summary>
    [Description("TP and TC are the price and count of the goods, RP and RC those of the rewards, L the level, R a random fraction")]
    public Expression currencyExpression = new("10 + TP / 5");
}
