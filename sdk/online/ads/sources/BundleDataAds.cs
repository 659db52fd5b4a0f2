/*
 * Holds one build's ad placements and keys; MediationBanners reads UseBanners from it before it
 * creates, loads, shows or hides, and takes missing settings as false.
 */
namespace Vantor.SDK;

/// <summary>The advertising settings of one build.</summary>
public class BundleDataAds : BundleData
{
    public List<AdPlacementData> VideoAdPlacements = [];
    public List<AdPlacementData> InterstitialAdPlacements = [];
    public List<AdPlacementData> BannerAdPlacements = [];
    [Description("the game's id at the ad network")] public string AdsAppID = "";
    [Description("the key of the mediation package")] public string MediationSdkKey = "";
    [Description("nothing else switches banners on")] public bool UseBanners;
}
