namespace Vantor.Game;

public class UIQueueOfferButton : LimitedOfferButton<QueueOffer>
{
    [Stored, Description("shows while the next reward is free; may be left out")] SceneObject badge;

    protected override bool TryInit(QueueOffer offer)
    {
        if (!base.TryInit(offer))
            return false;
        StartTimer();
        return true;
    }

    protected override void OnClockTick()
    {
        base.OnClockTick();
        if (badge != null)
            badge.SetActive(offer.CurrentElement is { PurchaseType: PurchaseType.Free });
    }
}
