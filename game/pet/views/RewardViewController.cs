namespace Vantor.Game;

/// <summary>Shows the countdown of a pet's present, then its bubble, and the items when it is taken.</summary>
public class RewardViewController : PetViewController<RewardState>
{
    [Stored, Description("the animator's trigger when the present is taken")] string rewardAnimation = "Happy";
    [Stored] SceneObject timeBubble;
    [Stored] WorldText timeBubbleText;
    [Stored] Sprite rewardIcon;
    [Stored] DisplayType rewardEffect = DisplayType.Drop;

    public bool HasTimeBubble => timeBubble != null && timeBubbleText != null;

    protected override void Activate()
    {
        base.Activate();
        RewardState.OnTaken += OnRewardTaken;
        RewardState.OnReady += OnRewardReady;
        RewardState.OnGenerationStart += ShowTimeBubble;
        if (state.IsReady)
            OnRewardReady(state);
        else if (state.IsGenerating)
            ShowTimeBubble(state);
    }

    protected override void Deactivate()
    {
        base.Deactivate();
        HideTimeBubble();
        RewardState.OnTaken -= OnRewardTaken;
        RewardState.OnReady -= OnRewardReady;
        RewardState.OnGenerationStart -= ShowTimeBubble;
    }

    protected override void OnWindowOpened(WindowBase window)
    {
        base.OnWindowOpened(window);
        HideTimeBubble();
    }

    protected override void OnWindowClosed(WindowBase window)
    {
        base.OnWindowClosed(window);
        if (state.IsGenerating && !state.IsReady && WindowBase.Opened.Count == 0)
            ShowTimeBubble(state);
    }

    void ShowTimeBubble(RewardState rewardState)
    {
        if (rewardState != state)
            return;
        HideBubble(false);
        if (!HasTimeBubble)
            return;
        timeBubble.SetActive(true);
        Clocks.OnTick -= TimeRemaining;
        Clocks.OnTick += TimeRemaining;
        TimeRemaining();
    }

    void TimeRemaining()
    {
        var seconds = state.ReadyTime - Clocks.time;
        if (seconds < 1)
            HideTimeBubble();
        else
            timeBubbleText.text = Language.SecToTime((int)seconds);
    }

    void HideTimeBubble()
    {
        Clocks.OnTick -= TimeRemaining;
        if (!HasTimeBubble)
            return;
        timeBubble.SetActive(false);
        timeBubbleText.text = "-1";
    }

    void OnRewardReady(RewardState rewardState)
    {
        if (rewardState != state)
            return;
        HideTimeBubble();
        InitBubble("reward", BubbleType.Icon, rewardIcon);
    }

    void OnRewardTaken(RewardState rewardState, Item[] rewards)
    {
        if (rewardState != state)
            return;
        animator.SetTrigger(rewardAnimation);
        HideBubble(false);
        PlayerItems.EffectDelayExecute(rewards, owner.ViewGameObject, rewardEffect);
    }
}
