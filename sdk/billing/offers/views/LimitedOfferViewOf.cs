/*
 * Gives a view its typed offer, which Init stores and shows and Deinit clears.
 */
namespace Vantor.SDK;

public abstract class LimitedOfferView<T> : LimitedOfferView where T : class, ILimitedOffer
{
    [Stored] Image icon;
    [Stored] Text title;
    [Stored, Description("takes the mode named like the offer, or mode 0")] ModeSwitcher offerSwitcher;

    protected T offer;

    public override ILimitedOffer Offer => offer;

    public override void Init(ILimitedOffer offer)
    {
        // A view that still holds an offer is deinitialised first, so what a subclass sets up in
        // Init is undone before it is set up again.
        if (this.offer != null)
            Deinit();
        this.offer = (T)offer;
        offer.Data.Show(icon, title, offerSwitcher);
        base.Init(offer);
    }

    public override void Deinit()
    {
        offer = null;
        base.Deinit();
    }

    protected override void WhenDestroyed()
    {
        if (offer != null)
            Deinit();
        base.WhenDestroyed();
    }
}
