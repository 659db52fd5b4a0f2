namespace Vantor.Game;

/// <summary>Lets the player pick what the pet will bring next morning, and take it then: once, or twice for a video.</summary>
public class UIPetDailyRewards : PetWindowBase<DailyRewardState>
{
    public enum RewardMode { Default = 0, Selected = 1, Ready = 2 }

    [Stored] GUIList rewardList;
    [Stored] ItemPrefab selectedReward;
    [Stored, Description("its modes are Default, Selected and Ready")] ModeSwitcher switcher;
    [Stored] Text timerText;
    [Stored] Button takeButton;
    [Stored, Description("optional")] UIVideoButton doubleButton;
    [Stored, MayBeLeftOut, Description("shows the pet's icon when there is no model")] Image mobIcon;
    [Stored, Description("optional: shows a model of the pet")] MobPrefabPool mobPool;

    public RewardMode Mode
    {
        set
        {
            switcher.ResetMode();
            switcher.Mode = (int)value;
        }
    }

    public RewardMode GetRewardMode() => State.IsReady ? RewardMode.Ready : State.IsSelected ? RewardMode.Selected : RewardMode.Default;

    public override void OnOpen()
    {
        Mode = GetRewardMode();
        SetMob();
        if (doubleButton != null)
            doubleButton.Init(TakeDoubledReward);
        rewardList.Clear();
        Delay.Call(FillRewards);
        if (State.IsSelected)
            selectedReward.Init(State.SelectedReward);
        SetReadyTime();
        Subscribe();
    }

    public override void OnClose()
    {
        Unsubscribe();
        base.OnClose();
    }

    public void TakeReward() => Take(1);

    public void TakeDoubledReward() => Take(2);

    protected override void WhenCreated()
    {
        base.WhenCreated();
        takeButton.Clicks.Add(TakeReward);
    }

    protected override void WhenDestroyed()
    {
        Unsubscribe();
        base.WhenDestroyed();
    }

    void Take(int multiplier)
    {
        if (State is { IsReady: true } state && !state.TryTake(multiplier))
            PlayerItems.Current.StorageRequestUpgrade(state.SelectedReward);
    }

    void SetMob()
    {
        var model = mobPool == null ? null : new CharacterPrefabs.DisplayCharacter(Pet.EntityData) { IsStaticPrefab = true }.GetPrefab();
        if (model != null)
            mobPool.Init(model);
        else if (mobPool != null)
            mobPool.Deinit();
        mobIcon.SceneObject.SetActive(model == null);
        mobIcon.Sprite = Pet.EntityData.Icon;
    }

    void FillRewards()
    {
        if (this == null || !IsOpened)
            return;
        for (var i = 0; i < State.Rewards?.Count; i++)
            rewardList.GetItem<SelectableItemPrefab>(i).Init(State.Rewards[i], i == State.SelectedIndex);
    }

    void MarkSelected()
    {
        for (var i = 0; i < rewardList.Count; i++)
            ((SelectableItemPrefab)rewardList[i]).IsSelected = i == State.SelectedIndex;
    }

    void SetReadyTime() => timerText.text = Language.SecToTime(Player.TimeTillDateChange);

    void Subscribe()
    {
        if (!State.IsReady)
            Clocks.OnTick += OnClockTick;
        DailyRewardState.OnTaken += OnRewardTaken;
        DailyRewardState.OnSelected += OnRewardSelected;
        DailyRewardState.OnReady += OnRewardReady;
        SelectableItemPrefab.OnSelected += OnItemSelected;
    }

    void Unsubscribe()
    {
        Clocks.OnTick -= OnClockTick;
        DailyRewardState.OnTaken -= OnRewardTaken;
        DailyRewardState.OnSelected -= OnRewardSelected;
        DailyRewardState.OnReady -= OnRewardReady;
        SelectableItemPrefab.OnSelected -= OnItemSelected;
    }

    void OnClockTick()
    {
        if (State.IsReady)
            OnRewardReady(State);
        else
            SetReadyTime();
    }

    void OnItemSelected(SelectableItemPrefab cell)
    {
        for (var i = 0; i < rewardList.Count; i++)
            if (rewardList[i] == cell)
                State.TrySelect(i);
    }

    void OnRewardSelected(DailyRewardState changed)
    {
        if (changed != State)
            return;
        Mode = RewardMode.Selected;
        selectedReward.Init(State.SelectedReward);
        MarkSelected();
        SetReadyTime();
    }

    void OnRewardReady(DailyRewardState changed)
    {
        if (changed != State)
            return;
        Clocks.OnTick -= OnClockTick;
        Mode = RewardMode.Ready;
    }

    void OnRewardTaken(DailyRewardState changed, int rewardId, double rewardCount)
    {
        if (changed != State)
            return;
        GameCamera.Instance.Show(Pet.GetViewComponent<MapObject>());
        GameCamera.Instance.Zoom(GameCamera.ZoomLevel.Close);
        Close();
    }
}
