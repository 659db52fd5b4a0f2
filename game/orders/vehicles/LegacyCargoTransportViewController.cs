/*
 * Runs a delivery vehicle's trip with four flags and a visible Cargo mode. Send shows the cargo
 * and waits for the finishLoading event, which starts the drive out. At the far end the load
 * becomes the reward, and SummonBack brings it home, where it is unloaded at once or on a later
 * UnLoad. Without an event receiver, Send and UnLoad call OnEvent themselves, so both steps end
 * immediately.
 */
namespace Vantor.Game;

/// <summary>A delivery vehicle that shows its load through modes, and whose animations end loading and unloading with named events.</summary>
public class LegacyCargoTransportViewController : CargoTransportBase
{
    /// <summary>
    /// The values are also the mode indexes of _cargoSwitcher, so their order must match its modes.
    /// </summary>
    public enum CargoState : byte
    {
        Empty = 0,
        Cargo = 1,
        Reward = 2,
    }

    [Stored, Description("its modes are empty, cargo and reward")] ModeSwitcher _cargoSwitcher;
    [Stored, Description("without one, loading and unloading take no time")] AnimatorEventReciever eventReciever;
    [Stored, Description("the animation event that ends loading")] string finishLoading = "Load";
    [Stored, Description("the animation event that ends unloading")] string finishUnloading = "Unload";

    bool isSummoned, isParking, isSpeedUp, isInLoad;

    public CargoState Cargo
    {
        get => (CargoState)_cargoSwitcher.Mode;
        set => _cargoSwitcher.Mode = (int)value;
    }

    public bool isAvailable => !_vehicle.IsMove && isParking;
    public override bool IsMoving => _vehicle.IsMove || isSpeedUp;

    // A vehicle that is loading has begun its trip: a call to come back must not be lost.
    bool IsOffDuty => isParking && !isInLoad;

    public override void Send(long timeout, VehiclePath pathOut = null, VehiclePath pathIn = null)
    {
        // Set first, so that a parked vehicle counts as on duty and a call home during loading is
        // kept.
        isInLoad = true;
        Cargo = CargoState.Cargo;
        BeginTrip(timeout, pathOut, pathIn);
        if (eventReciever == null)
            OnEvent(finishLoading);
    }

    public void OnEvent(string name)
    {
        if (name == finishLoading)
        {
            // isInLoad is cleared after DriveOut: while isParking is still true, clearing it
            // earlier would make the vehicle look off duty, and a call home from an OnLoad
            // listener would be dropped.
            DriveOut();
            isInLoad = false;
        }
        else if (name == finishUnloading)
        {
            RaiseUnload();
            // With UnloadOnReturn, OnReturn is held back until the unloading ends. The second test
            // leaves it out when the vehicle was emptied on its way in, or sent off again by an
            // OnUnload listener.
            if (UnloadOnReturn && IsOffDuty)
                RaiseReturn();
        }
    }

    public override void Summon(bool cargo, int seconds, VehiclePath pathIn = null)
    {
        isParking = false;
        ArriveIn(cargo, seconds, pathIn);
    }

    public override void SpeedUp()
    {
        if (IsOffDuty)
            return;
        // Set before SummonBack, which may reach DriveIn and pass this flag on.
        isSpeedUp = true;
        VehicleController.SpeedUp(_vehicle);
        Delay.RemoveQueue(this);
        SummonBack();
        isParking = false;
    }

    public override void PutInPark(bool cargo)
    {
        isParking = true;
        if (cargo)
            Cargo = CargoState.Reward;
        // This clears the custom paths, so the warp below uses the start of the vehicle's own way
        // out.
        OnReturnVehicle();
        VehicleController.Warp(_vehicle, PathOut);
    }

    public override void UnLoad()
    {
        // An empty vehicle raises no second OnUnload.
        if (Cargo == CargoState.Empty)
            return;
        Cargo = CargoState.Empty;
        if (eventReciever == null)
            OnEvent(finishUnloading);
    }

    public override void OnTap()
    {
        if (!IsMoving && (!isInLoad || isParking))
            RaiseTap();
    }

    protected override void SummonBack()
    {
        if (IsOffDuty)
            return;
        // Remembered while the vehicle is loading or driving; OnWayOutFinished then repeats the
        // call.
        isSummoned = true;
        if (!_vehicle.IsMove && !isInLoad)
            SummonNow(true);
    }

    protected override void SummonNow(bool cargo)
    {
        isParking = false;
        if (cargo)
            Cargo = CargoState.Reward;
        else
            UnLoad();
        DriveIn(isSpeedUp);
    }

    protected override void OnVehicleStarted() => isParking = false;

    protected override void OnWayOutFinished()
    {
        // The goods count as delivered here, so the vehicle carries the reward from now on.
        Cargo = CargoState.Reward;
        if (isSummoned)
            SummonBackNextFrame();
    }

    protected override void OnReturnVehicle()
    {
        (isSummoned, isParking, isSpeedUp) = (false, true, false);
        SetCustomPaths(null, null);
        // A loaded vehicle goes through UnLoad, and OnEvent raises OnReturn later. An empty one,
        // or one that keeps its load, reports its return now.
        if (UnloadOnReturn && Cargo != CargoState.Empty)
            UnLoad();
        else
            RaiseReturn();
    }

    protected override void WhenEnabled()
    {
        // Enabling resets the vehicle to parked and empty. The UnLoad below matters when
        // UnloadOnReturn is off, as OnReturnVehicle then leaves the load on; otherwise it finds
        // nothing to do.
        OnReturnVehicle();
        isInLoad = false;
        UnLoad();
        if (eventReciever != null)
            eventReciever.onEvent += OnEvent;
        base.WhenEnabled();
    }

    protected override void WhenDisabled()
    {
        base.WhenDisabled();
        if (eventReciever != null)
            eventReciever.onEvent -= OnEvent;
    }
}
