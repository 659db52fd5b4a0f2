/*
 * Links the deliveries of one building to its vehicle. Subscribe hooks the events of both and then
 * calls EndTrip, so that the view begins with a parked vehicle. A request handed in schedules a
 * Send, the vehicle's return is passed on to DeliveryHelper, and getting the reward unloads it.
 * The events of DeliveryController name a building, so their handlers compare it with owner before
 * they act.
 */
namespace Vantor.Game;

/// <summary>The view that sends a building's vehicle along the route of each order that is handed in, and reports its return.</summary>
public class DeliveryTaskTransportController : DeliveryViewBase
{
    [Stored, Description("an ITaskTransport")] SceneComponent monoTransport;
    [Stored, Description("the seconds between handing in and leaving")] int deliveryDelay;

    [Stored, Description("how rewards fly from the vehicle; set the building's rewardDisplayType to Hidden then")]
    DisplayType rewardDisplayType = DisplayType.Hidden;

    ITaskTransport transport => (ITaskTransport)monoTransport;

    protected override void Subscribe()
    {
        transport.OnReturn += OnReturn;
        owner.OnTakeReward += OnTakeReward;
        DeliveryController.OnGetReward += OnGetReward;
        DeliveryController.OnRequestComplete += OnRequestComplete;
        DeliveryController.OnInstantComplete += EndTrip;
        DeliveryController.OnReset += EndTrip;
        EndTrip(owner);
    }

    protected override void Unsubscribe()
    {
        transport.OnReturn -= OnReturn;
        owner.OnTakeReward -= OnTakeReward;
        DeliveryController.OnGetReward -= OnGetReward;
        DeliveryController.OnRequestComplete -= OnRequestComplete;
        DeliveryController.OnInstantComplete -= EndTrip;
        DeliveryController.OnReset -= EndTrip;
    }

    /// <summary>A route cannot be resumed or hurried, so the vehicle is put into its park and its order counts as delivered.</summary>
    void EndTrip(EntityDelivery building)
    {
        if (building != owner)
            return;
        // Removes a departure that is still scheduled under this view, or the vehicle would leave
        // after it was parked.
        Delay.RemoveQueue(this);
        if (owner.IsTimerInProgress)
            DeliveryController.ChangeArriveTime(owner, Clocks.time - 1);
        transport.PutInPark(owner.IsSomeRequestsComplete);
    }

    void OnReturn() => DeliveryHelper.TransportInPark(owner);

    void OnRequestComplete(EntityDelivery building, QuestInfo request)
    {
        // This view is the key by which EndTrip can cancel the departure. With a delay of 3, a
        // request handed in at 100 leaves at 103.
        if (building == owner)
            DeliveryController.Schedule(() => transport.Send(request.OwnerID), this, Clocks.time + deliveryDelay);
    }

    void OnTakeReward(object sender, QuestInfo request)
    {
        if (rewardDisplayType != DisplayType.Hidden)
            PlayerItems.EffectDelayExecute(request.Rewards.ToItems(), monoTransport.SceneObject, rewardDisplayType);
    }

    void OnGetReward(EntityDelivery building, QuestInfo request)
    {
        if (building != owner)
            return;
        transport.UnLoad();
        owner.DroppedRequests = 0;
    }
}
