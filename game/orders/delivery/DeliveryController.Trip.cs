namespace Vantor.Game;

// The vehicle's trip.
public static partial class DeliveryController
{
    /// <summary>Sends the vehicle with the orders that are handed in. Those still open are dropped.</summary>
    public static void AllRequestComplete(EntityDelivery building)
    {
        building.SendCount++;
        building.SendCountToday++;
        var now = Clocks.time;
        var isInstant = (building.arriveTime < 0 && building.FirstInstantSend)
            || (building.UseAvailableTime && building.availableTime + building.DeliveryTime < now);
        building.arriveTime = isInstant ? now - 1 : now + building.DeliveryTime;
        building.availableTime = 0;
        foreach (var request in building.Requests)
            if (request?.State == QuestState.Active)
            {
                request.State = QuestState.None;
                Tasks.Current.QuestForget(request);
            }
        OnAllRequestComplete?.Invoke(building);
        // No vehicle leaves for a trip that is over already, so none would come back to end it.
        if (building.IsTimerInProgress)
            CheckIn(building, building.SecondsTillArrival + 1);
        else
            TransportInPark(building);
    }

    /// <summary>Buys the rest of the trip with gems.</summary>
    public static void SpeedUp(EntityDelivery building, Action onSuccess = null)
    {
        Payment.PayToHurry(() => building.arriveTime, OnPaid, building.ViewGameObject, building.PaymentTag);

        void OnPaid()
        {
            onSuccess.Execute();
            InstantComplete(building);
        }
    }

    public static void SpeedUpPartial(EntityDelivery building, int seconds)
    {
        if (building.SecondsTillArrival <= seconds)
            InstantComplete(building);
        else
            ChangeArriveTime(building, building.arriveTime - seconds);
    }

    /// <summary>Makes the vehicle due now. Its orders are complete when it has parked. Without a trip under way nothing happens.</summary>
    public static void InstantComplete(EntityDelivery building)
    {
        if (building.IsDestroyed || building.arriveTime < 1)
            return;
        ChangeArriveTime(building, Clocks.time - 1);
        CheckState(building, true);
        OnInstantComplete?.Invoke(building);
    }

    /// <summary>The building's view calls this when its vehicle is back. The orders are complete then, or as soon as the trip's time is over.</summary>
    public static void TransportInPark(EntityDelivery building)
    {
        FinishWhenDue(building);
        OnTransportInPark?.Invoke(building);
    }

    internal static void ChangeArriveTime(EntityDelivery building, long time)
    {
        building.arriveTime = time;
        OnArriveTimeChanged?.Invoke(building);
        if (building.IsParkedEarly)
            FinishWhenDue(building);
    }

    static void SendWithOneOrder(EntityDelivery building)
    {
        building.SendCount++;
        building.SendCountToday++;
        CancelFinish(building);
        building.arriveTime = Clocks.time + building.DeliveryTime;
        CheckIn(building, building.SecondsTillArrival + 1);
    }

    static void FinishWhenDue(EntityDelivery building)
    {
        CancelFinish(building);
        if (building.IsTimerInProgress)
        {
            building.IsParkedEarly = true;
            Schedule(() => FinishWhenDue(building), building.FinishKey, building.arriveTime);
            return;
        }
        // When a building is loaded with some of its orders handed in, its vehicle parks without having carried them.
        if (building.arriveTime >= 1 || !building.NeedAllTaskComplete)
            foreach (var request in building.Requests)
                if (request?.State == QuestState.Pending)
                    Tasks.Current.QuestComplete(request, silent: true);
        OnTimerFinished?.Invoke(building);
        if (building.IsTimerFinished && !building.IsWaitTakeReward)
            building.arriveTime = 0;
        CheckState(building);
    }

    static void CancelFinish(EntityDelivery building)
    {
        building.IsParkedEarly = false;
        Delay.RemoveQueue(building.FinishKey);
    }
}
