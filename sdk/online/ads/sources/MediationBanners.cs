/*
 * Creates, shows and hides one banner through Services.Ads under the unit data.placementID, so
 * Init must have run with its placement before Show or Hide. The package's load event is what
 * reports Shown to the hub, while Load only reports Loaded a second later. Resize tells the hub
 * the height after a show or hide. Creating, loading, showing and hiding do nothing while
 * useBanners is false.
 */
namespace Vantor.SDK;

/// <summary>The banner of the mediation package. It does nothing unless the build's settings switch banners on.</summary>
public class MediationBanners : BannersWrapper
{
    static readonly Vector2 phoneSize = new(320, 50), tabletSize = new(768, 90);

    MediationEvents events;

    public override string ProviderName => MediationInit.Provider;
    public override Type NetworkType => typeof(MediationInit);
    public override bool IsReady => Services.Ads.IsInitialised;

    static bool useBanners => BundleManager.GetData<BundleDataAds>() is var settings && settings != null && settings.UseBanners;

    public override void Init()
    {
        // A second Init must not leave the old handlers subscribed, or reports would arrive twice.
        events?.Unsubscribe();
        events = new MediationEvents(AdFormat.Banner)
        {
            Loaded = report => Shown.Execute(true, report.Network ?? "unknown"),
            RevenuePaid = OnRevenuePaid,
        }.Subscribe();
        if (useBanners)
            Services.Ads.CreateBanner(data.placementID, BannersVantor.BackgroundColor);
    }

    public override void Load(float _maxDelay)
    {
        // No request leaves here: the answer only says whether the package is initialised by then.
        if (useBanners)
            Delay.CallIn(() => Loaded.Execute(IsReady, data), 1f, this);
    }

    public override void Show()
    {
        if (!useBanners)
            return;
        Services.Ads.ShowBanner(data.placementID);
        Resize.Execute(Size().Y);
    }

    public override void Hide()
    {
        if (!useBanners)
            return;
        Services.Ads.HideBanner(data.placementID);
        Resize.Execute(0);
    }

    public override Vector2 Size() => Services.Ads.IsTablet ? tabletSize : phoneSize;

    protected override void WhenDestroyed()
    {
        events?.Unsubscribe();
        // Drops a load report that is still waiting.
        Delay.CancelCallIn(this);
    }

    void OnRevenuePaid(AdReport report)
    {
        Log(": revenue paid");
        Paid.Execute(AdInfo.Of(ProviderName, report, report.Revenue));
    }
}
