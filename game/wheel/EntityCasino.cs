namespace Vantor.Game;

/// <summary>
/// The building with the wheel. It keeps the prizes on the sectors and the one that was won. The price of a spin is taken only with its
/// prize, so a spin that is interrupted costs nothing. For a prize that still waits after a load, it is taken at once, before the player can
/// spend it on something else, and the window opens with the prize.
/// </summary>
public class EntityCasino : EntityBase
{
    [Stored, Description("what a spin costs; without an item every spin takes a video")] Item price = new();
    [Stored, Description("missing chips may be bought for gems")] bool canRollByCurrency = true;
    [Stored, Description("the picture in the bubble that offers a spin for a video")] Sprite adsIcon;
    [Stored, Description("the ad tag of a spin")] string adTag = "casino";
    [Stored, Description("the ad tag of the video that doubles a prize")] string adTagDB = "casinoDB";
    [Stored] DisplayType rewardDisplayType = DisplayType.Popup;
    [Stored, Description("the sectors keep their prizes after a restart on the same day")] bool needSerializeRewards = true;

    public CasinoRewardGenerator casinoRewardGenerator;

    // The prize of the running spin. It is saved as a preset, so the first spin after a restart ends on it.
    ICasinoReward spinningReward;

    public static event Action<EntityCasino> OnGenerateRewards;

    /// <summary>Raised with the number of times that the prize was paid.</summary>
    public static event Action<EntityCasino, int> OnTakeReward;

    public static event Action<EntityCasino, ICasinoReward> OnSetReward;

    /// <summary>The player's first casino, or null.</summary>
    public static EntityCasino First => PlayerEntities.Current == null ? null : PlayerEntities.Current.GetEntity<EntityCasino>();

    /// <summary>One for each sector; null until they are generated.</summary>
    public IEnumerable<ICasinoReward> CurrentPrizes { get; private set; }

    /// <summary>The prize that is won and not taken yet, or null.</summary>
    public ICasinoReward CurrentReward { get; private set; }

    /// <summary>When it is set, the next spin ends on it.</summary>
    public ICasinoReward PresetReward { get; set; }

    /// <summary>Whether the price has already been taken for <see cref="CurrentReward"/>.</summary>
    public bool IsPricePaid { get; private set; }

    public int ChipId => price.id;
    public Sprite ChipIcon => price.Icon;
    public Item RollPrice => price;
    public bool CanRollByCurrency => canRollByCurrency;
    public Sprite AdsIcon => adsIcon;
    public string AdTag => adTag;
    public string AdTagDB => adTagDB;
    public DisplayType RewardDisplayType => rewardDisplayType;
    public bool IsPresetSet => PresetReward != null;
    public bool IsRepaired => !IsRuined;
    public bool CanPay => price.Data != null && PlayerItems.Current.CanRemoveItem(price);

    /// <summary>The sector of the won prize, or -1.</summary>
    public int CurrentRewardIndex => new List<ICasinoReward>(CurrentPrizes ?? []).IndexOf(CurrentReward);

    public void GenerateRewards(int count)
    {
        if (count == 0)
            return;
        CurrentPrizes = casinoRewardGenerator.GenerateRewards(count);
        OnGenerateRewards?.Invoke(this);
    }

    /// <summary>Chooses the prize of a spin. A preset serves once.</summary>
    public ICasinoReward DetermineReward()
    {
        spinningReward = PresetReward ?? casinoRewardGenerator.DetermineReward(CurrentPrizes);
        PresetReward = null;
        return spinningReward;
    }

    public void SetReward(ICasinoReward reward)
    {
        (CurrentReward, spinningReward, IsPricePaid) = (reward, null, false);
        OnSetReward?.Invoke(this, reward);
    }

    /// <summary>Pays the won prize <paramref name="kBonus"/> times and takes the price of its spin.</summary>
    public bool TakeReward(int kBonus)
    {
        if (CurrentReward is not { } reward)
            return false;
        // A prize of stars may bring a new level, whose handler would take the same prize again.
        CurrentReward = null;
        var isPaid = reward.TryCollect(ViewGameObject, rewardDisplayType, kBonus);
        CurrentReward = reward;
        if (!isPaid)
            return false;
        PayPrice();
        OnTakeReward?.Invoke(this, kBonus);
        (CurrentReward, IsPricePaid) = (null, false);
        return true;
    }

    public override void Start()
    {
        base.Start();
        if (CurrentReward == null || !Player.IsCurrent)
            return;
        PayPrice();
        Delay.CallInQueueLate(() =>
        {
            if (CurrentReward != null)
                WindowBase.Open<UIRoulette>();
        }, conditions: QueueConditionUndisturbed.AddTo(null));
    }

    public override JsonObject Serialize()
    {
        var data = base.Serialize();
        if (KeepsPrizes && CurrentPrizes != null)
            data["l"] = new JsonArray(new List<ICasinoReward>(CurrentPrizes).ConvertAll(prize => (object)casinoRewardGenerator.Serialize(prize)));
        if (CurrentReward != null)
            data["r"] = casinoRewardGenerator.Serialize(CurrentReward);
        if (IsPricePaid)
            data["pp"] = true;
        if ((PresetReward ?? spinningReward) is { } preset)
            data["pre"] = casinoRewardGenerator.Serialize(preset);
        return data;
    }

    public override void Deserialize(JsonObject _data)
    {
        base.Deserialize(_data);
        CurrentPrizes = KeepsPrizes && _data.Get<JsonArray>("l") is { } prizes ? casinoRewardGenerator.Deserialize(prizes) : null;
        (CurrentReward, PresetReward, spinningReward) = (ReadPrize(_data, "r"), ReadPrize(_data, "pre"), null);
        IsPricePaid = _data.Get("pp", false);
    }

    void PayPrice()
    {
        if (!IsPricePaid && CanPay)
            PlayerItems.Current.RemoveItem(price, ViewGameObject, DisplayType.Hidden);
        IsPricePaid = true;
    }

    bool KeepsPrizes => needSerializeRewards && !Player.IsDateChangedInScene;

    /// <summary>A loaded amount is a new object, so the equal one on a sector is used in its place.</summary>
    ICasinoReward ReadPrize(JsonObject data, string key)
    {
        var prize = data.Get<JsonObject>(key) is { } saved ? casinoRewardGenerator.Deserialize(saved) : null;
        foreach (var shown in CurrentPrizes ?? [])
            if (prize is CasinoTaskReward won && shown is CasinoTaskReward other && won.Item.IsIdentical(other.Item))
                return shown;
        return prize;
    }
}
