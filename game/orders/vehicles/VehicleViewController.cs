namespace Vantor.Game;

/// <summary>Drives its object along a path in fixed steps. Control it through <see cref="VehicleController"/>. It costs nothing while it stands.</summary>
public class VehicleViewController : SceneComponent, IDrivenVehicle
{
    const float kTimeToStep = 100;

    /// <summary>It only computes, and never moves its object.</summary>
    [NonSerialized] public bool isSimulate;

    [Stored, Description("how many times faster it drives when it is sped up")]
    protected float kSpeedUp = 10;

    protected bool isMove, isSpeedUp;

    VehiclePath path;
    int pathPoint, step;
    double stepStart;
    Vector3 direction;
    Coroutine driving;

    /// <summary>Raised once in each frame in which it drives, after its last step, and after a warp.</summary>
    public event Action OnMoved;

    public bool IsMove => isMove;
    public bool IsSpeedUp => isSpeedUp;

    /// <summary>The steps up to the last point but one.</summary>
    public long RouteTime { get; private set; }

    public long RouteTimePassed { get; private set; }
    public bool Reverse { get; set; }
    public Vector3 Pos { get; set; }
    public Vector3 Speed { get; set; }

    /// <summary>The changes in the last step.</summary>
    public Vector3 Acceleration { get; set; }

    /// <inheritdoc cref="Acceleration"/>
    public Vector3 DifDirection { get; set; }

    public Vector3 Direction
    {
        get => direction;
        set => direction = Maths.Normalize(value);
    }

    /// <summary>The whole seconds left on the route.</summary>
    public long TimeComeIn => (long)((RouteTime - RouteTimePassed) * StepInterval);

    float StepInterval => 1 / (isSpeedUp ? kSpeedUp * kTimeToStep : kTimeToStep);
    VehiclePathPoint Target => path.Points.Get(pathPoint);
    int StepsForTarget => (int)((Target?.Limit ?? 0) * kTimeToStep);

    public virtual void StartPath(VehicleViewController vehicle, VehiclePath path)
    {
        if (vehicle != this)
            return;
        this.path = path;
        CalcThisTimeRoute();
        ResetParams();
        step = StepsForTarget;
        Drive();
    }

    public virtual void StopPath(VehicleViewController vehicle, VehiclePath path)
    {
        if (vehicle == this)
            (isMove, isSpeedUp, RouteTimePassed) = (false, false, 0);
    }

    public virtual void SpeedUpPath(VehicleViewController vehicle) => isSpeedUp |= vehicle == this;

    /// <summary>Takes the steps that are due, or simulates the whole route.</summary>
    public virtual void CalcMoving(bool isSimulate)
    {
        if (!isMove)
            return;
        if (isSimulate)
        {
            Simulate();
            return;
        }
        while (isMove && FrameTime.ExactNow - stepStart > StepInterval)
        {
            stepStart += StepInterval;
            TakeStep();
        }
    }

    public virtual void WarpZeroPoint(VehicleViewController vehicle, VehiclePath path)
    {
        if (vehicle != this || path.Points.Length == 0)
            return;
        Pos = path.Points[0].Target.Position;
        if (path.Points.Length > 1)
            Direction = path.Points[1].Target.Position - Pos;
        (isMove, pathPoint, Speed, stepStart) = (false, 0, Vector3.Zero, FrameTime.ExactNow);
        UpdatePosition(true);
        OnMoved?.Invoke();
    }

    /// <param name="force">The vehicle has jumped, so a derived view must not blend.</param>
    public virtual void UpdatePosition(bool force)
    {
        if (isSimulate)
            return;
        Transform.Position = Pos;
        Transform.Rotation = Maths.LookRotation(direction);
    }

    /// <summary>Puts this vehicle at the start of the path and returns the whole seconds that it would take.</summary>
    public long CalcTimeForRoute(VehiclePath path)
    {
        WarpZeroPoint(this, path);
        StartPath(this, path);
        var seconds = TimeComeIn;
        StopPath(this, path);
        return seconds;
    }

    protected override void WhenCreated()
    {
        (Direction, Pos) = (Transform.Forward, Transform.Position);
        VehicleController.OnStart += StartPath;
        VehicleController.OnFinished += StopPath;
        VehicleController.OnSpeedUp += SpeedUpPath;
        VehicleController.OnWarp += WarpZeroPoint;
    }

    protected override void WhenEnabled() => Drive();

    protected override void WhenDisabled() => this.StopCoroutine(ref driving);

    protected override void WhenDestroyed()
    {
        VehicleController.OnStart -= StartPath;
        VehicleController.OnFinished -= StopPath;
        VehicleController.OnSpeedUp -= SpeedUpPath;
        VehicleController.OnWarp -= WarpZeroPoint;
    }

    void Drive()
    {
        if (isMove && driving == null && IsActiveAndEnabled)
            driving = StartCoroutine(DriveRoutine());
    }

    IEnumerator DriveRoutine()
    {
        while (isMove)
        {
            yield return null;
            CalcMoving(false);
            OnMoved?.Invoke();
        }
        driving = null;
    }

    void TakeStep()
    {
        if (Target == null)
        {
            VehicleController.Finished(this, path);
            return;
        }
        var driven = path;
        if (VehicleController.IsFinished(this, path, Target, step-- < 1, false))
        {
            // A handler of the path's end may have started another path.
            if (!isMove || path != driven)
                return;
            pathPoint++;
            step = StepsForTarget;
        }
        VehicleController.NextStep(this, Target);
        RouteTimePassed++;
        UpdatePosition(false);
    }

    void CalcThisTimeRoute()
    {
        var (position, facing) = (Pos, direction);
        ResetParams();
        CalcMoving(true);
        (Pos, direction) = (position, facing);
    }

    void ResetParams()
    {
        (Acceleration, Speed, Reverse) = (Vector3.Zero, Vector3.Zero, false);
        (RouteTimePassed, isMove, pathPoint, stepStart) = (0, true, 0, FrameTime.ExactNow);
    }

    void Simulate()
    {
        RouteTime = 0;
        for (var stepsLeft = step; ; RouteTime++)
        {
            if (VehicleController.IsFinished(this, path, Target, stepsLeft-- < 1, true))
            {
                pathPoint++;
                stepsLeft = StepsForTarget;
            }
            if (pathPoint >= path.Points.Length - 1)
                return;
            VehicleController.NextStep(this, Target);
        }
    }
}
