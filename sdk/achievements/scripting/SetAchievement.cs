namespace Vantor.SDK;

public class SetAchievement : AchievementAction
{
    public int steps;

    protected override void Change(AchievementManager manager) => manager.Set(id, steps);
}
