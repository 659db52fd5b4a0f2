namespace Vantor.SDK;

public class UnlockAchievement : AchievementAction
{
    protected override void Change(AchievementManager manager) => manager.Unlock(id);
}
