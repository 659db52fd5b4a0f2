namespace Vantor.Game;

public class SpecialOfferOptions : LimitedOfferOptions
{
    [Stored, Description("the bundle that is sold")] BundleBySpendingTag mainBundle = new();
    [Stored, Description("the same goods at their full price")] string baseBundle = "";
    [Stored, Description("the first item is shown apart")] bool isFirstItemMain;
    [Stored, Description("in seconds")] int offerTime = 3600;
    [Stored, Description("after so many recorded purchases it starts no more; below 1 there is no limit")] int maxBuyCount = -1;

    public BundleBySpendingTag MainBundle => mainBundle;
    public string BaseBundle => baseBundle;
    public bool IsFirstItemMain => isFirstItemMain;
    public int OfferTime => offerTime;
    public int MaxBuyCount => maxBuyCount;
    public override Type OfferType => typeof(SpecialOffer);

    public override IEnumerable<string> Bundles => [.. Array.ConvertAll(mainBundle.Values, static value => value.Tag), .. baseBundle.Length > 0 ? [baseBundle] : (string[])[]];
}
