/*
 * Wraps the handlers of an adapter in a filter by ad format and adds them to the matching events
 * of Services.Ads. The adapter sets its handlers in the initialiser, then calls Subscribe once;
 * Unsubscribe later removes what was added.
 */
namespace Vantor.SDK;

/// <summary>Passes the mediation package's events of one format to the handlers of an adapter.</summary>
sealed class MediationEvents(AdFormat format)
{
    Action unsubscribe;

    public Action<AdReport> Loaded, Displayed, Clicked, RevenuePaid, Rewarded, Hidden;
    public Action<AdFailure> LoadFailed, DisplayFailed;

    public MediationEvents Subscribe()
    {
        var ads = Services.Ads;
        Listen(Loaded, handler => ads.Loaded += handler, handler => ads.Loaded -= handler);
        Listen(Displayed, handler => ads.Displayed += handler, handler => ads.Displayed -= handler);
        Listen(Clicked, handler => ads.Clicked += handler, handler => ads.Clicked -= handler);
        Listen(RevenuePaid, handler => ads.RevenuePaid += handler, handler => ads.RevenuePaid -= handler);
        Listen(Rewarded, handler => ads.Rewarded += handler, handler => ads.Rewarded -= handler);
        Listen(Hidden, handler => ads.Hidden += handler, handler => ads.Hidden -= handler);
        Listen(LoadFailed, handler => ads.LoadFailed += handler, handler => ads.LoadFailed -= handler);
        Listen(DisplayFailed, handler => ads.DisplayFailed += handler, handler => ads.DisplayFailed -= handler);
        return this;
    }

    public void Unsubscribe() => unsubscribe.Execute();

    void Listen<T>(Action<T> handler, Action<Action<T>> add, Action<Action<T>> remove) where T : IAdEvent
    {
        // A handler set after Subscribe is not heard, because null ones are passed over here.
        if (handler == null)
            return;
        Action<T> filtered = e =>
        {
            // A rewarded video's event stops here when the adapter asked for interstitials.
            if (e.Format == format)
                handler(e);
        };
        add(filtered);
        // Removal needs this very delegate; a new lambda with the same body would match nothing.
        unsubscribe += () => remove(filtered);
    }
}
