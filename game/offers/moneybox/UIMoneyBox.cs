namespace Vantor.Game;

/// <summary>The window of the money box. With autoOpen it also opens when the box can be bought, and when it is full.</summary>
public class UIMoneyBox : LimitedOfferWindowBase<MoneyBox>
{
    protected override bool TryInit(ILimitedOffer started)
    {
        if (!base.TryInit(started))
            return false;
        offer.OnFilled += OpenInQueue;
        offer.OnReached += OpenInQueue;
        return true;
    }

    protected override void Deinit()
    {
        if (offer != null)
        {
            offer.OnFilled -= OpenInQueue;
            offer.OnReached -= OpenInQueue;
        }
        base.Deinit();
    }

    protected override void OnOfferDeactivated(ILimitedOffer ended)
    {
        if (ended != offer)
            return;
        Deinit();
        TryInit(OfferManager.Instance.GetOffer<MoneyBox>());
    }
}
