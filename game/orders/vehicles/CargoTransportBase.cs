/*
 * Runs the round trip of a cargo vehicle on top of VehicleController, leaving load and state to
 * the subclasses. BeginTrip fixes the paths and schedules the call home, DriveOut starts the way
 * out, and DriveIn starts the way back. VehicleController's start and finish events, filtered for
 * this vehicle, come back to the subclass as OnVehicleStarted, OnWayOutFinished and
 * OnReturnVehicle. Custom paths replace the stored ones for a trip and must stay set until it
 * ends, because the finished path is recognised by comparing it with them.
 */
namespace Vantor.Game;

/// <summary>What both kinds of cargo vehicles share: their paths, and being called back so that they arrive when the delivery is due.</summary>
public abstract class CargoTransportBase : SceneComponent, ICargoTransport, IClickable
{
    [Stored] protected VehicleViewController _vehicle;
    [Description("it unloads as soon as it is back; otherwise when the reward is taken")] public bool UnloadOnReturn = true;
    [Description("it jumps to the start of its way out when it is sent")] public bool WarpOnSend;
    [Stored, Description("its first point is the park")] VehiclePath _pathOut;
    [Stored, Description("the path on which the vehicle comes home")] VehiclePath _pathIn;

    VehiclePath _customPathOut, _customPathIn;

    public event Action OnReturn, OnUnload, OnLoad, OnTransportTap;

    public abstract bool IsMoving { get; }

    protected VehiclePath PathOut => _customPathOut != null ? _customPathOut : _pathOut;
    protected VehiclePath PathIn => _customPathIn != null ? _customPathIn : _pathIn;

    public abstract void PutInPark(bool cargo);
    public abstract void Summon(bool cargo, int seconds, VehiclePath pathIn = null);
    public abstract void Send(long timeout, VehiclePath pathOut = null, VehiclePath pathIn = null);
    public abstract void SpeedUp();
    public abstract void UnLoad();
    public abstract void OnTap();

    /// <summary>When the time is too short, the vehicle turns back as soon as it can have finished driving out.</summary>
    public void ChangeArriveTime(long timeout)
    {
        var wayIn = PathIn.TimeForRoute;
        // The way in is taken off so that the vehicle arrives on time: with a timeout of 60 and a
        // way in of 20, it is called after 40 and drives for 20. A timeout of 20 or less uses the
        // other branch.
        var wait = timeout > wayIn ? timeout - wayIn : _pathOut.TimeForRoute;
        DeliveryController.Schedule(SummonBack, this, Clocks.time + wait);
    }

    /// <summary>Calls the vehicle home. One that is still loading or driving out turns back at the end of its way.</summary>
    protected abstract void SummonBack();

    protected abstract void SummonNow(bool cargo);
    protected abstract void OnVehicleStarted();
    protected abstract void OnWayOutFinished();
    protected abstract void OnReturnVehicle();

    protected void RaiseReturn() => OnReturn?.Invoke();
    protected void RaiseUnload() => OnUnload?.Invoke();
    protected void RaiseTap() => OnTransportTap?.Invoke();

    protected void SetCustomPaths(VehiclePath pathOut, VehiclePath pathIn) => (_customPathOut, _customPathIn) = (pathOut, pathIn);

    protected void BeginTrip(long timeout, VehiclePath pathOut, VehiclePath pathIn)
    {
        // The paths come first, because both the warp and the arrival time below are worked out
        // from them.
        SetCustomPaths(pathOut, pathIn);
        if (WarpOnSend)
            VehicleController.Warp(_vehicle, PathOut);
        ChangeArriveTime(timeout);
    }

    protected void DriveOut()
    {
        // Listeners run before the vehicle starts. One that is already moving is left on its path.
        OnLoad?.Invoke();
        if (!_vehicle.IsMove)
            VehicleController.StartPath(_vehicle, PathOut);
    }

    protected void DriveIn(bool isSpedUp)
    {
        // The vehicle may stand anywhere, so it is put at the start of the way in before it
        // drives. A speed-up from earlier in the trip is applied again for this path.
        VehicleController.Warp(_vehicle, PathIn);
        VehicleController.StartPath(_vehicle, PathIn);
        if (isSpedUp)
            VehicleController.SpeedUp(_vehicle);
    }

    /// <summary>Drives in now, or waits at the start of the way in. Returns whether it waits.</summary>
    protected bool ArriveIn(bool cargo, int seconds, VehiclePath pathIn)
    {
        // Set before PathIn is read below; null brings back the stored path.
        _customPathIn = pathIn;
        Delay.RemoveQueue(this);
        // With 30 seconds and a way in of 20, it waits 10 at the start of the path. With 0 seconds
        // the result is negative and it drives at once.
        var wait = seconds - PathIn.TimeForRoute;
        if (wait <= 0)
        {
            SummonNow(cargo);
            return false;
        }
        VehicleController.Warp(_vehicle, PathIn);
        DeliveryController.Schedule(() => SummonNow(cargo), this, Clocks.time + wait);
        return true;
    }

    protected void SummonBackNextFrame() => Delay.Call(() =>
    {
        // The vehicle may have been destroyed before the delayed call runs.
        if (this != null)
            SummonBack();
    });

    protected override void WhenEnabled()
    {
        // These events report other vehicles too, hence the comparison with _vehicle in both
        // handlers.
        VehicleController.OnStart += OnStart;
        VehicleController.OnFinished += OnFinished;
    }

    protected override void WhenDisabled()
    {
        VehicleController.OnStart -= OnStart;
        VehicleController.OnFinished -= OnFinished;
    }

    protected override void WhenDestroyed() => Delay.RemoveQueue(this);

    void OnStart(VehicleViewController vehicle, VehiclePath path)
    {
        if (vehicle == _vehicle)
            OnVehicleStarted();
    }

    void OnFinished(VehicleViewController vehicle, VehiclePath path)
    {
        if (vehicle != _vehicle)
            return;
        // The way in is tested first, so a path used for both directions counts as a return.
        if (path == PathIn)
            OnReturnVehicle();
        else if (path == PathOut)
            OnWayOutFinished();
    }
}
