/*
 * Keeps a banner cycle going over the sources that are built from the ad placements. WhenStarted
 * registers the sources and starts loading; a load result, a loaded player or a level-up leads to
 * ShowBanner, which shows a ready source or queues itself until nextShow. When a source reports a
 * showing, OnSourceShown sets nextShow and schedules Hide, and Hide calls LoadAds, which closes
 * the circle. Sizes reported by the sources go out through the static events.
 */
namespace Vantor.SDK;

/// <summary>Shows a banner at the bottom of the screen for a while, hides it for a while, and so on.</summary>
public class BannersVantor : SceneComponent
{
    const float ReloadWaitSeconds = 45;

    static BannersVantor instance;
    // The earliest clock second of the next showing.
    static Moment nextShow;

    public int minLevel;
    [Description("switches banners off for players that no entry of filteredSettings matches")] public bool disabled;
    [Description("seconds that a banner stays")] public int showTime = 120;
    [Description("seconds between two banners")] public int cooldownTime = 10;
    public Color backgroundColor;
    [Description("exceptions for segments of players; the first that matches wins")] public List<FilteredAdSettings> filteredSettings = [];
    [Description("no banners are shown while the player has this effect")] public EffectData.Reference disableEffect;

    readonly List<BannersWrapper> bannerSources = [];
    readonly object hideKey = new();
    Coroutine waitAndLoad;

    /// <summary>Raised with the banner's height.</summary>
    public static event Action<float> OnShown;
    /// <summary>
    /// Raised when a source reports a height of zero or less.
    /// </summary>
    public static event Action OnHidden;
    public static event Action onReady;

    public static Color BackgroundColor => instance == null ? default : instance.backgroundColor;

    /// <summary>
    /// An active effect wins over everything. Otherwise the first matching entry decides, even
    /// against the general switch: with disabled true and a matching entry that holds false,
    /// banners stay on.
    /// </summary>
    public bool Disabled =>
        (EffectData)disableEffect is { IsActive: true } || (filteredSettings.Find(settings => settings.IsApplicable)?.disabled ?? disabled);

    protected override void WhenCreated()
    {
        if (instance != null)
            DestroyNow(this);
        else
            instance = this;
    }

    protected override void WhenStarted()
    {
        var settings = BundleManager.GetData<BundleDataAds>();
        if (settings == null || settings.BannerAdPlacements.Count == 0)
            return;
        foreach (var placement in settings.BannerAdPlacements)
        {
            var source = AdNetworkManager.AddSource<BannersWrapper>(SceneObject, placement, network => network.BannerType, out _);
            if (source == null)
                continue;
            // The source is listed and has its callbacks before Init, so that a result reported
            // during Init already finds both.
            bannerSources.Add(source);
            (source.Loaded, source.Shown, source.Resize) = (OnSourceLoaded, OnSourceShown, OnResize);
            source.Init(placement);
        }
        LoadAds();
        Player.OnAfterLoaded += OnAfterLoaded;
        Player.OnLevelUp += OnLevelUp;
    }

    protected override void WhenDestroyed()
    {
        Player.OnAfterLoaded -= OnAfterLoaded;
        Player.OnLevelUp -= OnLevelUp;
        Delay.RemoveQueue(this);
        // The cancelled call can no longer hide the banner, so it is done here.
        if (Delay.CancelCallIn(hideKey))
            bannerSources.ForEach(source => source.Hide());
    }

    void OnAfterLoaded(Player player, bool isFirst) => ShowBanner();

    void OnLevelUp(Player player) => ShowBanner();

    void LoadAds()
    {
        if (bannerSources.Count == 0 || Disabled)
            return;
        // Sources still loading count as missing but not as idle. Idle ones are queued at once; if
        // all the missing ones are loading, a single delayed check is started instead.
        var missing = bannerSources.FindAll(source => !source.IsReady);
        var idle = missing.FindAll(source => !source.IsLoading);
        if (missing.Count == 0)
            ShowBanner();
        else if (idle.Count > 0)
            idle.ForEach(source => source.EnqueueLoad());
        else
            waitAndLoad ??= StartCoroutine(WaitAndLoad());
    }

    IEnumerator WaitAndLoad()
    {
        yield return Yield.Seconds(ReloadWaitSeconds);
        // Cleared before LoadAds, which could not start another wait while the field is set.
        waitAndLoad = null;
        LoadAds();
    }

    void ShowBanner()
    {
        if (Disabled || Player.Current == null || Player.Current.level < minLevel)
            return;
        if (Clocks.time < nextShow)
        {
            // ShowBanner runs again from the top at that time, so the switch, the level and the
            // sources are checked afresh.
            Delay.CallInQueueLate(ShowBanner, this, nextShow, []);
            return;
        }
        // The first ready source in placement order is taken; price plays no part.
        var ready = bannerSources.Find(source => source.IsReady);
        if (ready != null)
            ready.Show();
    }

    void Hide()
    {
        if (this == null)
            return;
        bannerSources.ForEach(source => source.Hide());
        LoadAds();
    }

    void OnSourceLoaded(bool isReady, AdPlacementData placement)
    {
        if (isReady)
            onReady.Execute();
        LoadAds();
        // LoadAds shows a banner only when no source is missing, whereas one ready source is
        // enough here.
        ShowBanner();
    }

    void OnSourceShown(bool isShown, string network)
    {
        // With the default 120 and 10, a banner shown at second 1000 is hidden at 1120, and the
        // next may come from 1130.
        nextShow = Clocks.time + showTime + cooldownTime;
        Delay.CallIn(Hide, showTime, hideKey);
    }

    static void OnResize(float height)
    {
        if (height > 0)
            Delay.Call(() => OnShown.Execute(height));
        else
            OnHidden.Execute();
    }

    /// <summary>Switches banners on or off for players who match both masks.</summary>
    public class FilteredAdSettings
    {
        [Description("the kinds of spenders to whom it applies")] public PlayerValue.SpendingType spendingMask;
        [Description("the kinds of staying players to whom it applies")] public PlayerValue.StayingType stayingMask;
        public bool disabled;

        /// <summary>
        /// Each mask must share a bit with the player's value: mask 6 matches 2 or 4 but not 1, and
        /// mask 0 matches nobody.
        /// </summary>
        public bool IsApplicable =>
            PlayerValue.Current != null && (stayingMask & PlayerValue.Current.Staying) != 0 && (spendingMask & PlayerValue.Current.Spending) != 0;
    }
}
