namespace Vantor.SDK;

/// <summary>The store settings of one build.</summary>
public class BundleDataBilling : BundleData
{
    [Description("the game's id in the phone's store")] public string MarketKey = "";
    [Description("ends the shop tags of all bundles; left out, the build's name does")] public string CustomPaymentSuffix = "";
    [Description("the address of the game's page on the web; the game asks for a rating only when it is set")] public string StorePage = "";

    static BundleDataBilling current;

    public static BundleDataBilling Current => current != null ? current : current = BundleManager.GetData<BundleDataBilling>();

    /// <summary>The link to the game's page in the store of this platform.</summary>
    public static string StoreAppLink => HasStorePage ? WebPage : CurrentBundle.platform switch
    {
        PlatformType.AMAZON => "amzn://apps/android?p=" + CurrentBundle.identifier,
        PlatformType.BAZAAR => "bazaar://details?id=" + CurrentBundle.identifier,
        PlatformType.IOS => "itms-apps://store.example/app/id" + BundleManager.CurrentBundle.Store().MarketKey,
        _ => "market://details?id=" + CurrentBundle.identifier,
    };

    public static bool HasStorePage => !string.IsNullOrEmpty(WebPage);

    static string WebPage => NetworkConfig.OnStandInServer("rate") ?? (Current == null ? null : Current.StorePage);

    public string PaymentSuffix => string.IsNullOrWhiteSpace(CustomPaymentSuffix) ? Owner.BundleName : CustomPaymentSuffix;
}
