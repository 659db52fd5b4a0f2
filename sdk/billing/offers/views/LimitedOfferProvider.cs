/*
 * Rebuilds its list whenever an offer starts or ends and whenever the component is enabled:
 * Refresh clears the views, asks OfferManager for an offer and initialises the view made for it.
 * Without a manager, or when no rule accepts the offer, the list stays empty.
 */
namespace Vantor.SDK;

/// <summary>Keeps the first running offer in a list of views.</summary>
public class LimitedOfferProvider : SceneComponent
{
    [Stored] LimitedOfferList viewList;

    public void Refresh()
    {
        viewList.Clear();
        if (OfferManager.Instance != null && OfferManager.Instance.GetOffer<ILimitedOffer>() is { } offer && viewList.Create(offer, -1) is var view && view != null)
            view.Init(offer);
    }

    protected override void WhenCreated()
    {
        OfferManager.OnOfferActivated += OnOffersChanged;
        OfferManager.OnOfferDeactivated += OnOffersChanged;
    }

    protected override void WhenEnabled() => Refresh();

    protected override void WhenDestroyed()
    {
        OfferManager.OnOfferActivated -= OnOffersChanged;
        OfferManager.OnOfferDeactivated -= OnOffersChanged;
    }

    void OnOffersChanged(ILimitedOffer offer) => Refresh();
}
