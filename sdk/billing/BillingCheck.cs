namespace Vantor.SDK;

public class BillingCheck : ContentCheck
{
    /// <summary>Bundles of this category open something by being bought, such as the piggy bank, and need not hold anything.</summary>
    const string Keys = "keys";

    public override string Rule => "Every bundle grants something, and every offer sells bundles that exist.";

    public override void Run(ContentReport report)
    {
        foreach (var (path, asset) in report.Assets)
            if (asset is GoodsData { IsEmpty: true } goods && goods.Owner != null && goods.Category != Database.GetCategoryHash(Keys))
                report.Add(path, $"the bundle '{goods.GetID()}' grants nothing: give it a triggersList, or the category '{Keys}'");
            else if (asset is OfferData { Options: null } offer)
                report.Add(path, $"the offer '{offer.ObjectName}' needs options");
            else if (asset is OfferData sale)
                foreach (var bundle in sale.Options.Bundles)
                    if (GoodsDatabase.Get(bundle) == null)
                        report.Add(path, $"the offer '{sale.ObjectName}' sells '{bundle}', but there is no such bundle");
    }
}
