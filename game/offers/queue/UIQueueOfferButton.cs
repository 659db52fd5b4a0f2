/*
 * Shows a queue offer as a button whose timer starts at once, and rechecks at each clock tick
 * whether the badge for a free link should show.
 */
namespace Vantor.Game;

public class UIQueueOfferButton : LimitedOfferButton<QueueOffer>
{
    [Stored, MayBeLeftOut, Description("shows while the next reward is free")] SceneObject badge;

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
        badge.SetActive(offer.CurrentElement is { PurchaseType: PurchaseType.Free });
    }
}
