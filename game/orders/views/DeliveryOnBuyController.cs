namespace Vantor.Game;

/// <summary>A part of a delivery building's view that pays each order the moment it is handed in.</summary>
public class DeliveryOnBuyController : DeliveryViewBase
{
    static bool doubled;

    /// <summary>A window calls this just before it hands in an order whose reward the player has doubled.</summary>
    public static void MakeNextRewardDoubled() => doubled = true;

    protected override void Subscribe()
    {
        DeliveryController.OnRequestComplete += OnRequestComplete;
        if (owner.NeedAllTaskComplete || owner.arriveTime > 0)
            return;
        foreach (var request in owner.Requests)
            if (request?.State == QuestState.Pending)
                Tasks.Current.QuestComplete(request, silent: true);
    }

    protected override void Unsubscribe() => DeliveryController.OnRequestComplete -= OnRequestComplete;

    void OnRequestComplete(EntityDelivery building, QuestInfo request)
    {
        if (building != owner)
            return;
        if (doubled)
            foreach (var reward in request.Rewards)
                if (reward.Visibility != QuestRewardVisibility.Hidden)
                    reward.Count *= 2;
        doubled = false;
        Tasks.Current.QuestComplete(request, silent: true);
        DeliveryController.GetReward(building, request);
        if (DropAnimator.Instance != null)
            DropAnimator.Instance.RefreshIndicators(Player.Current, false);
    }
}
