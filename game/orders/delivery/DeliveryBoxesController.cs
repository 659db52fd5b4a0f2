namespace Vantor.Game;

public static class DeliveryBoxesController
{
    /// <summary>A tap on an order's box takes its reward, or hands it in.</summary>
    public static void BoxTap(EntityDelivery building, QuestInfo request)
    {
        if (request.IsComplete)
            DeliveryController.GetReward(building, request);
        if (request.State == QuestState.Active)
            DeliveryController.CompleteRequest(building, request);
    }
}
