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
        if (delivery == _delivery)
            Complete();
    }
}
