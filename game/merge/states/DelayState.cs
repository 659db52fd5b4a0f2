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
        if (!IsCurrent)
            return;
        var price = PaidSpeedUpPrice;
        Payment.Pay(price, OnPaid, null, ParrentElement.Board.ParentContext.ViewGameObject, string.IsNullOrEmpty(paymentTag) ? DefaultPaymentTag : paymentTag);

        void OnPaid()
        {
            // The wait may have ended while the player was getting the gems.
            if (IsCurrent)
                SpeedUp(int.MaxValue);
            else
                PlayerItems.Current.AddItem(price, null, ProcessMethod.NoCheck, DisplayType.Hidden);
        }
    }

    protected override void OnTimerEnd() => GoToState(_next);
}
