namespace Vantor.Game;

/// <summary>Waits until the player hands in an order at the building.</summary>
public class TutorialActionCompleteDeliveryRequest : DeliveryTutorialAction
{
    EntityDelivery _delivery;

    protected override void Begin(EntityDelivery building)
    {
        _delivery = building;
        DeliveryController.OnRequestComplete += OnComplete;
    }

    protected override void End() => DeliveryController.OnRequestComplete -= OnComplete;

    void OnComplete(EntityDelivery delivery, QuestInfo quest)
    {
        // The goods are gone but the order has not changed yet, and the next stage may save the game.
        if (delivery == _delivery)
            CompleteDelayed(0.01f);
    }
}
