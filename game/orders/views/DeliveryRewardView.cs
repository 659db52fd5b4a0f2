namespace Vantor.Game;

/// <summary>A part of a delivery building's view that shows something while a reward waits.</summary>
public abstract class DeliveryRewardView : DeliveryViewBase
{
    protected abstract void Refresh();

    protected override void Subscribe()
    {
        DeliveryController.OnTimerFinished += OnTimerFinished;
        DeliveryController.OnGetReward += OnGetReward;
        Refresh();
    }

    protected override void Unsubscribe()
    {
        DeliveryController.OnTimerFinished -= OnTimerFinished;
        DeliveryController.OnGetReward -= OnGetReward;
    }

    void OnGetReward(EntityDelivery building, QuestInfo request) => OnTimerFinished(building);

    void OnTimerFinished(EntityDelivery building)
    {
        if (building == owner)
            Refresh();
    }
}
