namespace Vantor.Game;

public class UIQueueOfferButton : LimitedOfferButton<QueueOffer>
{
    protected override bool TryInit(QueueOffer offer)
    {
        if (!base.TryInit(offer))
            return false;
        StartTimer();
        return true;
    }
}
