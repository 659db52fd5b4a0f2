namespace Vantor.SDK;

/// <summary>Starts the ad mediation package behind <see cref="Services.Ads"/>.</summary>
public class MediationInit : AdNetwork<MediationVideosVantor, MediationInterstitialsVantor, MediationBanners>
{
    internal const string Provider = "Mediation";

    bool initiated;

    public override bool Initiated => initiated;

    /// <summary>The key is not needed: the package has its own settings.</summary>
    public override void Init(string key)
    {
        Services.Ads.Initialised += OnSdkInitialized;
        SetTracking();
        Services.Ads.Initialise();
    }

    /// <summary>Whether a load failed because the network had no advertisement to give.</summary>
    internal static bool IsNoFill(AdFailure failure) => failure.Code is 204 or -5603;

    /// <summary>Asks the package for an advertisement, unless the source has one, waits for one or has just asked.</summary>
    internal static void RequestLoad(AdBase source, AdFormat format, Func<string> unit, ref bool isLoading)
    {
        // A clock that was set back must not block loading until it has caught up.
        if (Clocks.time - source.lastRequest is 0 or 1 || source.IsLoading || source.IsReady)
            return;
        isLoading = true;
        source.lastRequest = Clocks.time;
        try
        {
            Services.Ads.Load(format, unit());
        }
        catch (Exception e)
        {
            isLoading = false;
            source.Log(e.Message);
        }
    }

    protected override void WhenDestroyed() => Services.Ads.Initialised -= OnSdkInitialized;

    void OnSdkInitialized()
    {
        initiated = true;
        OnInit.Execute();
    }
}
