namespace Vantor.SDK;

/// <summary>
/// Shows an interstitial shortly after the player closes one of the tracked windows, as far as the rows INTER_TOTAL and INTER_TIMEOUT of
/// the ad table allow. It also shows one in place of a rewarded video that would pay less.
/// </summary>
public class InterstitialsVantor : SceneComponent
{
    public const string InterstitialEventTag = "interstitial";
    const int DefaultCooldown = 180, StepMilliseconds = 100;

    static InterstitialsVantor _instance;
    static bool _disabled;
    // The earliest clock second of the next interstitial; 0 until the first check arms it.
    static Moment _nextShow;
    static string _lastWindow = "";
    // Set while an interstitial stands in for a rewarded video.
    static Action<bool, string> _adReward;

    [Description("the window classes whose closing may be followed by an interstitial")]
    public List<TypeSerialized> trackedWindows = [];
    [Description("no interstitials are shown while the player has this effect")]
    public EffectData.Reference disableEffect;

    readonly List<InterstitialsWrapper> _interstitialSources = [];

    /// <summary>Raised with the watched flag, <see cref="InterstitialEventTag"/> and the network, except in place of a rewarded video.</summary>
    public static event Action<bool, string, string> OnInterShown;
    public static event Action<AdInfo> OnInterPaid;
    public static event Action OnInterReady;

    /// <summary>The player's switch, which is not saved. It also reads true without a hub, or while the disabling effect is active.</summary>
    public static bool Disabled
    {
        get => _instance == null || (EffectData)_instance.disableEffect is { IsActive: true } || _disabled;
        set => _disabled = value;
    }

    public static bool AdLoaded => BestWrapper() != null;

    /// <summary>Whether the ad table allows another interstitial today.</summary>
    public static bool HaveLimit => TotalTag is { Left: > 0 };

    static AdTag TotalTag => AdsVantor.GetTag("INTER_TOTAL");
    static int CoolDownTime => AdsVantor.GetTag("INTER_TIMEOUT") is { value: >= 1 } minutes ? minutes.value * 60 : DefaultCooldown;

    /// <summary>Whether an interstitial may be shown now. If not, the reason is logged.</summary>
    public static bool IsInterstitialAdReady()
    {
        var obstacle = FindObstacle();
        if (obstacle != null)
            Log(obstacle);
        return obstacle == null;
    }

    /// <summary>The price of the best ready interstitial, or -1.</summary>
    public static double MaxPrice() => BestWrapper() is var best && best != null ? best.price : -1;

    /// <summary>Shows an interstitial that uses none of its own views and reports only to the callback. Nothing happens when none is ready.</summary>
    public static void ShowAsRewarded(Action<bool, string> onShown, string adTag) => Show("", onShown, adTag);

    protected override void WhenCreated()
    {
        if (_instance != null)
            DestroyNow(this);
        else
            _instance = this;
    }

    protected override void WhenStarted()
    {
        if (trackedWindows.Count == 0)
            Log("No tracked windows were found!", LogLevel.Error);
        var settings = BundleManager.GetData<BundleDataAds>();
        if (settings == null || settings.InterstitialAdPlacements.Count == 0)
            return;
        foreach (var placement in settings.InterstitialAdPlacements)
        {
            var source = AdNetworkManager.AddSource<InterstitialsWrapper>(SceneObject, placement, network => network.InterstitialType, out var problem);
            if (source == null)
            {
                Log(problem, LogLevel.Error);
                continue;
            }
            _interstitialSources.Add(source);
            (source.Loaded, source.Shown, source.Paid) = (OnLoaded, OnShown, info => OnInterPaid.Execute(info));
            source.Init(placement);
        }
        GUIManager.OnWindowClosed += OnWindowClosed;
        Player.OnNewSession += OnNewSession;
        AdsVantor.OnVideoShown += OnVideoShown;
        // A source that asked for an interstitial before the table came was turned down.
        AdsVantor.OnInitialized += LoadAds;
        LoadAds();
    }

    protected override void WhenDestroyed()
    {
        GUIManager.OnWindowClosed -= OnWindowClosed;
        Player.OnNewSession -= OnNewSession;
        AdsVantor.OnVideoShown -= OnVideoShown;
        AdsVantor.OnInitialized -= LoadAds;
    }

    static string FindObstacle()
    {
        if (_instance == null)
            return "Ad not ready! Instance is null!";
        if (Player.Current == null)
            return "Ad not ready! Player not loaded";
        if (Player.Active != Player.Current)
            return "Ad not ready! Need return home first!";
        var minLevel = TotalTag?.minLevel ?? Player.Current.level + 1;
        if (Player.Current.level < minLevel)
            return $"Ad not ready! Need {minLevel} level!";
        if (!HaveLimit)
            return "Have no limits";
        if (Disabled)
            return "Ads are disabled for this user!";
        if (!AdLoaded)
            return "Ad isn't loaded.";
        if (_nextShow < 1)
            _nextShow = Clocks.time + CoolDownTime;
        return Clocks.time >= _nextShow ? null : $"Ad not ready! Timeout {_nextShow - Clocks.time}";
    }

    static InterstitialsWrapper BestWrapper()
    {
        if (_instance == null)
            return null;
        InterstitialsWrapper best = null;
        foreach (var source in _instance._interstitialSources)
            if (source != null && source.IsReady && (best == null || source.price > best.price))
                best = source;
        return best;
    }

    static async void ShowInterstitial(string window)
    {
        await ExTask.Wait(StepMilliseconds);
        if (_instance == null)
            Log("No fill");
        else if (!HaveLimit)
            Log("Limit reached");
        else
            Show(window, null, window);
    }

    static void Show(string window, Action<bool, string> reward, string placement)
    {
        // Without a source nothing is changed: the callback may belong to an interstitial that is on the screen.
        var best = BestWrapper();
        if (best == null)
            return;
        (_lastWindow, _adReward) = (window, reward);
        best.Show(placement);
    }

    static void PushBack() => _nextShow = Math.Max(_nextShow, Clocks.time + CoolDownTime);

    static void Log(string message, LogLevel level = LogLevel.Log) => GlobalLog.Send(message, LogSource.Ads, level);

    async void LoadAds()
    {
        if (_interstitialSources.Count == 0)
            return;
        await ExTask.Wait(StepMilliseconds);
        foreach (var source in _interstitialSources.FindAll(source => source != null && !source.IsReady && !source.IsLoading))
        {
            source.EnqueueLoad();
            await ExTask.Wait(StepMilliseconds);
        }
    }

    async void OnWindowClosed(WindowBase window)
    {
        var windowClass = window.GetType();
        if (!trackedWindows.Exists(tracked => tracked?.Type == windowClass))
            return;
        await ExTask.Wait(StepMilliseconds);
        if (IsInterstitialAdReady())
            ShowInterstitial(windowClass.Name);
    }

    void OnNewSession(Player player) => PushBack();

    void OnVideoShown(bool isWatched, string tag, string network)
    {
        if (isWatched)
            PushBack();
    }

    void OnLoaded(bool isReady, AdPlacementData placement)
    {
        if (isReady)
            OnInterReady.Execute();
        LoadAds();
    }

    void OnShown(bool isWatched, string network)
    {
        if (isWatched && _adReward == null)
        {
            _nextShow = Clocks.time + CoolDownTime;
            TotalTag?.DecLost();
        }
        Delay.Call(() =>
        {
            var reward = _adReward;
            (_lastWindow, _adReward) = ("", null);
            LoadAds();
            if (reward != null)
                reward(isWatched, network);
            else
                OnInterShown.Execute(isWatched, InterstitialEventTag, network);
        });
    }
}
