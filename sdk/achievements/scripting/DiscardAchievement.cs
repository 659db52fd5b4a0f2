namespace Vantor.SDK;

public class DiscardAchievement : AchievementAction
{
    protected override void Change(AchievementManager manager) => manager.Discard(id);
}
