namespace Vantor.SDK;

/// <summary>One level on the track of a pass, with its two rewards. It claims a reward when its cell asks for that.</summary>
public class UISeasonPassLevel : GUIItem
{
    const float MessageSeconds = 2.5f;

    [Stored, Description("opens when a paid reward is tapped before the purchase")] TypeSerialized purchaseWindow = new();
    [Stored, Description("the points item with the level's threshold")] IconPrefab itemIcon;
    [Stored, MayBeLeftOut] Text levelText;
    [Stored] string needItemsTag = "need_items_season_pass", needPurchaseTag = "need_purchase_season_pass";
    [Stored, Description("how a claimed item flies to its counter")] DisplayType displayType = DisplayType.Fountain;
    [Stored, Description("a level that only marks its place has no cells")] UISeasonPassReward freeReward, paidReward;
    [Stored] LevelSwitcher levelSwitcher = new();

    bool firstInit = true;
    PassLevel passLevel;
    SeasonPass seasonPass;

    public bool IsReached => seasonPass.CurrentCount >= passLevel.ItemCount;

    UISeasonPassReward[] Cells => Array.FindAll([freeReward, paidReward], static cell => cell != null);

    public void Init(PassLevel level)
    {
        Unsubscribe();
        passLevel = level;
        seasonPass = PlayerPasses.Current.GetSeasonPass(level.PassData);
        Init();
        UpdateSwitcher();
        foreach (var cell in Cells)
            cell.Init(level.GetReward(cell == freeReward));
        levelText.text = level.Number.ToString(CultureInfo.InvariantCulture);
        if (itemIcon != null)
            itemIcon.Init(seasonPass.ItemData.Icon, level.ItemCount.ToString(CultureInfo.InvariantCulture));
        firstInit = false;
        Resubscribe();
    }

    public override void Deinit()
    {
        Unsubscribe();
        (passLevel, seasonPass) = (null, null);
        foreach (var cell in Cells)
            cell.Deinit();
        base.Deinit();
    }

    public void UpdateSwitcher()
    {
        if (levelSwitcher.Count == 0)
            return;
        var (gotFree, gotPaid) = (seasonPass.IsRewarded(passLevel.Number, true), seasonPass.IsRewarded(passLevel.Number, false));
        var state = If(IsReached, LevelState.LevelReached)
            | If(passLevel.Number == 1, LevelState.FirstLevel)
            | If(passLevel.Number == seasonPass.MaxLevel, LevelState.MaxLevel)
            | Describe(passLevel.FreeReward, LevelState.HasFreeReward, LevelState.HasFreeEntityReward)
            | Describe(passLevel.PaidReward, LevelState.HasPaidReward, LevelState.HasPaidEntityReward)
            | If(gotFree, LevelState.FreeRewarded)
            | If(gotPaid, LevelState.PaidRewarded)
            | If(gotFree && gotPaid, LevelState.AllRewarded)
            | If(seasonPass.IsPurchased, LevelState.SeasonPassPurchased);
        levelSwitcher.SetState(state, firstInit);

        static LevelState If(bool holds, LevelState flag) => holds ? flag : LevelState.None;

        static LevelState Describe(PassReward reward, LevelState any, LevelState entity) => reward.Type switch
        {
            PassRewardType.Item => any | LevelState.HasItemReward,
            PassRewardType.Entity => any | entity | LevelState.HasEntityReward,
            _ => LevelState.None,
        };
    }

    protected override void WhenCreated()
    {
        base.WhenCreated();
        foreach (var cell in Cells)
            cell.OnClicked += OnRewardClicked;
    }

    protected override void WhenEnabled()
    {
        base.WhenEnabled();
        if (seasonPass == null)
            return;
        Refresh();
        Resubscribe();
    }

    protected override void WhenDisabled()
    {
        base.WhenDisabled();
        Unsubscribe();
    }

    void Refresh()
    {
        UpdateSwitcher();
        foreach (var cell in Cells)
            cell.UpdateSwitcher();
    }

    void Resubscribe()
    {
        Unsubscribe();
        seasonPass.OnRewardsChanged += Refresh;
    }

    void Unsubscribe()
    {
        if (seasonPass != null)
            seasonPass.OnRewardsChanged -= Refresh;
    }

    void OnRewardClicked(PassReward reward)
    {
        // A hint may outlive the pass for which it was opened.
        if (seasonPass == null || PlayerPasses.Current.GetSeasonPass(passLevel.PassData) != seasonPass)
            return;
        if (reward.IsFree || seasonPass.IsPurchased)
        {
            GetReward(reward);
            return;
        }

        SoaringText.Show(needPurchaseTag.Localize(), MessageSeconds);
        if ((Type)purchaseWindow is not { } window)
            return;
        GUIManager.Instance.CloseAllWindows(true);
        GUIManager.Instance.GetWindow(window).Open();
    }

    void GetReward(PassReward reward)
    {
        if (!IsReached)
        {
            SoaringText.Show(needItemsTag.Localize(), MessageSeconds);
            return;
        }
        if (!seasonPass.TryGetReward(passLevel.Number, reward.IsFree))
            return;

        if (reward.Type == PassRewardType.Entity)
            ItemDropInterface.instance.Show(reward.EntityData);
        else
            DropAnimator.PlayParticleEffect(reward.Item.id, reward.Item.Count, (reward.IsFree ? freeReward : paidReward).SceneObject, displayType);
    }

    public class LevelMultiSwitcher : MultiSwitcher<LevelState>;

    public class LevelSwitcher : CustomizableSwitcher<LevelState, LevelMultiSwitcher>;
}
