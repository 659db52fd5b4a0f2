/*
 * Connects the casino, which owns prizes, price and the won prize, with the wheel that shows them.
 * A spin goes from DoRoll through StartRoll to the wheel's Run; the wheel's OnFinish leads to
 * StopRolling, which stores the prize in the casino. TakeReward pays it and has new prizes dealt,
 * and the casino's OnGenerateRewards brings them back to the wheel through RefreshPrizes. State is
 * computed from the casino's prize and isRoll, so CheckState has to follow a change of either for
 * the buttons to match.
 */
namespace Vantor.Game;

/// <summary>The window of the wheel: it takes the payment, runs the spin, and hands out the prize.</summary>
public class UIRoulette : WindowBase
{
    public enum RouletteState { Idle = 0, GetPrize = 1, Rolling = 2 }

    public enum ButtonState { Roll = 0, Watch = 1, Loading = 2 }

    /// <summary>Every prize is paid this many times.</summary>
    public const int Multiplier = 2;

    const float MessageSeconds = 2.5f;

    [Stored, Description("the wheel: a component that implements IBarbViewController")] SceneComponent barbViewController;
    [Stored, Description("spins, or closes the window when a prize is won")] Button rollButton;
    [Stored, Description("its modes are Roll, Watch and Loading")] ModeSwitcher rollButtonMode;
    [Stored, Description("the videos that were watched today")] Text videoCount;
    [Stored, MayBeLeftOut, Description("takes the prize")] Button rewardButton;
    [Stored, Description("optional: takes twice as much after a video")] UIVideoButton bonusButton;
    [Stored, Sound] string soundTakeReward = "";
    [Stored, Sound] string soundRollButton = "spin_button_tap";
    [Stored, MayBeLeftOut, Description("the prize under the pointer")] Image rewardIcon;
    [Stored, Description("optional: its amount")] Text rewardCount;
    [Stored, Description("{0} is that amount")] string pattern = "x{0}";
    [Stored, MayBeLeftOut, Description("say what the two buttons pay")] Text rewardOffer, bonusOffer;
    [Stored] ClickableItemPrefab priceItem;
    [Stored, Description("the message while the wheel is a ruin")] StringLocale repairErrorLocale = new();
    [Stored, Description("its modes are Idle, GetPrize and Rolling")] ModeSwitcher rouletteMode;
    [Stored, Description("without enough chips the price is shown in gems")] bool showCurrencyPriceOnNotEnoughtTokens;
    [Stored, Description("the player is asked before chips are bought")] bool showCurrencyBuyDialog = true;
    [Stored] bool takeRewardOnClose = true;

    EntityCasino _owner;
    /// <summary>
    /// True from the request for a spin until the wheel reports its end. Meanwhile further rolls
    /// are ignored and the window refuses to close.
    /// </summary>
    bool isRoll;

    /// <summary>A spin has started.</summary>
    public static event Action OnRoll;

    /// <summary>The window shows a won prize. It is raised again when the window opens on one.</summary>
    public static event Action<ICasinoReward> OnRolled;

    public static event Action<ICasinoReward> OnTakeReward;

    public EntityCasino Owner => _owner != null ? _owner : _owner = EntityCasino.First;
    public IBarbViewController BarbViewController => barbViewController as IBarbViewController;
    /// <summary>
    /// A won prize outranks isRoll, so a window that opens on an untaken prize offers it at once.
    /// </summary>
    public RouletteState State => Owner.CurrentReward != null ? RouletteState.GetPrize : isRoll ? RouletteState.Rolling : RouletteState.Idle;
    public Item Price => Owner.RollPrice;
    /// <summary>
    /// A price without item data means that a spin can be had only for a video.
    /// </summary>
    public bool UseOnlyAd => Price.Data == null;
    public string AdTag => Owner.AdTag;
    public string AdTagDB => Owner.AdTagDB;
    /// <summary>
    /// A video is offered only to a player who cannot pay with chips.
    /// </summary>
    public bool AdsEnabled => !Owner.CanPay && AdsVantor.RewardVideoReady(AdTag);

    public ButtonState ButtonMode
    {
        get => (ButtonState)rollButtonMode.Mode;
        set => rollButtonMode.Mode = (int)value;
    }

    int prizeCount => BarbViewController.GetPrizesCount();

    public override void OnOpen()
    {
        isRoll = false;
        // The prizes come first: this gives the wheel its casino, which SetPosition needs to mark
        // the won sector, and it clears the old mark, which would otherwise wipe out the new one.
        // The wheel's events are attached last, so setting up does not trigger them.
        RefreshPrizes();
        RefreshPrice();
        // A won prize goes back under the pointer; otherwise the wheel starts at a random sector.
        SetBarbSector(Owner.CurrentReward != null ? Owner.CurrentRewardIndex : Dice.Range(0, prizeCount));
        RefreshReward(Owner.CurrentReward ?? BarbViewController.GetReward());
        BarbViewController.OnStart += OnBarbRoll;
        BarbViewController.OnFinish += StopRolling;
        BarbViewController.OnChangeReward += RefreshReward;
    }

    public override void OnClose()
    {
        // Without a won prize this does nothing, because TakeReward returns false.
        if (takeRewardOnClose)
            TakeReward(1);
        BarbViewController.OnStart -= OnBarbRoll;
        BarbViewController.OnFinish -= StopRolling;
        BarbViewController.OnChangeReward -= RefreshReward;
    }

    public void SetBarbSector(int sector) => BarbViewController.SetPosition(sector);

    /// <summary>
    /// The first case that fits wins: a won prize closes the window, which also takes it if
    /// takeRewardOnClose is set; then come chips, a video, and a purchase of chips. If none fits,
    /// only the sound is played.
    /// </summary>
    public void DoRoll()
    {
        if (isRoll)
            return;
        Sound.Play(soundRollButton);
        if (State == RouletteState.GetPrize)
            Close();
        else if (Owner.CanPay)
            StartRoll();
        else if (AdsEnabled)
            AdsVantor.ShowRewardVideo(OnVideoEnded, AdTag);
        else if (Owner.CanRollByCurrency && !UseOnlyAd)
            BuyChips();
    }

    /// <summary>Spins without asking for chips or a video.</summary>
    public void DoFreeRoll()
    {
        if (isRoll)
            return;
        Sound.Play(soundRollButton);
        StartRoll();
    }

    public void StopRolling(ICasinoReward prize)
    {
        isRoll = false;
        if (prize is CasinoTaskReward goods && rewardCount != null)
            rewardCount.SceneObject.GetComponentForced<CounterTextAnimated>().Set(goods.Item.Count, goods.Item.Count * Multiplier, OnAmountDoubled);
        // The casino must have the prize before CheckState, which reads it through State to show
        // the offers.
        Owner.SetReward(prize);
        CheckState();
    }

    /// <summary>Pays the won prize <paramref name="kBonus"/> times <see cref="Multiplier"/>, and deals new prizes.</summary>
    public bool TakeReward(int kBonus)
    {
        // The prize is copied before the casino pays it, so that OnTakeReward can still pass it
        // on. A kBonus of 1 pays 2 times and a kBonus of 2 pays 4 times. Without a prize, or if
        // the casino refuses, nothing else happens and the result is false.
        if (Owner == null || Owner.CurrentReward?.Clone() is not ICasinoReward taken || !Owner.TakeReward(kBonus * Multiplier))
            return false;
        Sound.Play(soundTakeReward);
        OnTakeReward?.Invoke(taken);
        Owner.GenerateRewards(prizeCount);
        RefreshPrice();
        return true;
    }

    public void CheckState()
    {
        rouletteMode.Mode = (int)State;
        rollButton.SceneObject.SetActive(State != RouletteState.Rolling);
        if (State == RouletteState.GetPrize)
        {
            ShowOffer(rewardOffer, Multiplier);
            ShowOffer(bonusOffer, 2 * Multiplier);
            if (bonusButton != null)
                bonusButton.Init(() => TakeReward(2), AdTagDB);
            // This is raised at each check while a prize waits, so listeners must bear being
            // called more than once for the same prize.
            OnRolled?.Invoke(Owner.CurrentReward);
        }
        else if (AdsEnabled)
        {
            ButtonMode = ButtonState.Watch;
            var allowed = AdsVantor.GetPoolSize(AdTag);
            // With 5 videos allowed and 3 left, the label reads 2/5.
            videoCount.text = $"{allowed - AdsVantor.GetLeftCount(AdTag)}/{allowed}";
        }
        else
            ButtonMode = UseOnlyAd ? ButtonState.Loading : ButtonState.Roll;
    }

    public void RefreshPrizes()
    {
        // The casino then raises OnGenerateRewards, which leads here again.
        if (new List<ICasinoReward>(Owner.CurrentPrizes ?? []).Count != prizeCount)
        {
            Owner.GenerateRewards(prizeCount);
            return;
        }
        // The wheel needs the new prizes before GetReward can read the one under the pointer.
        BarbViewController.SetRewards(Owner.CurrentPrizes);
        RefreshReward(BarbViewController.GetReward());
        BarbViewController.UsePresetReward(Owner);
        CheckState();
    }

    /// <summary>
    /// Shows the amount for a bonus of 1, before Multiplier, so 5 reads x5 with the default
    /// pattern. Setting the colour again undoes the one from OnAmountDoubled.
    /// </summary>
    public void RefreshReward(ICasinoReward prize)
    {
        rewardIcon.Sprite = prize.GetIcon();
        if (rewardCount != null)
            (rewardCount.text, rewardCount.Color) = (string.Format(pattern, prize.GetText()), GUIItem.StandartColor);
    }

    public void RefreshPrice()
    {
        if (Owner == null || UseOnlyAd)
            return;
        var inventory = PlayerItems.Current;
        if (!Owner.CanPay && showCurrencyPriceOnNotEnoughtTokens)
        {
            // Only the missing chips are priced in gems, not the whole price.
            var gems = GamePricing.ItemPrice(new Item(Price.id, inventory.NotEnought(Price)));
            priceItem.Init(Item.Gem, ColorOf(inventory.CanRemoveItem(Item.GemID, gems)), $"{gems}");
            return;
        }
        // The chips of a spin are taken only with its prize, but the player sees them go at its start.
        var owned = inventory.ItemCount(Price.id);
        // With 5 chips and a price of 3, the player sees 5 while idle and 2 from the start of the
        // spin until the price is paid. Fractions are cut off and the result does not fall below
        // 0.
        var left = State == RouletteState.Idle || Owner.IsPricePaid ? owned : Math.Max(Math.Truncate(owned - Price.Count), 0);
        // The colour tells whether the chips left would pay for another spin.
        priceItem.Init(Price.Data, ColorOf(Price.Count <= left), Price.Count == 1 ? $"{left}" : $"{Price.Count}/{left}");
    }

    protected override bool TryOpen()
    {
        // Only a ruined wheel gets the message; without a casino the window stays shut silently.
        if (Owner != null && !Owner.IsRepaired)
            Messages.Show(repairErrorLocale.Text, MessageSeconds);
        return Owner != null && Owner.IsRepaired;
    }

    /// <summary>
    /// Closing detaches the handler of OnFinish, so the result of a running spin would be lost.
    /// </summary>
    protected override bool TryClose() => !isRoll;

    protected override void WhenCreated()
    {
        base.WhenCreated();
        rollButton.Clicks.Add(DoRoll);
        rewardButton.Clicks.Add(() => TakeReward(1));
        // These last until the window is destroyed, not just while it is enabled, so a level-up
        // also pays a waiting prize when the window is closed.
        Player.OnLevelUp += OnLevelUp;
        EntityCasino.OnGenerateRewards += OnGenerateRewards;
        EntityBase.OnEntityDestroy += OnEntityDestroyed;
    }

    protected override void WhenEnabled()
    {
        PlayerItems.OnGlobalItemsUpdate += OnItemsUpdate;
        AdsVantor.OnVideoReady += OfferVideo;
    }

    protected override void WhenDisabled()
    {
        PlayerItems.OnGlobalItemsUpdate -= OnItemsUpdate;
        AdsVantor.OnVideoReady -= OfferVideo;
    }

    protected override void WhenDestroyed()
    {
        Player.OnLevelUp -= OnLevelUp;
        EntityCasino.OnGenerateRewards -= OnGenerateRewards;
        EntityBase.OnEntityDestroy -= OnEntityDestroyed;
        base.WhenDestroyed();
    }

    static Color ColorOf(bool isEnough) => isEnough ? GUIItem.GoodColor : GUIItem.BadColor;

    void ShowOffer(Text label, int kBonus) => label.text = Language.Get("wheel_take", Owner.CurrentReward.GetText(kBonus));

    void StartRoll()
    {
        // Set at once rather than in OnBarbRoll, because Run is only handed to Delay.Call here.
        // Until it starts, a second click is already ignored, and CheckState hides the button.
        isRoll = true;
        Delay.Call(BarbViewController.Run);
        CheckState();
        RefreshPrice();
    }

    void BuyChips()
    {
        // It closes first, because a purchase without a question is accepted at once and opens it again.
        Close();
        // RollAgain is passed along as the callback that opens the window again and spins.
        Payment.PurchaseShortage(Price, RollAgain, null, SceneObject, showCurrencyBuyDialog, Owner.EntityData.Settings.PaymentTag);
    }

    void RollAgain()
    {
        // If the window cannot be opened, no spin starts, and what was bought or earned stays with
        // the player.
        if (IsOpened || Open())
            DoRoll();
    }

    void OnVideoEnded(bool isWatched)
    {
        if (Owner == null)
            return;
        // A skipped video closes the window. A watched one credits the price in chips and goes
        // through the normal roll, which then finds them; if the price has no item, the spin
        // starts directly.
        if (!isWatched)
        {
            Messages.Show("ads_skipped".Localize(), MessageSeconds);
            Close();
        }
        else if (!UseOnlyAd)
        {
            PlayerItems.Current.AddItem(Price, null, ProcessMethod.NoCheck, DisplayType.Hidden);
            RollAgain();
        }
        else if (IsOpened || Open())
            StartRoll();
    }

    void OnBarbRoll()
    {
        // Set before RefreshPrice, which shows the chips as gone only when State is no longer
        // Idle.
        isRoll = true;
        OnRoll?.Invoke();
        RefreshPrice();
    }

    void OnAmountDoubled(Text amount)
    {
        (amount.text, amount.Color) = ("x" + amount.text, GUIItem.GoodColor);
        // The amount and the icon pulse together; one that is missing or has no Animator is
        // skipped.
        foreach (var shown in (SceneComponent[])[amount, rewardIcon])
            if (shown != null && shown.SceneObject.Get<Animator>() is { } animator)
                animator.CrossFade("pulse", 0);
    }

    void OnItemsUpdate(int id, double count, SceneObject source)
    {
        // The item is not checked, because the price may be shown in chips or in gems.
        if (IsOpened)
            RefreshPrice();
    }

    /// <summary>The next video is loaded only a moment after the last one, which may have doubled a prize.</summary>
    void OfferVideo()
    {
        // With a won prize on show, a check would raise OnRolled again and set up the bonus button
        // anew.
        if (IsOpened && State == RouletteState.Idle)
            CheckState();
    }

    void OnGenerateRewards(EntityCasino casino)
    {
        // An inactive window needs no update, since OnOpen refreshes the prizes itself.
        if (casino == Owner && SceneObject.ActiveSelf)
            RefreshPrizes();
    }

    /// <summary>Prizes may depend on the level, so one that was won at the old level is paid now.</summary>
    void OnLevelUp(Player player)
    {
        // Pays through the casino directly, so this raises no OnTakeReward and asks for no new
        // prizes, unlike the window's own TakeReward.
        if (Owner != null && Owner.TakeReward(Multiplier) && IsOpened)
            CheckState();
    }

    /// <summary>The casino goes when another profile is loaded. Its prize is in the saved game and must not be paid here.</summary>
    void OnEntityDestroyed(EntityBase entity, bool isClearing)
    {
        // Compares with the field, because the Owner property may look up another casino.
        if (!IsOpened || !ReferenceEquals(entity, _owner))
            return;
        // The prize and isRoll are cleared before closing, so that TakeReward would find nothing
        // to pay.
        _owner.SetReward(null);
        isRoll = false;
        CloseNow();
    }
}
