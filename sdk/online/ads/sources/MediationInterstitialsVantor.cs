/*
 * Keeps one interstitial loaded and reports its load, show and revenue to the hub. Init subscribes
 * to the package's events and joins AdLoadingQueue, which later calls Load. A loaded advertisement
 * is reported through Loaded; a failed load, a close and a failed display lead through LoadNext to
 * another request. The handlers must reset isAdLoading, lastRequest and placementID on the way,
 * since MediationInit.RequestLoad refuses a source that is loading, ready or has just asked.
 */
namespace Vantor.SDK;

/// <summary>The interstitials of the mediation package. None is loaded unless the row INTER_TOTAL has views left.</summary>
public class MediationInterstitialsVantor : InterstitialsWrapper
{
    const string UnknownNetwork = "Unknown";

    MediationEvents events;
    string network = UnknownNetwork, placementID;
    bool isAdLoading;

    public static bool CanOperate => InterstitialsVantor.HaveLimit;

    public override string ProviderName => MediationInit.Provider;
    public override Type NetworkType => typeof(MediationInit);
    /// <summary>
    /// Counts as loading without data, so that RequestLoad turns the source away.
    /// </summary>
    public override bool IsLoading => data == null || isAdLoading;
    /// <summary>
    /// Reads the field, not PlacementID, so that a mere question does not choose a unit.
    /// </summary>
    public override bool IsReady => data != null && !string.IsNullOrWhiteSpace(placementID) && Services.Ads.IsReady(AdFormat.Interstitial, placementID);

    public string PlacementID => string.IsNullOrWhiteSpace(placementID) ? placementID = data.placementID : placementID;

    public override void Init()
    {
        Unsubscribe();
        events = new MediationEvents(AdFormat.Interstitial)
        {
            Loaded = OnLoaded,
            LoadFailed = OnLoadFailed,
            DisplayFailed = OnDisplayFailed,
            Hidden = OnHiddenEvent,
            RevenuePaid = OnRevenuePaid,
        }.Subscribe();
        Player.OnLevelUp += OnLevelUp;
        EnqueueLoad();
    }

    public override void Load(float _maxDelay)
    {
        if (events != null && CanOperate)
            MediationInit.RequestLoad(this, AdFormat.Interstitial, () => PlacementID, ref isAdLoading);
    }

    public override void Show()
    {
        if (!IsReady)
        {
            Log("ADS Place not ready");
            Shown.Execute(false, UnknownNetwork);
            return;
        }
        Log("Show ads");
        Services.Ads.Show(AdFormat.Interstitial, placementID, placement);
    }

    protected override void WhenDestroyed() => Unsubscribe();

    void Unsubscribe()
    {
        events?.Unsubscribe();
        Player.OnLevelUp -= OnLevelUp;
    }

    /// <summary>
    /// A Load refused by CanOperate schedules no retry, so a new level asks again.
    /// </summary>
    void OnLevelUp(Player player) => EnqueueLoad();

    void OnLoaded(AdReport report)
    {
        isAdLoading = false;
        (network, price) = (report.Network ?? UnknownNetwork, report.Revenue);
        Loaded.Execute(IsReady, data);
        Log("Interstitial Loaded");
    }

    void OnLoadFailed(AdFailure failure)
    {
        // Left true, this flag would make RequestLoad refuse the retry.
        isAdLoading = false;
        Log("Interstitial failed to load. " + failure.Unit);
        Delay.Call(() =>
        {
            if (MediationInit.IsNoFill(failure))
            {
                placementID = null;
                AdsVantor.SwitchToNextUnit();
            }
            LoadNext(5);
        });
    }

    void OnDisplayFailed(AdFailure failure)
    {
        Log("Interstitial failed to display. " + failure.Unit);
        EndShow(isWatched: false, reloadSeconds: 5);
    }

    void OnHiddenEvent(AdReport report)
    {
        Log("Interstitial closed");
        network = report.Network ?? network;
        EndShow(isWatched: true, reloadSeconds: 1);
    }

    void OnRevenuePaid(AdReport report)
    {
        Log("revenue paid");
        // A negative revenue is reported as 0.
        Paid.Execute(AdInfo.Of(ProviderName, report, Math.Max(report.Revenue, 0)));
    }

    void EndShow(bool isWatched, float reloadSeconds)
    {
        price = -1;
        Delay.Call(() =>
        {
            // With no unit, IsReady is false by the time the hub hears of the end, and the reload
            // is scheduled before the hub's handlers run.
            placementID = null;
            LoadNext(reloadSeconds);
            Shown.Execute(isWatched, network);
        });
    }

    void LoadNext(float seconds)
    {
        // After a request at second 100, one at 101 would be refused, as the difference is 1; with
        // 0 stored the difference is 101 and it passes.
        lastRequest = 0;
        Delay.CallIn(EnqueueLoad, seconds);
    }
}
