/*
 * Picks one running offer for a button and follows the static events of OfferManager to keep it
 * current. TryGetAndInit searches the running offers, TryInit takes one unless the held one ends
 * sooner, and Deinit lets it go and hides the button. The countdown begins when a subclass calls
 * StartTimer; each tick then goes to OnTick or OnLastSeconds, depending on the time left.
 */
namespace Vantor.SDK;

/// <summary>A button that shows the running offer of its kind that ends first, and hides itself while there is none.</summary>
public abstract class LimitedOfferButton<T> : SceneComponent where T : class, ILimitedOffer
{
    [Stored] Image icon;
    [Stored] Text title, timer;
    [Stored, Description("in the last so many seconds it shows whole minutes")] int lastSecondsLength = 600;
    [Stored, Description("emits each second before that")] Particles lastSecondsEffect;
    [Stored] int lastSecondsEmit = 3;
    [Stored, Description("takes the mode named like the offer, or mode 0")] ModeSwitcher offerSwitcher;

    protected T offer;

    /// <summary>
    /// The minute that OnLastSeconds wrote last; OnTick resets it, so that the next last phase
    /// writes its text again.
    /// </summary>
    int lastMinute = -1;

    protected override void WhenCreated()
    {
        if (!TryGetAndInit(null))
            SceneObject.SetActive(false);
        // These handlers stay while the object is inactive, so an offer that starts can show the
        // button again.
        OfferManager.OnDeinitialized += Deinit;
        OfferManager.OnOfferActivated += OnOfferActivated;
        OfferManager.OnOfferReactivated += OnOfferActivated;
        OfferManager.OnOfferDeactivated += OnOfferDeactivated;
    }

    protected override void WhenDestroyed()
    {
        offer = null;
        StopTimer();
        OfferManager.OnDeinitialized -= Deinit;
        OfferManager.OnOfferActivated -= OnOfferActivated;
        OfferManager.OnOfferReactivated -= OnOfferActivated;
        OfferManager.OnOfferDeactivated -= OnOfferDeactivated;
    }

    protected virtual bool TryGetAndInit(Predicate<T> predicate)
    {
        T first = null;
        foreach (var running in OfferManager.Instance == null ? [] : OfferManager.Instance.GetOffers(predicate))
            if (first == null || running.EndTime < first.EndTime)
                first = running;
        return TryInit(first);
    }

    protected virtual bool TryInit(T offer)
    {
        // A held offer gives way to one that ends at the same time or sooner: with an end of 100
        // held, 200 is refused, while 100 and 50 are taken.
        if (offer == null || (this.offer != null && this.offer.EndTime < offer.EndTime))
            return false;
        Deinit();
        this.offer = offer;
        offer.Data.Show(icon, title, offerSwitcher);
        SceneObject.SetActive(true);
        return true;
    }

    protected virtual void Deinit()
    {
        if (offer == null)
            return;
        StopTimer();
        SceneObject.SetActive(false);
        offer = null;
    }

    protected virtual int GetTime() => Clocks.SecondsTill(offer.EndTime);

    protected virtual void OnClockTick()
    {
        if (GetTime() is var timeLeft && timeLeft > lastSecondsLength)
            OnTick(timeLeft);
        else
            OnLastSeconds(timeLeft);
    }

    protected virtual void OnTick(int timeLeft)
    {
        if (timer == null)
            return;
        lastMinute = -1;
        if (lastSecondsEffect != null)
            lastSecondsEffect.Emit(lastSecondsEmit);
        timer.text = Language.SecToTime(timeLeft);
    }

    protected virtual void OnLastSeconds(int timeLeft)
    {
        // The text is written only when the minute changes: 125 and 121 seconds both give minute
        // 2, shown as 120 seconds.
        if (timer == null || timeLeft / 60 == lastMinute)
            return;
        lastMinute = timeLeft / 60;
        timer.text = Language.SecToTime(lastMinute * 60);
    }

    protected void StartTimer()
    {
        // Removing the handler first keeps a repeated start from subscribing twice. The direct
        // call below fills the text without waiting for a tick.
        StopTimer();
        Clocks.OnTick += OnClockTick;
        OnClockTick();
    }

    protected void StopTimer() => Clocks.OnTick -= OnClockTick;

    void OnOfferActivated(ILimitedOffer started) => TryInit(started as T);

    void OnOfferDeactivated(ILimitedOffer ended)
    {
        if (ended != offer)
            return;
        // The ended offer must be let go before the search, or TryInit would refuse a successor
        // that ends later.
        Deinit();
        TryGetAndInit(null);
    }
}
