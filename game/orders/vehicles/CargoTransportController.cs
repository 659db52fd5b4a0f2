/*
 * Keeps a delivery vehicle's trip as a state machine in bindable values. Send leads through
 * Loading, GoingOut and OutLoaded; the call home leads through GoingInLoaded to UnloadAwait, and
 * UnLoad through Unloading to Idle. Loading and unloading end in CallLoaded and CallUnloaded,
 * called by a bound view or, without one, at once. IsSummoned remembers a call home that comes too
 * early, until the way out is finished.
 */
namespace Vantor.Game;

/// <summary>A delivery vehicle as a view model. A view that binds `OnLoaded` or `OnUnloaded` calls it when its animation ends.</summary>
public class CargoTransportController : CargoTransportBase, IViewModel
{
    public enum States : byte
    {
        Idle = 0,
        Loading = 1,
        GoingOut = 2,
        Out = 3,
        OutLoaded = 4,
        GoingIn = 5,
        GoingInLoaded = 6,
        UnloadAwait = 7,
        Unloading = 8,
    }

    public BDEnum<States> State { get; } = new();
    public BDBool IsLoaded { get; } = new();
    public BDBool IsInPark { get; } = new(true);
    public BDBool IsSpeedUp { get; } = new();
    public BDBool IsSummoned { get; } = new();
    public BDAction OnLoaded { get; } = new();
    public BDAction OnUnloaded { get; } = new();

    public override bool IsMoving => _vehicle.IsMove || IsSpeedUp.Value;

    // A vehicle that is loading has begun its trip: a call to come back must not be lost.
    bool IsOffDuty => IsInPark.Value && State.Value != States.Loading;

    public override void Send(long timeout, VehiclePath pathOut = null, VehiclePath pathIn = null)
    {
        // Set before BeginTrip so that the vehicle no longer counts as off duty, and because
        // CallLoaded does nothing in another state.
        State.Value = States.Loading;
        BeginTrip(timeout, pathOut, pathIn);
        if (!OnLoaded.IsBound)
            CallLoaded();
    }

    public override void Summon(bool cargo, int seconds, VehiclePath pathIn = null)
    {
        IsLoaded.Value = cargo;
        IsInPark.Value = false;
        if (ArriveIn(cargo, seconds, pathIn))
            State.Value = cargo ? States.OutLoaded : States.Out;
    }

    public override void SpeedUp()
    {
        if (IsOffDuty)
            return;
        VehicleController.SpeedUp(_vehicle);
        // Drops the planned return, as SummonBack now takes its place. A vehicle standing outside
        // drives in at once; one that is loading or driving out first finishes its way.
        Delay.RemoveQueue(this);
        SummonBack();
        IsInPark.Value = false;
    }

    public override void PutInPark(bool cargo)
    {
        // OnReturnVehicle picks UnloadAwait or Idle from this value, so it is set first. The warp
        // also precedes that call, which clears the custom paths.
        IsLoaded.Value = cargo;
        VehicleController.Warp(_vehicle, PathOut);
        OnReturnVehicle();
    }

    public override void UnLoad()
    {
        // A reward can be taken while the vehicle is out with the next load.
        if (!IsLoaded.Value || !IsOffDuty)
            return;
        IsLoaded.Value = false;
        State.Value = States.Unloading;
        // With a view bound, the state stays Unloading until the view calls CallUnloaded.
        if (!OnUnloaded.IsBound)
            CallUnloaded();
    }

    public override void OnTap()
    {
        if (!IsMoving && IsInPark.Value && State.Value is States.UnloadAwait or States.Idle)
            RaiseTap();
    }

    protected override void SummonBack()
    {
        if (IsOffDuty)
            return;
        // Noted even if the vehicle can't turn back yet; OnWayOutFinished reads it and calls
        // again.
        IsSummoned.Value = true;
        if (!_vehicle.IsMove && State.Value != States.Loading)
            SummonNow(true);
    }

    protected override void SummonNow(bool cargo)
    {
        IsLoaded.Value = cargo;
        IsInPark.Value = false;
        State.Value = cargo ? States.GoingInLoaded : States.GoingIn;
        DriveIn(IsSpeedUp.Value);
    }

    protected override void OnVehicleStarted()
    {
        IsInPark.Value = false;
        // DriveOut and SummonNow have already set the state by now. These branches cover a start
        // that came another way; leaving Loading here also makes a later CallLoaded do nothing.
        if (State.Value == States.Out)
            State.Value = IsLoaded.Value ? States.GoingInLoaded : States.GoingIn;
        else if (State.Value == States.Loading)
            (IsLoaded.Value, State.Value) = (true, States.GoingOut);
    }

    protected override void OnWayOutFinished()
    {
        State.Value = IsLoaded.Value ? States.OutLoaded : States.Out;
        if (IsSummoned.Value)
            SummonBackNextFrame();
    }

    protected override void OnReturnVehicle()
    {
        (IsInPark.Value, IsSpeedUp.Value, IsSummoned.Value) = (true, false, false);
        // The trip is over, so the next one falls back to the stored paths unless it is given its
        // own.
        SetCustomPaths(null, null);
        State.Value = IsLoaded.Value ? States.UnloadAwait : States.Idle;
        // Listeners hear of the return before the unloading. If one sends the vehicle off again,
        // UnLoad finds it on duty and leaves the new load alone.
        RaiseReturn();
        if (UnloadOnReturn)
            UnLoad();
    }

    protected override void WhenCreated() => (OnLoaded.Value, OnUnloaded.Value) = (CallLoaded, CallUnloaded);

    protected override void WhenEnabled()
    {
        base.WhenEnabled();
        State.Value = States.Idle;
        // IsSpeedUp is set through this event, so a speed-up started elsewhere counts too.
        VehicleController.OnSpeedUp += OnSpeedUp;
    }

    protected override void WhenDisabled()
    {
        base.WhenDisabled();
        VehicleController.OnSpeedUp -= OnSpeedUp;
    }

    void OnSpeedUp(VehicleViewController vehicle)
    {
        if (vehicle == _vehicle)
            IsSpeedUp.Value = true;
    }

    void CallLoaded()
    {
        // Ignores an animation that ends late or twice, which would otherwise send the vehicle out
        // again.
        if (State.Value != States.Loading)
            return;
        IsLoaded.Value = true;
        State.Value = States.GoingOut;
        DriveOut();
    }

    void CallUnloaded()
    {
        if (State.Value != States.Unloading)
            return;
        State.Value = States.Idle;
        RaiseUnload();
    }
}
