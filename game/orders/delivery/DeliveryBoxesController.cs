namespace Vantor.Game;

public static class DeliveryBoxesController
{
    /// <summary>A tap on an order's box takes its reward, or hands it in.</summary>
    public static void BoxTap(EntityDelivery building, QuestInfo request)
    {
        // The steps of a row count the rewards that are taken together, so one box at a time would never reach them.
        if (request.IsComplete && building.HasCustomComponent(typeof(CCDeliveryTaskRow)))
            DeliveryController.GetRewards(building);
        else if (request.IsComplete)
            DeliveryController.GetReward(building, request);
        if (request.State == QuestState.Active)
            DeliveryController.CompleteRequest(building, request);
    }
}
