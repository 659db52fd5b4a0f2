namespace Vantor.SDK;

/// <summary>Starts an offer, if it can start.</summary>
public class TutorialActionActivateOffer : TutorialAction
{
    [Id(typeof(OfferDatabase))] public int offerId = -1;

    protected override void Begin()
    {
        OfferManager.Instance.ActivateOffer(OfferDatabase.Get(offerId), false);
        Complete();
    }
}
