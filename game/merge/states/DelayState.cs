namespace Vantor.Game;

/// <summary>The piece rests, and then enters its next state.</summary>
public class DelayState : AbstractDelayState<DelayState>
{
    const string DefaultPaymentTag = "merge_speedup_toolbox_regeneration";

    [Stored] MergeElementState _next;

    /// <summary>The number is the seconds that were asked for. A paid speed-up asks for the largest number.</summary>
    public static event Action<IElement, int> OnSpeedUp;

    public MergeElementState Next => _next;
    public Item PaidSpeedUpPrice => new(Item.GemID, GamePricing.SpeedUpPrice((int)DelayTimer.LeftTime));

    bool IsCurrent => OwnerStateMachine?.CurrentState == this;

    public void SpeedUp(int speedUpValue)
    {
        var element = ParrentElement;
        Shorten(speedUpValue);
        OnSpeedUp?.Invoke(element, speedUpValue);
    }

    public void TryPaidSpeedUp(string paymentTag)
    {
        if (IsCurrent)
            Payment.PayToHurry(PaidSpeedUpPrice.Count, () => IsCurrent, () => SpeedUp(int.MaxValue), ParrentElement.Board.ParentContext.ViewGameObject,
                string.IsNullOrEmpty(paymentTag) ? DefaultPaymentTag : paymentTag);
    }

    protected override void OnTimerEnd() => GoToState(_next);
}
