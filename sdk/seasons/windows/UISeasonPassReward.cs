namespace Vantor.SDK;

/// <summary>The cell of one reward of a pass.</summary>
public class UISeasonPassReward : IconPrefab, IPointerClick
{
    /// <summary>The flags by which the cell chooses its look.</summary>
    [Flags]
    public enum RewardState
    {
        None = 0,
        Item = 1,
        Entity = 2,
        Reached = 4,
        Rewarded = 8,
        Unlocked = 16,
    }

    [Stored] string takeTag = "take_reward";
    [Stored, Description("whether a tap shows a hint with a button instead of claiming at once")] bool showHint = true;
    [Stored] RewardSwitcher rewardSwitcher = new();

    bool firstInit = true;
    SeasonPass seasonPass;
    PassReward passReward;

    /// <summary>The player asks for the reward.</summary>
    public event Action<PassReward> OnClicked;

    public bool IsUnlocked => passReward.IsFree || seasonPass.IsPurchased;
    public bool IsRewarded => seasonPass.IsRewarded(passReward.PassLevel.Number, passReward.IsFree);
    public bool IsReached => seasonPass.CurrentCount >= passReward.PassLevel.ItemCount;

    Sprite RewardIcon => passReward.Type == PassRewardType.Entity ? passReward.EntityData.Icon : passReward.Item.Icon;

    public void Init(PassReward reward)
    {
        passReward = reward;
        seasonPass = PlayerPasses.Current.GetSeasonPass(reward.PassLevel.PassData);
        UpdateSwitcher();
        if (reward.Type != PassRewardType.None)
            Init(RewardIcon, reward.Type == PassRewardType.Item ? reward.Item.Label : "");
        firstInit = false;
    }

    public override void Deinit()
    {
        base.Deinit();
        (passReward, seasonPass) = (null, null);
    }

    public void UpdateSwitcher()
    {
        if (rewardSwitcher.Count == 0)
            return;
        var state = passReward.Type switch
        {
            PassRewardType.Item => RewardState.Item,
            PassRewardType.Entity => RewardState.Entity,
            _ => RewardState.None,
        };
        if (IsReached)
            state |= RewardState.Reached;
        if (IsRewarded)
            state |= RewardState.Rewarded;
        if (IsUnlocked)
            state |= RewardState.Unlocked;
        rewardSwitcher.SetState(state, firstInit);
    }

    public void OnPointerClick(PointerEvent eventData)
    {
        if (passReward == null || IsRewarded || passReward.Type == PassRewardType.None)
            return;
        if (showHint)
            ShowHint();
        else
            OnClicked?.Invoke(passReward);
    }

    public void ShowHint()
    {
        var reward = passReward;
        GUIController.ShowHint(Transform, new HintData
        {
            title = reward.Type == PassRewardType.Entity ? reward.EntityData.Label : $"{reward.Item.Data.Label} x{reward.Item.Label}",
            icon = RewardIcon,
            buttons = IsReached ? [new ButtonData { text = takeTag.Localize(), action = () => OnClicked?.Invoke(reward) }] : null,
        });
    }

    public class RewardMultiSwitcher : MultiSwitcher<RewardState>;

    public class RewardSwitcher : CustomizableSwitcher<RewardState, RewardMultiSwitcher>;
}
