namespace Vantor.Game;

/// <summary>Shows a bubble while the player has a reward to pick or to take, and the item when it is taken.</summary>
public class DailyRewardViewController : PetViewController<DailyRewardState>
{
    const string BubbleKey = "dailyReward";

    [Stored, Description("the animator's trigger when the reward is taken")] string rewardAnimation = "Happy";
    [Stored] Sprite selectIcon, rewardIcon;
    [Stored] DisplayType rewardEffect = DisplayType.Drop;

    protected override void Activate()
    {
        base.Activate();
        DailyRewardState.OnSelected += OnRewardSelected;
        DailyRewardState.OnReady += OnRewardReady;
        DailyRewardState.OnTaken += OnRewardTaken;
        if (!state.IsSelected)
            InitBubble(BubbleKey, BubbleType.Icon, selectIcon);
        else if (state.IsReady)
            OnRewardReady(state);
    }

    protected override void Deactivate()
    {
        DailyRewardState.OnSelected -= OnRewardSelected;
        DailyRewardState.OnReady -= OnRewardReady;
        DailyRewardState.OnTaken -= OnRewardTaken;
        base.Deactivate();
    }

    void OnRewardSelected(DailyRewardState changed)
    {
        if (changed == state)
            HideBubble(false);
    }

    void OnRewardReady(DailyRewardState changed)
    {
        if (changed == state)
            InitBubble(BubbleKey, BubbleType.Icon, rewardIcon);
    }

    void OnRewardTaken(DailyRewardState changed, int rewardId, double rewardCount)
    {
        if (changed != state)
            return;
        animator.SetTrigger(rewardAnimation);
        HideBubble(false);
        PlayerItems.Current.EffectPlay(rewardId, rewardCount, owner.ViewGameObject, rewardEffect);
    }
}
