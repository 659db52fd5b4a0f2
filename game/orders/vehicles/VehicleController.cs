namespace Vantor.Game;

/// <summary>The motion of vehicles on paths, and the events through which they are controlled. Each vehicle handles only its own.</summary>
public static class VehicleController
{
    /// <summary>Each step moves a vehicle by its speed times this.</summary>
    const float k = 0.001f;

    /// <summary>A vehicle that has just passed a point has reached it when it moves away within this angle, in degrees.</summary>
    const float angleAccelerate = 30;

    static VehicleViewController _dummyController;

    public static event Action<VehicleViewController, VehiclePath> OnStart, OnFinished;
    public static event Action<VehicleViewController, VehiclePathPoint> OnPoint;
    public static event Action<VehicleViewController> OnSpeedUp;
    public static event Action<VehicleViewController, VehiclePath> OnWarp;

    /// <summary>The vehicle starts from where it stands.</summary>
    public static void StartPath(VehicleViewController vehicle, VehiclePath path) => OnStart?.Invoke(vehicle, path);

    public static void SpeedUp(VehicleViewController vehicle) => OnSpeedUp?.Invoke(vehicle);

    /// <summary>Puts the vehicle on the path's first point, standing.</summary>
    public static void Warp(VehicleViewController vehicle, VehiclePath path) => OnWarp?.Invoke(vehicle, path);

    public static void Finished(VehicleViewController vehicle, VehiclePath path) => OnFinished?.Invoke(vehicle, path);

    public static void NextStep(VehicleViewController vehicle, VehiclePathPoint targetPoint)
    {
        if (targetPoint == null || targetPoint.Target == null)
            return;
        var (oldSpeed, oldDirection) = (vehicle.Speed, vehicle.Direction);
        Rotate(vehicle, targetPoint);
        if (targetPoint.UseHardBreaking && Math.Abs(targetPoint.Speed) < oldSpeed.Length() && (Vector3.Dot(oldSpeed, vehicle.Direction) > 0 || vehicle.Reverse))
            Break(vehicle, targetPoint);
        else
            Accelerate(vehicle, targetPoint);
        vehicle.Pos += vehicle.Speed * k;
        vehicle.Acceleration = vehicle.Speed - oldSpeed;
        vehicle.DifDirection = vehicle.Direction - oldDirection;
    }

    public static void Rotate(VehicleViewController vehicle, VehiclePathPoint targetPoint)
    {
        var limit = k * (targetPoint.Independent ? targetPoint.AngleAccelerate
            : Math.Min(targetPoint.AngleAccelerate, vehicle.Speed.Length() * targetPoint.AngleFromSpeed));
        var aim = Maths.Normalize((targetPoint.Target.Position - vehicle.Pos) * (vehicle.Reverse ? -1 : 1));
        if (aim == Vector3.Zero)
            return;
        if (float.DegreesToRadians(Maths.Angle(vehicle.Direction, aim)) <= limit)
        {
            vehicle.Direction = aim;
            return;
        }
        // A vehicle that faces straight away from the point turns on the ground.
        var axis = Maths.Normalize(Vector3.Cross(vehicle.Direction, aim));
        vehicle.Direction = Vector3.Transform(vehicle.Direction, Quaternion.CreateFromAxisAngle(axis == Vector3.Zero ? Vector3.UnitY : axis, limit));
    }

    public static void Accelerate(VehicleViewController vehicle, VehiclePathPoint target)
    {
        var (velocity, direction) = (vehicle.Speed, vehicle.Direction);
        var wanted = Math.Abs(target.Speed);
        vehicle.Reverse = target.Speed < 0;
        var gear = vehicle.Reverse ? -1 : 1;
        var slowsDown = velocity.Length() > wanted && (Vector3.Dot(velocity, direction) >= 0 || vehicle.Reverse);
        var change = direction * (slowsDown ? -gear : gear) * target.Accelerate;
        var changed = (velocity + change).Length();
        var heading = velocity + direction * change.Length() * (target.HardControl + 1) * gear;
        vehicle.Speed = Maths.Normalize(heading) * (slowsDown ? Math.Max(wanted, changed) : Math.Min(wanted, changed));
    }

    public static void Break(VehicleViewController vehicle, VehiclePathPoint target)
    {
        vehicle.Reverse = target.Speed < 0;
        vehicle.Speed = Maths.Normalize(vehicle.Speed) * Math.Max(0, vehicle.Speed.Length() - target.Breaking);
    }

    /// <summary>Tests whether the vehicle has reached the point. Outside a simulation it then raises the events for the point and the path.</summary>
    public static bool IsFinished(VehicleViewController vehicle, VehiclePath path, VehiclePathPoint targetPoint, bool finishByTime, bool isSimulate)
    {
        if (targetPoint == null)
            return true;
        if (!finishByTime && targetPoint.Target != null && !HasReached(vehicle, targetPoint))
            return false;
        if (isSimulate)
            return true;
        OnPoint?.Invoke(vehicle, targetPoint);
        if (targetPoint == path.Points[^1])
            Finished(vehicle, path);
        return true;
    }

    /// <summary>Returns the whole seconds that a hidden vehicle takes from the path's start to its last point but one.</summary>
    public static long CalcTimeForRoute(VehiclePath path, VehicleViewController vehicle)
    {
        if (_dummyController == null)
            _dummyController = new SceneObject("transportDummy").Add<VehicleViewController>();
        _dummyController.isSimulate = true;
        _dummyController.Transform.SetParent(vehicle.Transform.Parent, keepWorld: true);
        return _dummyController.CalcTimeForRoute(path);
    }

    static bool HasReached(VehicleViewController vehicle, VehiclePathPoint point)
    {
        var past = vehicle.Pos - point.Target.Position;
        var distance = past.Length();
        return distance < point.Tolerance || (distance < vehicle.Speed.Length() * k && Maths.Angle(vehicle.Speed, past) < angleAccelerate);
    }
}
