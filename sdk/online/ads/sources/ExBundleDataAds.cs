namespace Vantor.SDK;

public static class ExBundleDataAds
{
    /// <summary>The build's advertising settings, or null.</summary>
    public static BundleDataAds Ads(this Bundle bundle) => bundle.GetData<BundleDataAds>();
}
