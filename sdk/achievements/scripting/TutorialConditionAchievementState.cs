namespace Vantor.SDK;

/// <summary>Waits until an achievement is in a state. It does not wait for one that the player does not have.</summary>
public class TutorialConditionAchievementState : TutorialCondition
{
    public enum State : byte
    {
        Completed = 0,

        /// <summary>Its goal is met already, or a level is passed from now on.</summary>
        Unlocked = 1,

        /// <summary>A reward waits.</summary>
        Ready = 2,
    }

    [Id(typeof(AchievementDatabase))]
    public int id = -1;

    public State state;

    protected override void Begin()
    {
        switch (state, AchievementManager.Current.Achievements.GetValueOrDefault(id))
        {
            case (State.Ready, { IsRewardReady: false }):
                AchievementManager.OnRewardReady += OnReached;
                break;
            case (State.Unlocked, { IsUnlocked: false }):
                AchievementManager.OnUnlocked += OnReached;
                break;
            case (State.Completed, { IsCompleted: false }):
                AchievementManager.OnCompleted += OnReached;
                break;
            default:
                Complete();
                break;
        }
    }

    protected override void End()
    {
        AchievementManager.OnRewardReady -= OnReached;
        AchievementManager.OnUnlocked -= OnReached;
        AchievementManager.OnCompleted -= OnReached;
    }

    void OnReached(Achievement achievement)
    {
        if (achievement.ID == id)
            Complete();
    }
}
