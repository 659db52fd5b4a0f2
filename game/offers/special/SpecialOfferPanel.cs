namespace Vantor.Game;

/// <summary>Shows the running special offer in the bank.</summary>
public class SpecialOfferPanel : SceneComponent, IOffersPanel
{
    [Stored] LimitedOfferFilter filter = new(typeof(SpecialOffer));
    [Stored, Description("has an IOfferItem; hidden while no offer runs")] SceneObject offerObject;

    public void CreateOffers()
    {
        var offer = filter.GetOffer() as SpecialOffer;
        offerObject.SetActive(offer != null);
        if (offer != null)
            offerObject.Get<IOfferItem>().SetOfferInfo(offer.MainBundle, offer.BaseBundle);
    }

    public void CloseOffers() => offerObject.SetActive(false);

    // An offer ends both by a purchase and by its time, and must not be sold after either.
    protected override void WhenEnabled() => OfferManager.OnOfferDeactivated += OnOfferDeactivated;

    protected override void WhenDisabled() => OfferManager.OnOfferDeactivated -= OnOfferDeactivated;

    void OnOfferDeactivated(ILimitedOffer offer) => CreateOffers();
}
