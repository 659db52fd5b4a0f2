namespace Vantor.SDK;

// The kinds of walk. Each method returns false when it has started nothing. A walk begins in the frame after the call.
public partial class Unit
{
    const float GroundHeight = 0.1f;
    const int MostDraws = 6, MostWanderDraws = 20, MostLegsInFrame = 100;

    /// <summary>Walks to each point that the function returns and rests between them. Null ends the walk.</summary>
    public virtual bool Move(Func<Vector3?> getDestination) => Begin(Walk(getDestination, rests: true));

    public virtual bool MoveWithoutStops(Func<Vector3?> getDestination) => Begin(Walk(getDestination, rests: false));

    public bool MoveWithoutStops(IList<Vector3> points) => points is { Count: > 0 } && MoveWithoutStops(OneByOne(points));

    public virtual bool Move(Vector3 point) => Move(OneByOne([point]));

    public virtual bool Move(Vector3[] points) => points is { Length: > 0 } && Move(OneByOne(points));

    /// <summary>Follows a smooth curve through the nodes, which may leave the ground. It ignores pauses and raises no OnStart.</summary>
    public virtual bool Move(BezierPath path)
    {
        if (path != null && path.Count > 0)
            return Begin(WalkCurve(path));
        Complain("was given a curve without points");
        return false;
    }

    /// <summary>Wanders in a rectangle until it is stopped.</summary>
    public virtual bool MoveAround(Vector3 center, Vector2 area, bool isLocal) => Move(() =>
    {
        var point = isLocal ? center + area.RandomXZ(-0.5f, 0.5f) : DrawReachable(() => center + area.RandomXZ(-0.5f, 0.5f));
        return isLocal && Transform.Parent != null ? Transform.Parent.ToLocal(point) : point;
    });

    public virtual bool MoveAroundGlobal(Vector3 center, Vector2 area) => MoveAround(center, area, true);

    /// <summary>Wanders in an area until it is stopped. Without one, it wanders in all open areas.</summary>
    public virtual bool MoveAround(Area area) => Move(() =>
    {
        var chosen = area != null ? area : RandomArea();
        return chosen == null ? null : DrawReachable(() => AreaManager.GetVisiblePoint(chosen));
    });

    public virtual bool MoveAroundGlobal(Area area) => MoveAround(area);

    /// <summary>Wanders from waypoint to waypoint until it is stopped.</summary>
    public virtual bool MoveAround(UnitPath path, UnitPathPosition firstPoint = null)
    {
        if (path != null)
            return Begin(Wander(path, firstPoint));
        return firstPoint != null
            ? MoveAround(firstPoint.Center, firstPoint.Size, false)
            : MoveAround(Transform.Position, new Vector2(defaultPathDistance.X, defaultPathDistance.Y), false);
    }

    /// <summary>Whether it wanders. If something is built in its way, it then simply chooses another goal.</summary>
    protected bool ChoosesItsGoals { get; private set; }

    /// <summary>Whether it can walk to a point.</summary>
    public virtual bool CanReach(Vector3 point) => true;

    /// <summary>Whether it can walk to a point and stay there.</summary>
    protected virtual bool CanRest(Vector3 point) => CanReach(point);

    /// <summary>Returns where it can stay when it is sent to a point.</summary>
    protected virtual Vector3 FindRoom(Vector3 point) => point;

    /// <summary>Returns the first drawn point that it can reach and where it may stand, or its own place when it is shut in.</summary>
    Vector3 DrawReachable(Func<Vector3> draw)
    {
        ChoosesItsGoals = true;
        for (var draws = 0; draws < MostWanderDraws; draws++)
            if (draw() is var point && CanRest(point))
                return point;
        return Transform.Position;
    }

    static Func<Vector3?> OneByOne(IList<Vector3> points)
    {
        var next = 0;
        return () => next < points.Count ? points[next++] : null;
    }

    static Area RandomArea()
    {
        var manager = AreaManager.instance;
        return manager == null ? null : (manager.AreasUnlocked.Count > 0 ? manager.AreasUnlocked : manager.Areas).GetRandom();
    }

    bool Begin(IEnumerator walk)
    {
        Stop();
        ChoosesItsGoals = false;
        if (!CanStartMoveRoutine)
            return false;
        // The first goal is chosen in the next frame.
        destination = Transform.Position;
        moveRoutine = StartCoroutine(walk);
        return true;
    }

    IEnumerator Walk(Func<Vector3?> getDestination, bool rests)
    {
        IsMoving = true;
        yield return null;
        // A handler of one of the events may stop this walk and start another, which this routine must then leave alone.
        var walk = moveRoutine;
        var next = getDestination();
        var (legs, frame) = (0, -1);
        while (next is { } destination && walk.IsRunning)
        {
            MoveStart(destination);
            while (!walk.IsRunning || IsPaused || !MoveStep(destination, Speed))
                yield return null;
            next = getDestination();
            // Endless legs that all end at once would hang the game.
            (legs, frame) = (frame == FrameTime.Count ? legs + 1 : 0, FrameTime.Count);
            if (legs >= MostLegsInFrame)
                yield return null;
            if (!rests || next == null || !walk.IsRunning)
                continue;
            MoveStop();
            yield return null;
            yield return Yield.Seconds(GetRandomWaitTime());
            while (IsPaused)
                yield return null;
        }
        if (walk.IsRunning)
            Stop();
    }

    IEnumerator WalkCurve(BezierPath path)
    {
        IsMoving = true;
        yield return null;
        var nodes = Array.ConvertAll(path.Nodes, static node => node.Position);
        (Transform.Position, destination) = (nodes[0], nodes[^1]);
        if (nodes.Length == 1)
        {
            Complain("was given a curve of one point");
            Stop();
            yield break;
        }
        var wasGrounded = nodes[0].Y < GroundHeight;
        var length = 0f;
        for (var i = 1; i < nodes.Length - 1; i++)
            length += Vector3.Distance(nodes[i - 1], nodes[i]);
        var rate = Speed / length;
        yield return null;

        var controls = Maths.SplineControls(nodes);
        for (var t = 0f; t < 1; t += FrameTime.Delta * rate * (wasGrounded ? 1 : 2))
        {
            var (from, point) = (Transform.Position, Maths.Spline(controls, t));
            var to = Transform.Position = Vector3.Lerp(from, point, 0.8f);
            if (wasGrounded != point.Y < GroundHeight)
            {
                wasGrounded = !wasGrounded;
                Effects.Play(to.SetY(0), "DustSmall");
            }
            MoveStep(point, FrameTime.SmoothDelta > 0 ? Vector3.Distance(from, to) / FrameTime.SmoothDelta : Speed);
            yield return null;
        }
        Stop();
    }

    IEnumerator Wander(UnitPath path, UnitPathPosition firstPoint)
    {
        yield return null;
        var walk = moveRoutine;
        var destination = Transform.Position;
        var standsIn = path.GetOverlapping(destination);
        UnitPathPosition previous = null, current = firstPoint != null ? firstPoint : standsIn != null ? standsIn : path.GetNearest(destination);
        var others = GetOthers();
        if (current != null && (current != standsIn || !CanRest(destination)))
            destination = DrawFreePoint(current, others);
        UsedPoint = current;
        while (current != null)
        {
            MoveStart(destination);
            var leg = new Leg(Vector3.Distance(Transform.Position, destination) * 3 / Speed);
            while (!walk.IsRunning || (!leg.IsOutOfTime && (IsPaused || (!MoveStep(destination, Speed) && leg.GoesOn(DoLocalAvoidance(others))))))
                yield return null;
            MoveStop();
            if (!walk.IsRunning)
                yield break;
            var extraWait = PlayWaypointState(current);
            if (leg.HasFailed)
                (previous, current) = (current, path.GetNearest(Transform.Position));
            var next = UsedPoint = path.GetNext(current, previous);
            yield return null;
            yield return Yield.Seconds(current.Wait.GetRandom());
            yield return Yield.Seconds((appearance?.CurrentAnimationTimeLeft ?? 0) + extraWait);
            while (IsPaused)
                yield return null;
            (previous, current) = (current, next);
            if (current != null)
                destination = DrawFreePoint(current, others);
        }
        Complain("has no waypoint to go to");
        Stop();
    }

    /// <summary>Returns the seconds that the chosen state adds to the rest.</summary>
    float PlayWaypointState(UnitPathPosition position)
    {
        if (appearance == null || position.States.Length == 0 || Dice.Value * 99 >= position.StateChance)
            return 0;
        var state = position.States.GetRandom();
        if (state.FlipState != UnitPath.FlipState.Unchanged)
            appearance.Reverted = state.FlipState == UnitPath.FlipState.Right;
        if (state.AnimationName is { IsDefined: true })
            appearance.TriggerState(state.Hash, false);
        return state.DurationOffset;
    }

    Vector3 DrawFreePoint(UnitPathPosition position, List<Unit> others)
    {
        var point = position.GetRandomPoint();
        for (var draws = 1; draws < MostDraws && !IsPositionFree(point, others); draws++)
            point = position.GetRandomPoint();
        return FindRoom(point);
    }

    /// <summary>Watches the way to one waypoint, which ends early when it takes too long or stays blocked.</summary>
    struct Leg(float timeLimit)
    {
        float elapsed, failTimer, previousDistance = float.MaxValue;

        public readonly bool IsOutOfTime => elapsed >= timeLimit;
        public readonly bool HasFailed => failTimer >= 1;

        public bool GoesOn((bool IsBlocked, float Distance) obstacle)
        {
            var isStuck = obstacle.IsBlocked && (obstacle.Distance < 0 || obstacle.Distance <= previousDistance);
            failTimer = isStuck ? failTimer + FrameTime.Delta / 2 : MathF.Max(failTimer - FrameTime.Delta, 0);
            previousDistance = obstacle.IsBlocked ? obstacle.Distance : float.MaxValue;
            elapsed += FrameTime.Delta;
            return !HasFailed;
        }
    }
}
