namespace Vantor.SDK;

/// <summary>Stands for making a friend. Nothing completes it yet.</summary>
public class AchievementConditionFriend : AchievementCondition
{
    public override bool IsIncremental => false;
}
