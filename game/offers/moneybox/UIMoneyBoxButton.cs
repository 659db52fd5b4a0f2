/*
 * Mirrors a MoneyBox on a button of the main interface. TryInit subscribes to the four events of
 * the offer, and each handler plays its effect, sets State and fires an animator trigger. The
 * timer of the base class is started here only for a full box, either at once in TryInit or later
 * in OnFilled, and its ticks then drive State.
 */
namespace Vantor.Game;

/// <summary>The money box in the main interface. Coins fly into it, and its rewards fly out.</summary>
public class UIMoneyBoxButton : LimitedOfferButton<MoneyBox>
{
    /// <summary>
    /// Cast to the mode numbers of stateSwitcher, so both must change together.
    /// </summary>
    public enum ButtonState : byte { Default = 0, Filled = 1, LastSeconds = 2 }

    [Stored, MayBeLeftOut] UIValueSlider slider;
    [Stored, Description("one item flies in, whatever the amount")] bool refillSingleItem;
    [Stored, Description("how items that go into the box are shown")] DisplayType refillType;
    [Stored, Description("how the withdrawn currency is shown")] DisplayType withdrawnType;
    [Stored, Description("how the rewards are shown")] DisplayType rewardedType;
    [Stored, MayBeLeftOut] Animator animator;
    [Stored] string refillTrigger = "Refill", filledTrigger = "Filled", rewardedTrigger = "Rewarded", withdrawnTrigger = "Withdrawn";
    [Stored, Sound] string refillSound = "";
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

    /// <summary>
    /// Unsubscribes here as well as in Deinit, so that the offer does not go on calling a destroyed
    /// button. Doing it twice is harmless.
    /// </summary>
    protected override void WhenDestroyed()
    {
        Unsubscribe();
        base.WhenDestroyed();
    }

    protected override bool TryInit(MoneyBox offer)
    {
        if (!base.TryInit(offer))
            return false;
        offer.OnRefill += OnRefill;
        offer.OnFilled += OnFilled;
        offer.OnRewarded += OnRewarded;
        offer.OnWithdrawn += OnWithdrawn;
        State = ButtonState.Default;
        // A box can already be full when the button appears, and OnFilled may not come again, so
        // the countdown starts here.
        if (offer.IsFilled)
            StartTimer();
        UpdateSlider();
        return true;
    }

    protected override void Deinit()
    {
        Unsubscribe();
        base.Deinit();
    }

    /// <summary>
    /// Only a full box has a running timer here, so a tick means Filled. This also brings the state
    /// back after a handler has set Default.
    /// </summary>
    protected override void OnTick(int timeLeft)
    {
        State = ButtonState.Filled;
        base.OnTick(timeLeft);
    }

    protected override void OnLastSeconds(int timeLeft)
    {
        State = ButtonState.LastSeconds;
        base.OnLastSeconds(timeLeft);
    }

    void Unsubscribe()
    {
        if (offer == null)
            return;
        offer.OnRefill -= OnRefill;
        offer.OnFilled -= OnFilled;
        offer.OnRewarded -= OnRewarded;
        offer.OnWithdrawn -= OnWithdrawn;
    }

    /// <summary>
    /// Passes false for instant, so the slider moves to the new count instead of jumping.
    /// </summary>
    void UpdateSlider()
    {
        slider.Set(offer.CurrentCount, offer.MaxCount, false);
    }

    void OnRefill(double amount)
    {
        // For a refill of 250, one item flies in with refillSingleItem, and otherwise the effect
        // gets the full 250.
        DropAnimator.PlayParticleEffect(offer.ItemId, refillSingleItem ? 1 : amount, null, Transform, refillType, false);
        Sound.Play(refillSound);
        UpdateSlider();
        Play(ButtonState.Default, refillTrigger);
    }

    void OnFilled()
    {
        UpdateSlider();
        Play(ButtonState.Filled, filledTrigger);
        StartTimer();
    }

    void OnRewarded(List<Item> items)
    {
        items.ForEach(item => DropAnimator.PlayParticleEffect(item.id, item.Count, SceneObject, rewardedType));
        Play(ButtonState.Default, rewardedTrigger);
    }

    /// <summary>The amount is already flying out as a reward, so only the box moves.</summary>
    void OnWithdrawn(double amount)
    {
        // The currency gets an effect of its own only if its display type differs from that of the
        // rewards. With equal types just the slider and the animation respond.
        if (withdrawnType != rewardedType)
            DropAnimator.PlayParticleEffect(offer.ItemId, amount, SceneObject, withdrawnType);
        UpdateSlider();
        Play(ButtonState.Default, withdrawnTrigger);
    }

    void Play(ButtonState state, string trigger)
    {
        State = state;
        animator.SetTrigger(trigger);
    }
}
