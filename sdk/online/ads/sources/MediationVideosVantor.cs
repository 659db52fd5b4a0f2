/*
 * Keeps one rewarded video loaded and tells the hub whether it was watched to the reward. Init
 * subscribes and queues the first load; Load hands over to MediationInit.RequestLoad, and the
 * package answers through OnLoaded or OnLoadFailed. Show clears fullWatch, OnRewarded sets it, and
 * OnHidden turns it into the watched flag of Shown. A new load is queued 1 second after a close
 * and 5 seconds after a failure.
 */
namespace Vantor.SDK;

/// <summary>The rewarded videos of the mediation package. None is loaded unless the row REWARD_TOTAL has views left.</summary>
public class MediationVideosVantor : VideoAdsWrapper
{
    /// <summary>Networks whose reward does not count when it arrives after the video was closed.</summary>
    public static List<string> StrictNetworks { get; } = ["strict network"];

    MediationEvents events;
    string _placementID, lastNetwork = "";
    bool fullWatch, _isAdLoading;

    /// <summary>
    /// A missing row counts as no views left.
    /// </summary>
    public static bool CanOperate => AdsVantor.GetTag("REWARD_TOTAL") is { Left: > 0 };

    public override string ProviderName => MediationInit.Provider;
    public override Type NetworkType => typeof(MediationInit);
    public override bool IsLoading => data == null || _isAdLoading;
    /// <summary>
    /// The backing field is tested because the property would choose a unit on a mere question;
    /// LoadNext sets it to null, so the source is not ready until a unit is chosen again.
    /// </summary>
    public override bool IsReady => data != null && !string.IsNullOrWhiteSpace(_placementID) && Services.Ads.IsReady(AdFormat.Rewarded, _placementID);

    /// <summary>The ad unit in use. It is chosen anew after each show.</summary>
    public string placementID
    {
        get
        {
            // A blank answer from GetMyPlacement falls back to data.placementID, and the choice
            // holds until a show or a no-fill failure sets the field to null.
            if (string.IsNullOrWhiteSpace(_placementID))
                _placementID = AdsVantor.GetMyPlacement(true) is { } unit && !string.IsNullOrWhiteSpace(unit) ? unit : data.placementID;
            return _placementID;
        }
    }

    public override bool SelfTest()
    {
        if (!string.IsNullOrEmpty(data?.companyID))
        {
            Log("is ok v." + Services.Ads.Version);
            return true;
        }
        EngineLog.Error((data == null ? "empty data in " : "empty companyID in ") + ProviderName);
        return false;
    }

    public override void Init()
    {
        Unsubscribe();
        events = new MediationEvents(AdFormat.Rewarded)
        {
            Loaded = OnLoaded,
            LoadFailed = OnLoadFailed,
            Displayed = _ => Log("RewardBasedVideo opened"),
            Clicked = report => Log("RewardBasedVideo ad click " + report.Placement),
            RevenuePaid = OnRevenuePaid,
            Rewarded = OnRewarded,
            Hidden = OnHidden,
            DisplayFailed = OnDisplayFailed,
        }.Subscribe();
        Player.OnLevelUp += OnLevelUp;
        EnqueueLoad();
    }

    public override void Load(float _maxDelay)
    {
        // The package's answer would be lost before Init has subscribed to it.
        if (events != null && CanOperate)
            MediationInit.RequestLoad(this, AdFormat.Rewarded, () => placementID, ref _isAdLoading);
    }

    public override void Show()
    {
        if (!IsReady)
        {
            Log("ADS Place not ready");
            Shown.Execute(false, "unknown");
            return;
        }
        Log("Show ads " + _placementID);
        // A reward left over from the video before would make this one count as watched.
        fullWatch = false;
        Services.Ads.Show(AdFormat.Rewarded, _placementID, placement);
    }

    protected override void WhenDestroyed() => Unsubscribe();

    void Unsubscribe()
    {
        events?.Unsubscribe();
        // Player.OnLevelUp is static, so it would go on calling a destroyed adapter.
        Player.OnLevelUp -= OnLevelUp;
    }

    void OnLevelUp(Player player) => Load(15);

    void OnLoaded(AdReport report)
    {
        _isAdLoading = false;
        (lastNetwork, price) = (report.Network, report.Revenue);
        Loaded.Execute(IsReady, data);
        Log("RewardBasedVideo Loaded");
    }

    void OnLoadFailed(AdFailure failure)
    {
        _isAdLoading = false;
        Log("RewardBasedVideo failed to load. " + failure.Text);
        // Only a network with nothing to give makes the unit change; after another error the same
        // unit is tried again.
        if (MediationInit.IsNoFill(failure))
            Delay.Call(() =>
            {
                _placementID = null;
                AdsVantor.SwitchToNextUnit();
            });
        lastRequest = 0;
        Delay.CallIn(EnqueueLoad, 5f);
    }

    void OnRewarded(AdReport report)
    {
        Log("RewardBasedVideo impression " + report.Placement);
        fullWatch = true;
    }

    void OnHidden(AdReport report)
    {
        Log("RewardBasedVideo closed " + report.Placement);
        // Some networks report the reward just after the close, so the flag is read in the next frame.
        var isRefused = !fullWatch && StrictNetworks.Contains(lastNetwork);
        // With a strict network, a reward after the close sets fullWatch, but isRefused is already
        // true, so false is reported; with another network the same order gives true. A reward
        // before the close counts with both.
        Delay.Call(() => Shown.Execute(fullWatch && !isRefused, lastNetwork));
        // This reset leaves lastNetwork alone, so the waiting report still names the network of
        // the closed video.
        LoadNext(1);
    }

    void OnDisplayFailed(AdFailure failure)
    {
        Log("RewardBasedVideo failed to open. " + failure.Text);
        Delay.Call(() => Shown.Execute(false, lastNetwork));
        LoadNext(5);
    }

    void OnRevenuePaid(AdReport report)
    {
        Log("RewardBasedVideo ad made some money " + report.Placement);
        // A revenue of -1 is reported as 0.
        Paid.Execute(AdInfo.Of(ProviderName, report, Math.Max(report.Revenue, 0)));
    }

    void LoadNext(float seconds)
    {
        (lastRequest, price, _placementID) = (0, -1, null);
        Delay.CallIn(EnqueueLoad, seconds);
    }
}
