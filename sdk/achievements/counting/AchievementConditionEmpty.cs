namespace Vantor.SDK;

/// <summary>Completes only when other code says so.</summary>
public class AchievementConditionEmpty : TutorialCondition
{
    public void Fulfil() => Complete();
}
