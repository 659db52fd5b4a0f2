/*
 * Hands the entry to OfferManager and completes at once, whether or not an offer was running.
 */
namespace Vantor.SDK;

/// <summary>Ends an offer, if it runs.</summary>
public class TutorialActionDeactivateOffer : TutorialAction
{
    [Id(typeof(OfferDatabase))] public int offerId = -1;

    protected override void Begin()
    {
        OfferManager.Instance.DeactivateOffer(OfferDatabase.Get(offerId));
        Complete();
    }
}
