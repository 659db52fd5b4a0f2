namespace Vantor.Engine;

/// <summary>Moves its object at an even speed along a smooth curve through waypoints.</summary>
public sealed class PathMover : SceneComponent
{
    /// <summary>The curve between two waypoints is measured and driven as so many straight pieces.</summary>
    const int Pieces = 16;

    [Description("its children are the waypoints, in their order")]
    public Transform? Path;

    [Description("units a second")]
    public float Speed = 1;

    [Description("is turned to look along the way; left out, nothing turns")]
    public Transform? RotationTarget;

    Vector3[] points = [];
    float[] distances = [];
    float gone;
    int piece, run;

    /// <summary>Raised inside <see cref="Start"/>.</summary>
    public event Action? Started;

    /// <summary>Raised with the index of each waypoint after the first, also when one frame passes several.</summary>
    public event Action<int>? WaypointPassed;

    /// <summary>Raised at the last waypoint, but not by <see cref="Stop"/>.</summary>
    public event Action? Ended;

    /// <summary>Whether it is on its way.</summary>
    public bool IsPlaying { get; private set; }

    /// <summary>The length of the curve that was last started.</summary>
    public float Length => distances.Length == 0 ? 0 : distances[^1];

    /// <summary>The share of the way that lies behind it, from 0 to 1.</summary>
    public float Done => Length > 0 ? gone / Length : 0;

    /// <summary>Puts the object on the first waypoint and sets off. A path with fewer than two waypoints is logged and not started.</summary>
    public void Start()
    {
        Stop();
        if (Path == null || Path.ChildCount < 2)
        {
            EngineLog.Error($"The path of '{ObjectName}' needs at least two waypoints.", this);
            return;
        }
        Measure(Path);
        (gone, piece, IsPlaying) = (0, 0, true);
        Place();
        Started?.Invoke();
    }

    /// <summary>Leaves the object where it is.</summary>
    public void Stop() => (IsPlaying, run) = (false, run + 1);

    /// <summary>Takes effect in the next frame, also in the middle of the way.</summary>
    public void ChangeSpeed(float speed) => Speed = speed;

    protected override void EveryFrame()
    {
        if (!IsPlaying)
            return;
        int thisRun = run, passed = piece / Pieces;
        gone = Math.Min(gone + Math.Max(Speed, 0) * FrameTime.Delta, Length);
        while (piece < points.Length - 1 && distances[piece + 1] <= gone)
            piece++;
        Place();
        // A handler may stop the mover or start it on another path.
        for (int waypoint = passed + 1; run == thisRun && waypoint <= piece / Pieces; waypoint++)
            WaypointPassed?.Invoke(waypoint);
        if (run != thisRun || gone < Length)
            return;
        Stop();
        Ended?.Invoke();
    }

    void Measure(Transform path)
    {
        var waypoints = new Vector3[path.ChildCount];
        for (int i = 0; i < waypoints.Length; i++)
            waypoints[i] = path.Child(i).Position;
        var controls = Maths.SplineControls(waypoints);
        int last = (waypoints.Length - 1) * Pieces;
        (points, distances) = (new Vector3[last + 1], new float[last + 1]);
        for (int i = 0; i <= last; i++)
        {
            points[i] = Maths.Spline(controls, i / (float)last);
            if (i > 0)
                distances[i] = distances[i - 1] + Vector3.Distance(points[i - 1], points[i]);
        }
    }

    void Place()
    {
        int from = Math.Min(piece, points.Length - 2);
        Transform.Position = Maths.MoveToward(points[from], points[from + 1], gone - distances[from]);
        if (RotationTarget != null && points[from + 1] != points[from])
            RotationTarget.Rotation = Maths.LookRotation(points[from + 1] - points[from]);
    }
}
