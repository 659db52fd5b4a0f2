/*
 * Moves a vehicle along one path through a PathMover and reports start, waypoints and end as
 * events. Send sets the path and speeds and starts StartRoutine, which waits and then starts the
 * mover. The mover's Started event begins MoveRoutine, which updates currentDistance and calls
 * OnMove frame by frame. PutInPark breaks off both routines and restores the pose taken in
 * WhenCreated.
 */
namespace Vantor.Game;

/// <summary>A vehicle that drives one smooth path at a time, at an even speed. Its park is where it stood when it was started.</summary>
public class SplineTransport : SceneComponent
{
    [Stored] protected PathMover splineMove;
    [Stored] float speedUpFactor = 2;

    protected float baseSpeed, maxSpeed, fullDistance, currentDistance;

    Coroutine startRoutine, moveRoutine;
    Vector3 parkingPosition;
    Quaternion parkingRotation, rotationTargetRotation;

    public event Action MovementStart, MovementEnd;

    /// <summary>Raised with the index of each waypoint that it passes.</summary>
    public event Action<int> MovementChange;

    public bool IsMoving => splineMove.IsPlaying;

    /// <param name="settings">May be null.</param>
    public virtual void Send(Transform path, PathSettings settings, MovementType movementType)
    {
        // Null settings count as factor 1 and no delay. The mover gets baseSpeed again below, so a
        // SpeedUp on the last path does not carry over.
        maxSpeed = baseSpeed * (settings?.SpeedFactor ?? 1);
        (splineMove.Path, splineMove.Speed) = (path, baseSpeed);
        this.StartCoroutine(StartRoutine(settings?.StartDelay ?? 0), ref startRoutine);
    }

    public virtual void PutInPark()
    {
        // A departure that still waits for its delay must be stopped too, or the mover would start
        // from the park.
        this.StopCoroutine(ref startRoutine);
        this.StopCoroutine(ref moveRoutine);
        splineMove.Stop();
        (splineMove.Transform.LocalPosition, splineMove.Transform.LocalRotation) = (parkingPosition, parkingRotation);
        SaveRotation();
    }

    public virtual void SpeedUp() => splineMove.ChangeSpeed(splineMove.Speed * speedUpFactor);

    public virtual void OnRouteStart() { }
    public virtual void OnRouteEnd() { }
    public virtual void OnWaypointReached(Transform waypoint) { }

    /// <summary>Is called in each frame in which it drives.</summary>
    protected virtual void OnMove() { }

    protected override void WhenCreated()
    {
        (parkingPosition, parkingRotation, baseSpeed) = (splineMove.Transform.LocalPosition, splineMove.Transform.LocalRotation, splineMove.Speed);
        SaveRotation();
        splineMove.Started += OnMoverStarted;
        splineMove.WaypointPassed += OnWaypointPassed;
        splineMove.Ended += OnMoverEnded;
    }

    protected override void WhenDestroyed()
    {
        splineMove.Started -= OnMoverStarted;
        splineMove.WaypointPassed -= OnWaypointPassed;
        splineMove.Ended -= OnMoverEnded;
    }

    IEnumerator StartRoutine(float delay)
    {
        // Even without a delay the start waits for the end of the frame, so a Send from a
        // MovementEnd handler does not start the mover inside its own Ended event.
        yield return delay > 0 ? Yield.Seconds(delay) : Yield.FrameEnd;
        splineMove.Start();
    }

    IEnumerator MoveRoutine()
    {
        (fullDistance, currentDistance) = (splineMove.Length, 0);
        while (true)
        {
            yield return null;
            currentDistance = fullDistance * splineMove.Done;
            // Subclasses may divide by the frame time, so a frame of zero length is left out.
            if (FrameTime.Delta > 0)
                OnMove();
        }
    }

    void OnMoverStarted()
    {
        MovementStart?.Invoke();
        RestoreRotation();
        this.StartCoroutine(MoveRoutine(), ref moveRoutine);
    }

    void OnWaypointPassed(int index)
    {
        MovementChange?.Invoke(index);
        SaveRotation();
    }

    void OnMoverEnded()
    {
        this.StopCoroutine(ref moveRoutine);
        currentDistance = fullDistance;
        RestoreRotation();
        // Comes last because a handler may send the next path at once, after this one is closed.
        MovementEnd?.Invoke();
    }

    void SaveRotation()
    {
        if (splineMove.RotationTarget != null)
            rotationTargetRotation = splineMove.RotationTarget.Rotation;
    }

    /// <summary>
    /// Puts back the rotation held at the last waypoint or in the park, whatever the mover set at
    /// the start or end of a path.
    /// </summary>
    void RestoreRotation()
    {
        if (splineMove.RotationTarget != null)
            splineMove.RotationTarget.Rotation = rotationTargetRotation;
    }
}
