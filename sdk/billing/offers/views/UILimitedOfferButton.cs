/*
 * Narrows the base button to the offers that its filter accepts, and shows the phase of the
 * countdown through stateSwitcher.
 */
namespace Vantor.SDK;

/// <summary>The button for offers of any kind.</summary>
public class UILimitedOfferButton : LimitedOfferButton<ILimitedOffer>
{
    public enum ButtonState { Default = 0, LastSeconds = 1 }

    [Stored] LimitedOfferFilter filter = new();
    [Stored, Description("has a mode for each ButtonState")] ModeSwitcher stateSwitcher;

    public ButtonState State
    {
        get;
        set
        {
            field = value;
            stateSwitcher.Show((int)value);
        }
    }

    protected override void WhenCreated()
    {
        // Must come before the base call, which may take an offer and start the timer. Its first
        // tick can already set LastSeconds, which Default would then overwrite.
        State = ButtonState.Default;
        base.WhenCreated();
    }

    protected override bool TryGetAndInit(Predicate<ILimitedOffer> predicate) => base.TryGetAndInit(filter.IsMatch);

    protected override bool TryInit(ILimitedOffer offer)
    {
        if (!filter.IsMatch(offer) || !base.TryInit(offer))
            return false;
        // An offer whose end has already passed is shown without a countdown.
        if (Clocks.time < offer.EndTime)
            StartTimer();
        return true;
    }

    protected override void OnTick(int timeLeft)
    {
        State = ButtonState.Default;
        base.OnTick(timeLeft);
    }

    protected override void OnLastSeconds(int timeLeft)
    {
        State = ButtonState.LastSeconds;
        base.OnLastSeconds(timeLeft);
    }
}
