/*
 * Holds the designers' chains and the running time of a queue offer, and names QueueOffer as the
 * class that runs them.
 */
namespace Vantor.Game;

public class QueueOfferOptions : LimitedOfferOptions
{
    [Stored, Description("the chains; the last that suits the player is taken, or else the first")] List<QueueOfferGroup> groups = [];
    [Stored, Description("in seconds")] int offerTime = 3600;

    public List<QueueOfferGroup> Groups => groups;
    public int OfferTime => offerTime;
    public override Type OfferType => typeof(QueueOffer);

    /// <summary>
    /// Lists the bundles of Money links from all chains, whichever suits the player. A bundle used
    /// twice appears twice.
    /// </summary>
    public override IEnumerable<string> Bundles
    {
        get
        {
            foreach (var group in groups)
                foreach (var link in group.Elements.FindAll(static link => link.PurchaseType == PurchaseType.Money))
                    yield return link.BundleName;
        }
    }
}
