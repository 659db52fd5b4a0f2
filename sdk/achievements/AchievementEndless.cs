/*
 * Works out the levels of an endless achievement on demand, by evaluating each formula with L set
 * to the level's index. GetLevel builds a new AchievementLevel on each call, so nothing is kept
 * between levels.
 */
namespace Vantor.SDK;

/// <summary>The formulas of an achievement without a last level. L is the index of the level, from 0.</summary>
public class AchievementEndless
{
    [Stored, Description("the goal as a formula of the level")] Expression goalExpression = new("0");
    [Stored, Description("the steps with which a level begins, as a formula of the level")] Expression initExpression = new("0");
    [Stored] LevelExpressionItem[] rewards = [];

    public int GetGoal(int level) => Evaluate(goalExpression, level);
    public int GetInitSteps(int level) => Evaluate(initExpression, level);
    public AchievementLevel GetLevel(int level) => new(Array.ConvertAll(rewards, reward => reward.GetItem(level)), GetGoal(level), GetInitSteps(level));

    /// <summary>
    /// A formula of L * 10 + 10 gives 10 at level 0 and 30 at level 2.
    /// </summary>
    static int Evaluate(Expression formula, int level) => formula.EvaluateToInt(new Expression.Arg("L", level));

    public class LevelExpressionItem
    {
        [Id(typeof(ItemDatabase))]
        public int Item;

        [Stored] Expression count = new("0");

        public Item GetItem(int level) => new(Item, Evaluate(count, level));
    }
}
