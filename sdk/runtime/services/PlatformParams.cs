namespace Vantor.SDK;

/// <summary>What the page that hosts a browser build tells the game at the start.</summary>
public sealed class PlatformParams
{
    public readonly PlatformType Platform;
    public readonly string BundleName = "", ADSCompanyId = "", InterstitialId = "", FullScreenId = "", SocialAppId = "", ViralFunctions = "";
    public readonly string Currency = "UNK";
    public readonly bool AllPrefsAreString;

    /// <summary>The names of the log sources to echo.</summary>
    public readonly string isDebug = "";

    public PlatformParams() { }

    public PlatformParams(string pParams)
    {
        if (WebListener.Parse(pParams) is not { } start)
        {
            EngineLog.Error("Error parsing json " + pParams);
            return;
        }
        Platform = CurrentBundle.GetPlatformByName(start.Get<string>("Platform"));
        BundleName = start.Get<string>("Bundle");
        isDebug = start.Get<string>("Debug");
        if (start["Ads"] is JsonObject ads)
        {
            ADSCompanyId = ads.Get<string>("CompanyId");
            InterstitialId = ads.Get<string>("InterstitialId");
            FullScreenId = ads.Get<string>("FullScreenId");
        }
        if (start["Social"] is JsonObject social)
        {
            SocialAppId = social.Get<string>("AppId");
            ViralFunctions = social.Get<string>("Functions");
        }
        if (start["IAP"] is JsonObject purchases)
            Currency = purchases.Get<string>("Currency");
        AllPrefsAreString = start["PlayerPrefs"] is JsonObject && start["AllPrefsAreString"] is "1";
    }

    public override string ToString() =>
        $"platform: {Platform}\r\nbundle: {BundleName}\r\nADSCompanyId: {ADSCompanyId}\r\nInterstitialId: {InterstitialId}\r\n"
        + $"FullScreenId: {FullScreenId}\r\nSocialAppId: {SocialAppId}\r\nAllPrefsAreString: {AllPrefsAreString}\r\nFunctions: {ViralFunctions}\r\n";
}
