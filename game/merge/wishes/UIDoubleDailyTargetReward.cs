namespace Vantor.Game;

/// <summary>Shows the gift for a granted wish, and offers it once more for a video.</summary>
public class UIDoubleDailyTargetReward : UIDoubleReward
{
    protected override void WhenCreated() => EntityDailyTargets.OnRewardTaken += OnRewardTaken;

    protected override void WhenDestroyed()
    {
        EntityDailyTargets.OnRewardTaken -= OnRewardTaken;
        base.WhenDestroyed();
    }

    void OnRewardTaken(Item reward) => Show(reward, EntityDailyTargets.Current.AdTagDB, "Default");
}
