namespace Vantor.Game;

/// <summary>The cell of one day in the window of the daily gift.</summary>
public class UiDailyRewardPrefab : GUIItem
{
    public enum RewardIconSelector
    {
        First = 0,
        Last = 1,
        Random = 2,
    }

    public enum RewardPanelViewModes
    {
        Default = 0,
        Collected = 1,
        Current = 2,
        CurrentCollected = 3,
    }

    [Stored] GUIList rewardsList;
    [Stored] Text dayText;
    [Stored, Description("its modes are those of RewardPanelViewModes")] ModeSwitcher viewModeSwitcher;
    [Stored, Description("the key of a text in which {0} is the day")] string dayLocaleTag;
    [Stored] bool drawRewards;
    [Stored, Description("otherwise only one of the rewards is shown")] bool drawAllRewards;
    [Stored, Description("which item is drawn when not all are")] RewardIconSelector rewardIconSelector;
    [Stored, Description("whether infoButton shows a hint with the items")] bool isUseRewardHint;
    [Stored] Button infoButton;

    UIDailyBonus window;
    DailyReward reward;
    int drawnDay;

    public RewardPanelViewModes ViewMode
    {
        get => (RewardPanelViewModes)viewModeSwitcher.Mode;
        set => viewModeSwitcher.Mode = (int)value;
    }

    public void Init(UIDailyBonus window, EntityDaily entity, DailyReward reward, int day)
    {
        Init();
        (this.window, this.reward, drawnDay) = (window, reward, day);
        window.OnDoubleDayReward -= OnDoubled;
        window.OnDoubleDayReward += OnDoubled;
        dayText.text = Language.Get(dayLocaleTag, [reward.Day.ToString(CultureInfo.InvariantCulture)]);
        ViewMode = day < reward.Day ? RewardPanelViewModes.Default
            : day > reward.Day ? RewardPanelViewModes.Collected
            : entity.IsCollected ? RewardPanelViewModes.CurrentCollected
            : RewardPanelViewModes.Current;
        DrawRewards(false);
    }

    public void DrawRewards(bool doubled)
    {
        if (!drawRewards)
            return;
        var items = reward.Rewards;
        if (!drawAllRewards && items.Length > 0)
            items = [rewardIconSelector == RewardIconSelector.First ? items[0] : rewardIconSelector == RewardIconSelector.Last ? items[^1] : items.GetRandom()];
        rewardsList.ShowItems(Array.ConvertAll(items, item => new Item(item.id, item.Count * (doubled ? 2 : 1))));
    }

    public void OnCollect() => ViewMode = RewardPanelViewModes.Collected;

    public void Close() => window.Close();

    protected override void WhenCreated()
    {
        base.WhenCreated();
        if (isUseRewardHint && infoButton != null)
            infoButton.Clicks.Add(() => GUIController.ShowHint(Transform, new HintData { items = reward.Rewards, flags = [(HintFlags)1] }));
    }

    protected override void WhenDisabled()
    {
        base.WhenDisabled();
        if (window != null)
            window.OnDoubleDayReward -= OnDoubled;
    }

    void OnDoubled()
    {
        if (drawnDay == reward.Day)
            DrawRewards(true);
    }
}
