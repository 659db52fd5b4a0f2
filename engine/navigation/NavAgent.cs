namespace Vantor.Engine;

/// <summary>Walks to a destination around the blocked cells of the <see cref="NavGrid"/>, and finds another way when its own is blocked.</summary>
public sealed class NavAgent : SceneComponent
{
    /// <summary>An agent steps aside for others that are this many times their common radius ahead.</summary>
    const float LookAhead = 3;

    /// <summary>While nobody is in its way, an agent looks for others only after each stretch of this length.</summary>
    const float LookEvery = 0.1f;

    static readonly List<NavAgent> enabledAgents = [];

    [Description("units a second")]
    public float Speed = 1;

    public float Radius = 0.25f, Height = 2;

    [Description("a destination that is blocked or shut in is replaced by the nearest point that it can reach, if that is at most this far away")]
    public float Reach = 4;

    [Description("the walk ends this far from the destination")]
    public float StoppingDistance;

    [Description("a bit for each area of the grid that it may enter")]
    public int AreaMask = -1;

    [Description("0 walks through other agents; any other value steps aside for them")]
    public int Avoidance = 1;

    [Description("whether the agent itself moves and turns its object")]
    public bool MovesObject, TurnsObject;

    readonly List<Vector3> corners = [];
    int corner, seenVersion;
    Vector3 destination;
    float walkedSinceLook;
    bool isStopped, isOffPath;

    /// <summary>Raised in the frame after cells of the grid have changed.</summary>
    public event Action? GroundChanged;

    /// <summary>Raised when the way has been blocked and there is no other. The agent then stands.</summary>
    public event Action? PathLost;

    /// <summary>Where the agent is now. Its owner moves the object there, unless <see cref="MovesObject"/> is set.</summary>
    public Vector3 NextPosition { get; private set; }

    /// <summary>Its movement in this frame, in units a second.</summary>
    public Vector3 Velocity { get; private set; }

    /// <summary>Whether it is enabled and on open ground or near it.</summary>
    public bool IsOnMesh { get; private set; }

    /// <summary>Always false, because a way is found inside <see cref="SetDestination"/>.</summary>
    public bool PathPending => false;

    /// <summary>Whether there is a way left to go.</summary>
    public bool HasPath => corner < corners.Count;

    /// <summary>The length of the rest of the way.</summary>
    public float RemainingDistance
    {
        get
        {
            float sum = 0;
            for (int i = corner; i < corners.Count; i++)
                sum += Vector3.Distance(i == corner ? NextPosition : corners[i - 1], corners[i]);
            return sum;
        }
    }

    /// <summary>Finds the open point that is nearest to a point, within a range.</summary>
    public static bool Sample(Vector3 point, float range, int mask, out Vector3 found)
    {
        found = point;
        return NavGrid.Current?.Sample(point, range, mask, out found) ?? true;
    }

    /// <summary>The same, but a point in a pocket of a few cells is also replaced when there is better ground near it.</summary>
    public static bool SampleWide(Vector3 point, float range, int mask, out Vector3 found)
    {
        found = point;
        return NavGrid.Current?.SampleWide(point, range, mask, out found) ?? true;
    }

    /// <summary>Puts the agent at a point and forgets its way. Returns false when no open ground is near.</summary>
    public bool Warp(Vector3 point)
    {
        corners.Clear();
        (NextPosition, Velocity) = (point, Vector3.Zero);
        if (MovesObject)
            Transform.Position = point;
        return IsOnMesh = IsActiveAndEnabled && Sample(point, Reach, AreaMask, out _);
    }

    /// <summary>Returns false when there is no way to the point or to open ground near it.</summary>
    public bool SetDestination(Vector3 point)
    {
        corners.Clear();
        (destination, corner) = (point, 0);
        if (!IsOnMesh || !float.IsFinite(point.X + point.Z))
            return false;
        if (NavGrid.Current is { } grid)
            return grid.FindPath(NextPosition, point, Reach, AreaMask, corners);
        corners.Add(point);
        return true;
    }

    /// <summary>Holds the agent until <see cref="Release"/>. It keeps its way.</summary>
    public void Stop() => (isStopped, Velocity) = (true, Vector3.Zero);

    /// <summary>Lets a stopped agent go on.</summary>
    public void Release() => isStopped = false;

    protected override void WhenEnabled()
    {
        enabledAgents.Add(this);
        Warp(Transform.Position);
    }

    protected override void WhenDisabled()
    {
        enabledAgents.Remove(this);
        Warp(NextPosition);
    }

    protected override void EveryFrame()
    {
        if (NavGrid.Current is { } grid && grid.Version != seenVersion)
        {
            seenVersion = grid.Version;
            GroundChanged?.Invoke();
            if (HasPath && !IsWayClear(grid) && !SetDestination(destination))
                PathLost?.Invoke();
        }
        Velocity = Vector3.Zero;
        if (HasPath && !isStopped && FrameTime.Delta > 0)
            Advance();
    }

    void Advance()
    {
        var from = NextPosition;
        float step = Speed * FrameTime.Delta;
        var position = from;
        walkedSinceLook += step;
        bool looks = Avoidance != 0 && (isOffPath || walkedSinceLook >= LookEvery);
        if (looks)
            walkedSinceLook %= LookEvery;
        if (looks && IsGoalTaken())
        {
            corners.Clear();
            return;
        }
        if (looks && StepAside(step) is { } aside)
            (position, isOffPath) = (aside, true);
        else
        {
            // The straight line back from a step aside may cut the corner of a building.
            if (isOffPath && NavGrid.Current?.IsClear(position, corners[corner], AreaMask) == false)
                SetDestination(destination);
            isOffPath = false;
            for (; HasPath && Vector3.Distance(position, corners[corner]) is var distance && distance <= step; corner++)
                (position, step) = (corners[corner], step - distance);
            if (HasPath)
                position = Maths.MoveToward(position, corners[corner], step);
        }
        (NextPosition, Velocity) = (position, (position - from) / FrameTime.Delta);
        if (StoppingDistance > 0 && RemainingDistance <= StoppingDistance)
            corners.Clear();
        if (MovesObject)
            Transform.Position = position;
        if (TurnsObject && position != from)
            Transform.Rotation = Maths.LookRotation(position - from);
    }

    /// <summary>Whether it has come up to an agent that stands where its way ends.</summary>
    bool IsGoalTaken()
    {
        var goal = corners[^1];
        if (Vector3.Distance(NextPosition, goal) > Radius * 6)
            return false;
        foreach (var other in enabledAgents)
            if (!other.HasPath && other.Avoidance != 0 && Vector3.Distance(other.NextPosition, goal) < Radius + other.Radius
                && Vector3.Distance(other.NextPosition, NextPosition) < Radius + other.Radius + 2 * LookEvery)
                return true;
        return false;
    }

    /// <summary>Returns a step that leads past the agent in the way, or null when nobody is in the way or there is no room.</summary>
    Vector3? StepAside(float step)
    {
        var way = corners[corner] - NextPosition;
        float length = way.Length();
        if (length < Radius + step)
            return null;
        var (position, ahead) = (NextPosition, way / length);
        var right = new Vector3(ahead.Z, 0, -ahead.X);
        foreach (var other in enabledAgents)
        {
            var offset = other.NextPosition - position;
            float room = Radius + other.Radius, along = Vector3.Dot(offset, ahead);
            if (along <= 0 || along > room * LookAhead || along > length + room)
                continue;
            float across = Vector3.Dot(offset, right);
            if (Math.Abs(across) >= room || other.Avoidance == 0)
                continue;
            // Two that meet head on both keep to their right.
            var side = across > 0.01f ? -right : right;
            var next = position + Vector3.Normalize(ahead + side * 0.6f) * step;
            if (NavGrid.Current?.IsClear(position, next + side * 0.1f, AreaMask) ?? true)
                return next;
        }
        return null;
    }

    bool IsWayClear(NavGrid grid)
    {
        for (int i = corner; i < corners.Count; i++)
            if (!grid.IsClear(i == corner ? NextPosition : corners[i - 1], corners[i], AreaMask))
                return false;
        return true;
    }
}
