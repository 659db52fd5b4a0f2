/*
 * Drives an order's route as a chain of single paths and switches the visible load on the way.
 * Send builds the route and calls StartMove, which hands one path to the transport; when that path
 * ends, OnMovementEnd calls StartMove for the next. The load becomes Cargo at the first start,
 * Reward at a path marked for it or at the route's end, and Empty after UnLoad. OnReturn is raised
 * both when the last path ends and when PutInPark breaks a trip off.
 */
namespace Vantor.Game;

/// <summary>Drives the route of an order path by path, and shows its load turning into the reward.</summary>
public class TaskTransportController : SceneComponent, ITaskTransport, IPointerClick
{
    public enum CargoState : byte
    {
        /// <summary>
        /// The numbers are the modes of cargoSwitcher, since Cargo casts between the two; both must
        /// keep the same order.
        /// </summary>
        Empty = 0,
        Cargo = 1,
        Reward = 2,
    }

    [Stored] RouteManager routeManager;
    [Stored] SplineTransport transport;
    [Stored, Description("its modes are empty, cargo and reward")] ModeSwitcher cargoSwitcher;

    IReadOnlyList<Transform> currentRoute;
    int currentPathIndex;

    public event Action OnReturn, OnUnload, OnLoad, OnTransportTap;

    public CargoState Cargo
    {
        get => (CargoState)cargoSwitcher.Mode;
        set => cargoSwitcher.Mode = (int)value;
    }

    public virtual bool IsMoving => transport.IsMoving;

    public virtual void Send(int taskId)
    {
        (currentRoute, currentPathIndex) = (routeManager.BuildRoute(taskId), -1);
        StartMove();
    }

    // Routes decide how long this vehicle is away, so it cannot be given a time.
    void ICargoTransport.Send(long timeout, VehiclePath pathOut, VehiclePath pathIn) => throw new NotImplementedException();
    void ICargoTransport.Summon(bool cargo, int seconds, VehiclePath pathIn) => throw new NotImplementedException();
    void ICargoTransport.ChangeArriveTime(long timeout) => throw new NotImplementedException();

    public virtual void PutInPark(bool cargo)
    {
        Cargo = cargo ? CargoState.Reward : CargoState.Empty;
        currentRoute = null;
        transport.PutInPark();
        OnReturn?.Invoke();
    }

    public virtual void SpeedUp() => transport.SpeedUp();

    public virtual void UnLoad()
    {
        Cargo = CargoState.Empty;
        OnUnload?.Invoke();
    }

    public virtual void OnPointerClick(PointerEvent eventData) => OnTransportTap?.Invoke();

    protected virtual void StartMove()
    {
        if (++currentPathIndex >= currentRoute.Count)
            return;
        var path = currentRoute[currentPathIndex];
        var settings = routeManager.GetPathSettings(path);
        // Happens before the start delay of the path, so the reward is on show while the vehicle
        // still stands.
        if (settings is { RewardPath: true })
            Cargo = CargoState.Reward;
        // The vehicle halts where the route ends or where the next path has a delay. For a way
        // there without delay and a way back with 14 seconds, the first gets Breaking, and the
        // second gets Acceleration and Breaking.
        var stopsAtEnd = currentPathIndex == currentRoute.Count - 1 || routeManager.GetPathSettings(currentRoute[currentPathIndex + 1])?.StartDelay > 0;
        transport.Send(path, settings,
            (settings?.StartDelay > 0 ? MovementType.Acceleration : MovementType.Linear) | (stopsAtEnd ? MovementType.Breaking : MovementType.Linear));
    }

    protected virtual void OnMovementStart()
    {
        // Only the path at index 0 loads the vehicle; later paths continue the same trip.
        if (currentPathIndex >= 1)
            return;
        OnLoad?.Invoke();
        Cargo = CargoState.Cargo;
        transport.OnRouteStart();
    }

    protected virtual void OnMovementEnd()
    {
        if (currentPathIndex + 1 < currentRoute.Count)
        {
            StartMove();
            return;
        }
        Cargo = CargoState.Reward;
        transport.OnRouteEnd();
        OnReturn?.Invoke();
    }

    protected virtual void OnMovementChange(int index)
    {
        var path = currentRoute[currentPathIndex];
        // An index without a matching child is ignored: a path with 4 children reports only 0 to
        // 3.
        if (index >= 0 && index < path.ChildCount)
            transport.OnWaypointReached(path.Child(index));
    }

    protected override void WhenCreated()
    {
        transport.MovementStart += OnMovementStart;
        transport.MovementEnd += OnMovementEnd;
        transport.MovementChange += OnMovementChange;
    }

    protected override void WhenDestroyed()
    {
        transport.MovementStart -= OnMovementStart;
        transport.MovementEnd -= OnMovementEnd;
        transport.MovementChange -= OnMovementChange;
    }
}
