namespace Vantor.Game;

/// <summary>
/// Runs the cycle of all delivery buildings: orders are generated, handed in, carried away and paid. Every event carries its building, and
/// handlers compare it with their own.
/// </summary>
public static partial class DeliveryController
{
    static readonly HashSet<EntityDelivery> checkingNow = [];

    public static event Action<EntityDelivery> OnReset, OnGenerate;

    /// <summary>The order's goods were taken. Its state has not changed yet.</summary>
    public static event Action<EntityDelivery, QuestInfo> OnRequestComplete;

    public static event Action<EntityDelivery, QuestInfo> OnDropRequest;

    /// <summary>The vehicle leaves with all orders.</summary>
    public static event Action<EntityDelivery> OnAllRequestComplete;

    public static event Action<EntityDelivery, QuestInfo> OnSpeedUpDroppedRequest;

    /// <summary>A video has doubled a reward.</summary>
    public static event Action<EntityDelivery> OnGetAdsBonus;

    /// <summary>The trip was cut short, and the vehicle should hurry home.</summary>
    public static event Action<EntityDelivery> OnInstantComplete;

    /// <summary>The vehicle has parked, the time is over, and the delivered orders are complete.</summary>
    public static event Action<EntityDelivery> OnTimerFinished;

    /// <summary>Raised for a paid order, and before or after that for each dropped order that waited for a reward.</summary>
    public static event Action<EntityDelivery, QuestInfo> OnGetReward;

    public static event Action<EntityDelivery> OnTransportInPark, OnArriveTimeChanged;

    /// <summary>Looks whether orders must be generated or the vehicle must leave. Unless forced, it does so once in a later frame.</summary>
    public static void CheckState(EntityDelivery building, bool forceInstant = false)
    {
        if (building.IsDestroyed)
            return;
        if (!forceInstant || !checkingNow.Add(building))
        {
            Delay.CallIn(() => CheckState(building, true), 0f, building);
            return;
        }
        try
        {
            Check(building);
        }
        finally
        {
            checkingNow.Remove(building);
        }
    }

    public static void GetAdsBonus(EntityDelivery building) => OnGetAdsBonus?.Invoke(building);

    /// <summary>Starts the building's cycle afresh with new orders.</summary>
    public static void Reset(EntityDelivery building)
    {
        building.arriveTime = 0;
        building.availableTime = Clocks.time + building.AvailableTimeout;
        building.wasFirstTasks = true;
        CancelFinish(building);
        GenerateRequests(building, true);
        OnReset?.Invoke(building);
    }

    public static void AfterLoadInit(EntityDelivery building)
    {
        if (building.NeedsRepair)
            return;
        if (!Array.Exists(building.Requests, static request => request != null && request.Tasks.Count + request.Rewards.Count > 0))
        {
            SetNewRequestSize(building);
            GenerateRequests(building);
        }
        CheckState(building);
    }

    public static void OnRepaired(EntityDelivery building, EntityBase repaired)
    {
        if (repaired == building && !building.IsWaitRequests)
            AfterLoadInit(building);
    }

    public static void OnBeforeDestroy(EntityDelivery building)
    {
        Delay.RemoveQueue(building);
        CancelFinish(building);
        for (var i = 0; i < building.Requests.Length; i++)
            building.SetSlot(i, null);
    }

    /// <summary>
    /// Queues a step for a second of the clock. Deliveries go on while windows are open and lessons run, so it waits for no condition.
    /// </summary>
    internal static void Schedule(Action step, object owner, long time) => Delay.CallInQueueLate(step, owner, time, []);

    static void CheckIn(EntityDelivery building, int seconds) => Schedule(() => CheckState(building), building, Clocks.time + seconds);

    static void Check(EntityDelivery building)
    {
        // Orders made for a ruin would ask for the goods of a much earlier level when it is repaired.
        if (building.NeedsRepair)
            return;
        // An order that was paid at once leaves nothing for a vehicle to bring back.
        if (!building.NeedAllTaskComplete && building.IsTimerFinished && building.IsWaitAnyRequests)
            building.arriveTime = 0;
        if (building.IsTimerInProgress)
            CheckIn(building, building.SecondsTillArrival + 1);
        if (building.arriveTime > 0)
            return;

        Refill(building);
        if (building.IsWaitTakeReward || IsNothingLive(building))
            return;
        if (!building.IsWaitRequests || IsOnlyDroppedLeft(building))
            AllRequestComplete(building);
        else if (building.UseAvailableTime)
            CheckAvailableTime(building);
    }

    static bool IsOnlyDroppedLeft(EntityDelivery building) =>
        building.NeedAllTaskComplete && building.IsSomeRequestsComplete && building.IsAllRequestsComplete;

    static void CheckAvailableTime(EntityDelivery building)
    {
        if (building.SecondsAvailable >= 1 && !building.IsAllRequestsComplete)
        {
            CheckIn(building, building.SecondsAvailable + 1);
            return;
        }
        if (building.ClearActiveRequests)
            for (var i = building.Requests.Length - 1; i >= 0; i--)
                if (building.Requests[i]?.State == QuestState.Active)
                    building.SetSlot(i, null);
        AllRequestComplete(building);
    }
}
