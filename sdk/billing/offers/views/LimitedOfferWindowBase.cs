/*
 * Follows the events of OfferManager to hold one offer that passes the filter. An activated offer
 * replaces the held one and asks for the window to open through the queue; a reactivated one is
 * taken over without that request. The window closes and lets its offer go when that offer is
 * deactivated or the manager is deinitialised.
 */
namespace Vantor.SDK;

/// <summary>The window of one kind of offer. It holds the offer that started last, and closes when that ends.</summary>
public abstract class LimitedOfferWindowBase<T1, T2>() : OfferWindow(playerMinLevel: 5) where T1 : class, ILimitedOffer where T2 : LimitedOfferView<T1>
{
    [Stored] T2 view;
    [Stored] LimitedOfferFilter filter = new(typeof(T1));

    protected T1 offer;

    public override void OnOpen()
    {
        base.OnOpen();
        view.Init(offer);
    }

    public override void OnClose() => view.Deinit();

    /// <summary>
    /// OnOpen passes the field to the view, whose Init reads the offer's Data, so the window must
    /// not open without one.
    /// </summary>
    protected override bool TryOpen() => offer != null;

    protected override void WhenCreated()
    {
        base.WhenCreated();
        // Takes an offer that was already running when the window was created, as its activation
        // event has passed.
        TryInit(filter.GetOffer<T1>());
        OfferManager.OnInitialized += OnManagerInitialized;
        OfferManager.OnDeinitialized += OnManagerDeinitialized;
        OfferManager.OnOfferActivated += OnOfferActivated;
        OfferManager.OnOfferReactivated += OnOfferReactivated;
        OfferManager.OnOfferDeactivated += OnOfferDeactivated;
    }

    protected override void WhenDestroyed()
    {
        base.WhenDestroyed();
        Deinit();
        OfferManager.OnInitialized -= OnManagerInitialized;
        OfferManager.OnDeinitialized -= OnManagerDeinitialized;
        OfferManager.OnOfferActivated -= OnOfferActivated;
        OfferManager.OnOfferReactivated -= OnOfferReactivated;
        OfferManager.OnOfferDeactivated -= OnOfferDeactivated;
    }

    protected virtual bool TryInit(ILimitedOffer started)
    {
        if (!filter.IsMatch<T1>(started))
            return false;
        // Must come before the assignment, because it sets the field to null; it also closes a
        // window that still shows the previous offer.
        Deinit();
        offer = (T1)started;
        if (IsOpened)
            view.Init(offer);
        return true;
    }

    protected virtual void Deinit()
    {
        if (offer != null && IsOpened)
            Close();
        offer = null;
    }

    protected virtual void OnManagerInitialized() { }

    protected virtual void OnManagerDeinitialized() => Deinit();

    protected virtual void OnOfferActivated(ILimitedOffer started)
    {
        if (TryInit(started))
            OpenInQueue();
    }

    protected virtual void OnOfferReactivated(ILimitedOffer restored) => TryInit(restored);

    protected virtual void OnOfferDeactivated(ILimitedOffer ended)
    {
        if (ended == offer)
            Deinit();
    }
}

public abstract class LimitedOfferWindowBase<T> : LimitedOfferWindowBase<T, LimitedOfferView<T>> where T : class, ILimitedOffer;
