namespace Vantor.SDK;

public class IncrementAchievement : AchievementAction
{
    public int steps;

    protected override void Change(AchievementManager manager) => manager.Increment(id, steps);
}
