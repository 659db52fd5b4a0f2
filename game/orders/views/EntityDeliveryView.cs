namespace Vantor.Game;

/// <summary>The main view of a delivery building. It moves the vehicle as the controller's events say, and reports its return.</summary>
public class EntityDeliveryView : DeliveryMainView
{
    const float MessageSeconds = 2.5f;

    [Stored, Description("a cargo transport")] SceneComponent _vehicle;
    [Stored, Description("the vehicle drives in when the building is repaired")] bool comeInOnRepair = true;
    [Stored, Description("after a load, a vehicle that is due stands in its park instead of driving in")] bool putInParkOnLoad = true;
    [Stored, Description("new orders come when the vehicle returns to empty slots")] bool regenerateOnReturn = true;
    [Stored, Description("the trip ends with the return, not with the first reward")] bool resetArriveTimeOnReturn = true;
    [Stored, Description("a tap during a trip shows no progress panel")] bool skipOnTapInteractionExceptSpeedUp;
    [Stored, Description("the seconds between handing in and loading")] int delayBeforeStartVehicle;
    [Stored, Description("routes to choose from; left out, the vehicle's own")] DeliveryTransportController.Routes[] routes = [];
    [Stored] StringLocale progressTitleTag = new("delivery_progress_title");
    [Stored, Description("a tap while the vehicle drives in only shows transportComeInTag")] bool blockDuringRegularComeIn = true;
    [Stored] StringLocale transportComeInTag = new("vehicle_coming");

    [Stored, Description("how rewards fly from the vehicle; set the building's rewardDisplayType to Hidden then")]
    DisplayType _displayType = DisplayType.Hidden;

    [Stored] bool usePuffOnInstantComplete = true;
    [Stored, Description("that effect's name in content/effects")] string _effectName = "Puff";

    bool isSpeedUp;

    public ICargoTransport Vehicle => (ICargoTransport)_vehicle;

    public override bool OnTap(bool isOwner)
    {
        if (!isOwner)
            return true;
        if ((blockDuringRegularComeIn || isSpeedUp) && Vehicle.IsMoving && !owner.IsTimerInProgress)
            return ShowComingMessage();
        if (collectOnTap && TryCollectRewards())
            return true;
        if (skipOnTapInteractionExceptSpeedUp)
            return isSpeedUp && ShowComingMessage();
        if (owner.IsTimerInProgress)
        {
            var building = owner;
            GUIController.ShowProgress(building, building.arriveTime, building.DeliveryTime, progressTitleTag.Get(),
                () => DeliveryController.SpeedUp(building), null, null);
        }
        return false;
    }

    protected override void Subscribe()
    {
        base.Subscribe();
        Vehicle.OnReturn += OnVehicleReturned;
        Vehicle.OnTransportTap += map.OnObjectSelect;
        owner.OnRepaired += OnRepaired;
        owner.OnTakeReward += OnTakeReward;
        DeliveryController.OnGetReward += OnGetReward;
        DeliveryController.OnAllRequestComplete += OnAllRequestComplete;
        DeliveryController.OnRequestComplete += OnRequestComplete;
        DeliveryController.OnInstantComplete += OnInstantComplete;
        DeliveryController.OnReset += OnReset;
        DeliveryController.OnTimerFinished += OnTimerFinished;
        DeliveryController.OnArriveTimeChanged += OnArriveTimeChanged;
        PlaceVehicle();
    }

    protected override void Unsubscribe()
    {
        base.Unsubscribe();
        Vehicle.OnReturn -= OnVehicleReturned;
        Vehicle.OnTransportTap -= map.OnObjectSelect;
        owner.OnRepaired -= OnRepaired;
        owner.OnTakeReward -= OnTakeReward;
        DeliveryController.OnGetReward -= OnGetReward;
        DeliveryController.OnAllRequestComplete -= OnAllRequestComplete;
        DeliveryController.OnRequestComplete -= OnRequestComplete;
        DeliveryController.OnInstantComplete -= OnInstantComplete;
        DeliveryController.OnReset -= OnReset;
        DeliveryController.OnTimerFinished -= OnTimerFinished;
        DeliveryController.OnArriveTimeChanged -= OnArriveTimeChanged;
    }

    void PlaceVehicle()
    {
        var cargo = owner.IsSomeRequestsComplete;
        if (putInParkOnLoad && !owner.IsTimerInProgress && (owner.IsTimerFinished || owner.IsWaitTakeReward))
            Vehicle.PutInPark(cargo);
        else if (owner.arriveTime >= 1)
            Vehicle.Summon(cargo, owner.SecondsTillArrival);
        else
            Vehicle.PutInPark(false);
    }

    bool ShowComingMessage()
    {
        SoaringText.Show(transportComeInTag.Get(), MessageSeconds);
        return true;
    }

    void Send() => DeliveryController.Schedule(DeliveryTransportController.Send(owner, routes, Vehicle, null), this, Clocks.time + delayBeforeStartVehicle);

    void OnVehicleReturned() => DeliveryController.TransportInPark(owner);

    void OnRepaired(EntityDelivery building) => DeliveryTransportController.OnRepaired(owner, Vehicle, comeInOnRepair);

    void OnRequestComplete(EntityDelivery building, QuestInfo request)
    {
        if (building == owner && !owner.NeedAllTaskComplete)
            Send();
    }

    void OnAllRequestComplete(EntityDelivery building)
    {
        if (building == owner && owner.IsTimerInProgress)
            Send();
    }

    void OnTimerFinished(EntityDelivery building)
    {
        if (building != owner)
            return;
        isSpeedUp = false;
        var wasAway = owner.arriveTime >= 1;
        if (resetArriveTimeOnReturn && wasAway)
            owner.arriveTime = 0;
        if (!regenerateOnReturn || !wasAway || !Array.TrueForAll(owner.Requests, static request => request == null))
            return;
        owner.arriveTime = 0;
        DeliveryController.GenerateRequests(owner, true);
        Vehicle.UnLoad();
    }

    void OnTakeReward(object sender, QuestInfo request)
    {
        if (_displayType != DisplayType.Hidden)
            PlayerItems.EffectDelayExecute(request.Rewards.ToItems(), _vehicle.SceneObject, _displayType);
    }

    void OnGetReward(EntityDelivery building, QuestInfo request)
    {
        if (building != owner)
            return;
        Vehicle.UnLoad();
        owner.DroppedRequests = 0;
    }

    void OnArriveTimeChanged(EntityDelivery building)
    {
        if (building == owner)
            Vehicle.ChangeArriveTime(owner.SecondsTillArrival);
    }

    void OnInstantComplete(EntityDelivery building)
    {
        // A vehicle that had parked early has ended its trip already.
        if (building != owner || owner.arriveTime < 1 || owner.IsWaitTakeReward)
            return;
        isSpeedUp = true;
        Vehicle.SpeedUp();
        if (usePuffOnInstantComplete)
            Effects.Play(_vehicle.Transform.Position, _effectName);
    }

    void OnReset(EntityDelivery building)
    {
        if (building != owner)
            return;
        Delay.RemoveQueue(this);
        PlaceVehicle();
        Vehicle.Summon(false, 0);
    }
}
