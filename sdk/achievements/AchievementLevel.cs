/*
 * Holds the goal, starting steps, reward and platform ids of one level, either filled from stored
 * fields or built by AchievementEndless from evaluated formulas.
 */
namespace Vantor.SDK;

public class AchievementLevel
{
    [Stored, Description("the steps that pass the level")] int goal;
    [Stored, Description("the steps from which it starts; the previous goal or more keeps the steps counted so far")] int initSteps;
    [Stored] Item[] reward = [];
    [Stored, Description("its id in the platform's own achievements")] AchievementId socialId;

    public AchievementLevel() { }
    public AchievementLevel(int goal, int initSteps) : this([], goal, initSteps) { }
    public AchievementLevel(Item[] reward, int goal, int initSteps) => (this.reward, this.goal, this.initSteps) = (reward, goal, initSteps);

    public int Goal => goal;
    public int InitSteps => initSteps;
    public Item[] Reward => reward;
    /// <summary>
    /// Levels made by a constructor have no ids; the shared empty one spares callers a null check.
    /// </summary>
    public AchievementId SocialID => socialId ?? AchievementId.Empty;
}
