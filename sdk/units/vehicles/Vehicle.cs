namespace Vantor.SDK;

/// <summary>
/// Drives away from its building along a curve and comes back by itself. It cannot be tapped while it drives. A new vehicle waits at the
/// far end of <see cref="PathIn"/> until it is summoned.
/// </summary>
public partial class Vehicle : SceneComponent, IEntityView, ITemplateLoaded
{
    const float StartDelay = 0.5f;

    /// <summary>The first vehicle of each class.</summary>
    public static readonly Dictionary<Type, Vehicle> Vehicles = [];

    [Description("the way home, from its far end")]
    public BezierPath PathIn;

    [Description("left out, PathIn in reverse")]
    public BezierPath PathOut;

    [Description("the way home after a speed-up; left out, PathIn")]
    public BezierPath PathSpeedUp;

    [Description("the way of its first appearance")]
    public BezierPath PathFirst;

    [Description("cells a second")]
    public float SpeedNormal = 5, SpeedFast = 5;

    [Description("how many thirtieths of a second OnMove looks ahead")]
    public float kInertial;

    [Description("switched off while it drives; left out, all on and below its object")]
    public List<HitShape> Colliders = [];

    IVehicleMoveReactor[] Reactors = [];
    Coroutine pathRoutine;

    /// <summary>The drive that has not ended yet, or null.</summary>
    PathData ordered;

    /// <summary>Raised when it has come home.</summary>
    public event Action OnReturnEvent;

    public EntityBase Owner { get; private set; }

    /// <summary>It is at home and can be sent.</summary>
    public bool Available { get; protected set; }

    /// <summary>Only derived classes set it; it is cleared at the start and the end of every drive.</summary>
    public bool IsMoving { get; protected set; }

    public bool IsSpeedUp { get; protected set; }
    public bool IsGoingOut { get; protected set; }

    protected Easing.EaseFunction PathEasing { get; set; } = Easing.easeInOutSine;
    protected PathData PathInCache { get; private set; }
    protected PathData PathOutCache { get; private set; }
    protected PathData PathSpeedUpCache { get; private set; }

    public static Quaternion Interp(Transform from, Transform to, float amount) => Interp(from.Rotation, to.Rotation, amount);

    public static Quaternion Interp(Quaternion from, Quaternion to, float amount) => Quaternion.Slerp(from, to, Math.Clamp(amount, 0, 1));

    public virtual void Init(EntityBase entity, EntityData data) => Owner = entity;

    public virtual void PlayFirstAppearance() => Set(Prepare(PathFirst));

    public virtual void Send(Vector3 target) => Send();

    public virtual void Send(string target) => Send();

    public void Send()
    {
        if (!Available)
            return;
        IsGoingOut = true;
        Set(PathOutCache);
    }

    /// <summary>Calls it home, also from its way out.</summary>
    public void Summon()
    {
        if (Available)
            return;
        IsGoingOut = false;
        Set(IsSpeedUp ? PathSpeedUpCache : PathInCache);
    }

    /// <summary>Puts it at home without raising the event. A drive that is running goes on.</summary>
    public virtual void SummonInstant()
    {
        if (PathInCache == null)
            return;
        IsGoingOut = false;
        Transform.Position = PathInCache.GetAtPos(1);
        FinishPath(PathInCache);
        EnableColliders(true);
    }

    public virtual void SpeedUp(float customSpeed = 0)
    {
        IsSpeedUp = true;
        Summon();
    }

    /// <summary>Starts a drive in place of the present one. Nothing happens without a path.</summary>
    public virtual void Set(PathData data)
    {
        if (data == null)
            return;
        ordered = data;
        this.StartCoroutine(Drive(data), ref pathRoutine);
    }

    /// <summary>A trip out starts slowly, and a trip home ends slowly.</summary>
    public float EaseFunc(float start, float end, float value) =>
        float.Lerp(IsGoingOut ? Easing.easeInSine(start, end, value) : Easing.easeOutSine(start, end, value), value, 0.25f);

    /// <summary>Turns the vehicle about the vertical axis until it faces along the start of the path.</summary>
    public IEnumerator RotateTowardPathRoutine(PathData data, bool instant)
    {
        var direction = data.IsReversed ? data.Path[^2] - data.Path[^1] : data.Path[1] - data.Path[0];
        var (start, target) = (Transform.Euler.Y, Maths.ToEuler(Maths.LookRotation(direction.SetY(0))).Y);
        var turn = ((target - start) % 360 + 360) % 360;
        if (turn > 180)
            turn -= 360;
        var rate = MathF.Min(90 / (MathF.Abs(turn) + 1), 4);
        for (var done = instant ? 1f : 0; done < 1;)
        {
            done = MathF.Min(done + FrameTime.Delta * rate, 1);
            Transform.Euler = new(0, start + Easing.easeInOutSine(0, 1, done) * turn, 0);
            yield return null;
        }
        Transform.Euler = new(0, target, 0);
    }

    void ITemplateLoaded.TemplateLoaded()
    {
        if (Colliders.Count == 0)
            Colliders = SceneObject.GetAllBelow<HitShape>(true);
    }

    /// <summary>Runs to its end before the vehicle starts to move.</summary>
    protected virtual IEnumerator StartPathPrepareRoutine(PathData data)
    {
        yield return null;
    }

    protected virtual void OnPathBegin(PathData data) { }

    protected virtual void OnMove(Transform transform, Vector3 previous, Vector3 current, Quaternion rotation) { }

    protected virtual void OnMove(Transform transform, Vector3 previous, Vector3 current, Vector3 lookAhead, Quaternion rotation) =>
        OnMove(transform, previous, current, rotation);

    protected virtual void OnAway() => Summon();

    protected virtual void OnReturn() => OnReturnEvent.Execute();

    protected override void WhenCreated()
    {
        PathEasing = EaseFunc;
        Reactors = [.. SceneObject.GetAllBelow<IVehicleMoveReactor>(true)];
        Array.Reverse(Reactors);
        Vehicles.TryAdd(GetType(), this);
        if (PathIn == null)
            EngineLog.Error("Path is null for " + ObjectName, this);
        PathInCache = Prepare(PathIn);
        if (PathInCache == null)
            return;
        PathOutCache = Prepare(PathOut) ?? new(PathIn.ReverseNodes());
        PathSpeedUpCache = Prepare(PathSpeedUp) ?? PathInCache;
        Transform.Position = PathIn[0];
    }

    // It does not drive while it is hidden, for example by the tent over its building, so it begins anew.
    protected override void WhenEnabled() => Set(ordered);

    protected override void WhenDestroyed()
    {
        Owner = null;
        if (ReferenceEquals(Vehicles.GetValueOrDefault(GetType()), this))
            Vehicles.Remove(GetType());
    }

    PathData Prepare(BezierPath path)
    {
        if (path == null)
            return null;
        if (path.Count >= 2)
            return new(path.Nodes);
        EngineLog.Error($"The path '{path.ObjectName}' of {ObjectName} needs at least two points.", this);
        return null;
    }

    IEnumerator Drive(PathData data)
    {
        yield return Yield.Seconds(StartDelay);
        (Available, IsMoving) = (false, false);
        EnableColliders(false);
        OnPathBegin(data);
        foreach (var reactor in Reactors)
            reactor.PathBegin(data);
        yield return StartPathPrepareRoutine(data);

        var rate = (IsSpeedUp ? SpeedFast : SpeedNormal) / MathF.Max(data.Length, 0.001f);
        var (start, end) = data.IsReversed ? (1f, 0f) : (0f, 1f);
        for (var progress = 0f; ; progress = MathF.Min(progress + FrameTime.Delta * rate, 1))
        {
            var position = PathEasing(start, end, progress);
            var (previous, current, rotation) = (Transform.Position, data.GetAtPos(position), data.GetRotation(position));
            var lookAhead = data.GetAtPos(PathEasing(start, end, MathF.Min(progress + kInertial * 0.033f * rate, 1)));
            Transform.Position = Vector3.Lerp(previous, current, 0.9f);
            OnMove(Transform, previous, current, lookAhead, rotation);
            foreach (var reactor in Reactors)
                reactor.OnMove(Transform.Parent, previous, current, rotation);
            if (progress >= 1)
                break;
            yield return null;
        }
        (pathRoutine, ordered) = (null, null);
        FinishPath(data);
        if (IsGoingOut)
            OnAway();
        else
        {
            EnableColliders(true);
            OnReturn();
        }
    }

    void FinishPath(PathData data)
    {
        foreach (var reactor in Reactors)
            reactor.PathDone(data);
        (IsMoving, IsSpeedUp, Available) = (false, false, !IsGoingOut);
    }

    void EnableColliders(bool isEnabled)
    {
        foreach (var shape in Colliders)
            if (shape != null)
                shape.Enabled = isEnabled;
    }
}
