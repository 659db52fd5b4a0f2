namespace Vantor.SDK;

public static class ExBundleDataBilling
{
    public static BundleDataBilling Store(this Bundle bundle) => bundle.GetData<BundleDataBilling>();
}
