namespace Vantor.Game;

/// <summary>The window in which the player hands in what a site needs. Arrows lead to the other sites that can be worked on.</summary>
public class UIConstruction : EntityWindowBase, IViewModel, IPriceProvider
{
    public enum BuyButtonModes
    {
        Deposit = 0,
        BuyItems = 1,
        BuyCoins = 2,
    }

    public enum SwitchSitesModes
    {
        SwitchNotAllowed = 0,
        SwitchAllowed = 1,
    }

    const float MessageTime = 2.5f, RedrawDelay = 0.1f;

    [Stored] UIConstructionInfoPanel panel;

    [Stored, Description("the keys of the reasons for which it does not open; the first gets the level as {0}")]
    string lowPlayerLevelLocale, maxUpgradeLevelLocale, underConstructionLocale, additionalConditionLocale;

    [Stored, Description("a dot for each available site")]
    GUIList points;

    [Stored] string paymentTag = "construct";

    [Stored, Description("the payment tag begins with that of the entity's category")]
    bool classifyByType;

    [Stored, Sound, Description("played when the construction starts")]
    string completeSound = "";

    // The window itself is the key of its queued opening.
    readonly object redrawKey = new();
    IConstructionSite site;
    string entityPaymentTag;

    public event Action<IPriceProvider, IReadOnlyList<Item>> OnPriceUpdate;

    public BDItem GemPrice { get; } = new();

    /// <summary>The items of the price, each with the count that the player owns.</summary>
    public BDList<Item> ResourceItems { get; } = new();

    public BDEnum<BuyButtonModes> BuyButtonMode { get; } = new();
    public BDEnum<SwitchSitesModes> SwitchSitesMode { get; } = new();
    public BDAction SelectNextSite { get; } = new();
    public BDAction SelectPreviousSite { get; } = new();
    public BDAction Construct { get; } = new();
    public BDList<IConstructionSite> AvailableSites { get; } = new();

    /// <summary>Null while the window is closed, and from the start of the construction.</summary>
    public IConstructionSite Site => site;

    public int CurrentSiteID => AvailableSites.Value.IndexOf(site);

    protected override bool ClosesWithProfile => true;

    public override bool Open(EntityBase entity) => Open(entity.GetCustomComponent<CCConstructionSite>());

    public override bool Open(EntityBase entity, object data) => Open(entity);

    /// <param name="data">A site, or an entity that has one.</param>
    public override bool Open(object data)
    {
        if (data is EntityBase entity)
            return Open(entity);
        if (IsOpened || data is not IConstructionSite shown)
            return false;
        SetSite(shown);
        if (Open())
            return true;
        SetSite(null);
        return false;
    }

    public override void OnOpen()
    {
        base.OnOpen();
        PlayerItems.OnGlobalItemsUpdate += OnItemsUpdate;
        ChangeConstructionSite(site);
    }

    public override void OnClose()
    {
        Release();
        base.OnClose();
    }

    public void ChangeConstructionSite(IConstructionSite shown)
    {
        SetSite(shown);
        Init();
    }

    /// <summary>Offers the first missing material for a video. A single coin would be no reward.</summary>
    public void OnRewarded()
    {
        var lacking = site?.GetMissingItems().Find(static item => item.id != Item.CoinID && !PlayerItems.Current.CanRemoveItem(item));
        OnPriceUpdate?.Invoke(this, lacking is null ? null : [lacking]);
    }

    protected override bool TryOpen()
    {
        if (site == null)
            return false;
        var refusal = site.UnderConstruction ? underConstructionLocale
            : !site.AdditionalConditionsComplete ? additionalConditionLocale
            : Player.Current.level < site.NeededPlayerLevel ? lowPlayerLevelLocale
            : !site.CanBuildMore ? maxUpgradeLevelLocale : null;
        if (refusal != null)
            SoaringText.Show(Language.Get(refusal, site.NeededPlayerLevel.ToString()), MessageTime);
        return refusal == null;
    }

    protected override void WhenCreated()
    {
        base.WhenCreated();
        Construct.Value = DepositAll;
        SelectNextSite.Value = () => Step(1);
        SelectPreviousSite.Value = () => Step(-1);
    }

    protected override void WhenDestroyed()
    {
        Release();
        base.WhenDestroyed();
    }

    void Release()
    {
        PlayerItems.OnGlobalItemsUpdate -= OnItemsUpdate;
        Delay.CancelCallIn(redrawKey);
        SetSite(null);
    }

    void SetSite(IConstructionSite shown)
    {
        if (site != null)
            site.Process.OnConstructionStarted -= OnConstructionStarted;
        site = shown;
        if (site == null)
            return;
        site.Process.OnConstructionStarted += OnConstructionStarted;
        currentEntity = (site as CCConstructionSite)?.Owner;
        entityPaymentTag = currentEntity == null ? "" : currentEntity.EntityData.Settings.PaymentTag;
    }

    void Init()
    {
        if (site == null)
            return;
        // The cells read its mode.
        ShowBuyButton(site.GetMissingItems());
        ResourceItems.Replace(site.Price.ConvertAll(static entry => new Item(entry.id, PlayerItems.Current.ItemCount(entry.id))));
        if (panel == null)
            EngineLog.Error("Panel is null", this);
        else
            panel.Init(site);
        AvailableSites.Replace(ConstructionSites.GetSortedList());
        ShowPoints();
        OnRewarded();
    }

    void ShowBuyButton(List<Item> missing)
    {
        var shortfall = PlayerItems.Current.NotEnought(missing) ?? [];
        if (shortfall.Exists(static item => item.id == Item.CoinID))
        {
            BuyButtonMode.Value = BuyButtonModes.BuyCoins;
            return;
        }
        var gems = 0d;
        foreach (var item in shortfall)
            gems += item.id == Item.GemID ? item.Count : GamePricing.ItemPrice(item);
        GemPrice.Value = new Item(Item.GemID, gems);
        BuyButtonMode.Value = gems > 0 ? BuyButtonModes.BuyItems : BuyButtonModes.Deposit;
    }

    void ShowPoints()
    {
        if (points == null)
            return;
        var count = AvailableSites.Value.Count > 1 ? AvailableSites.Value.Count : 0;
        SwitchSitesMode.Value = count > 0 ? SwitchSitesModes.SwitchAllowed : SwitchSitesModes.SwitchNotAllowed;
        points.Clear(count, true);
        for (var i = 0; i < count; i++)
            points.GetItem<GUIModeItem>(i).SetDisplayMode(i == CurrentSiteID ? 1 : 0);
    }

    void Step(int direction)
    {
        var sites = AvailableSites.Value;
        if (site != null && sites.Count > 0)
            ChangeConstructionSite(sites[CurrentSiteID < 0 ? 0 : (CurrentSiteID + direction + sites.Count) % sites.Count]);
    }

    // What is missing is worked out at the press, because the window may be a moment behind.
    void DepositAll() =>
        site?.Process.TryDepositItems(site.GetMissingItems(), SceneObject, classifyByType ? $"{entityPaymentTag}_{paymentTag}" : paymentTag);

    void OnItemsUpdate(int id, double count, SceneObject source) => Delay.CallIn(Init, RedrawDelay, redrawKey);

    void OnConstructionStarted()
    {
        // The window hides the map until it closes, and then the player wants to see what was paid for.
        if (GameCamera.Instance != null)
            GameCamera.Instance.ShowWhole(site.ViewSceneObject, CoversMap.FindMargins(hasSign: true));
        // A site without a timer offers its next upgrade at once, and a second press must not pay for that.
        SetSite(null);
        Sound.Play(completeSound);
        UIUpgradeInterface.CancelReopening();
        Delay.Call(() =>
        {
            if (this != null && site == null)
                Close();
        });
    }
}
