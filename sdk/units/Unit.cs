namespace Vantor.SDK;

/// <summary>
/// The walking part of a character or an animal. It moves its object in world coordinates and tells its appearance when it walks and
/// stands. It does one walk at a time; starting another stops the first.
/// </summary>
public partial class Unit : SceneComponent, IEntityView, IEarlyEntityView, IDisableInGUI
{
    /// <summary>A unit has arrived when it is this close to its destination.</summary>
    public const float MoveStopThreshold = 0.2f;

    [Stored, Description("left out, the first appearance on or below the object")]
    SceneComponent appearanceSerialized;

    [Stored, Description("x and y are the size of the rectangle in which it wanders when it has no waypoints")]
    Vector3 defaultPathDistance = Vector3.One;

    [Description("cells a second")]
    public float Speed = 1;

    [Description("the width of its body; other units do not choose a resting place inside it")]
    public float Size = 0.5f;

    [Description("the least and the most seconds of rest between the points of a walk")]
    public float WaitMin = 1.5f, WaitMax = 4.5f;

    IUnitAppearance appearance;
    UnitPathPosition _usedPoint;
    Coroutine moveRoutine, pauseTimer;
    Action<Unit> onStop;
    Vector3 destination;
    bool isInitialized, hasComplained;

    /// <summary>Raised at the start of each leg, with its destination.</summary>
    public event Action<Unit, Vector3> OnStart;

    /// <summary>Raised whenever the unit comes to a stand. Handlers that are added or removed while it is raised are not kept.</summary>
    public event Action<Unit> OnStop { add => onStop += value; remove => onStop -= value; }

    /// <summary>Raised when the whole walk has ended or was stopped.</summary>
    public event Action<Unit> OnMoveStop;

    /// <summary>The view of its entity, or null.</summary>
    public EntityView View { get; private set; }

    /// <summary>The direction of the present step; zero while it stands.</summary>
    public Vector3 MoveVector { get; private set; }

    /// <summary>False while it rests between the points of a walk.</summary>
    public bool IsMoving { get; private set; }

    /// <summary>Where it stands, or will stand next.</summary>
    public Vector3 RestingPlace => IsMoving ? destination : Transform.Position;

    /// <summary>A paused unit stands, and goes on with its walk afterwards. Switching the unit off does not end the pause.</summary>
    public virtual bool IsPaused { get; set; }

    public bool IsMoveRoutineActive => moveRoutine != null;
    public bool CanStartMoveRoutine => IsActiveAndEnabled && !IsMoveRoutineActive;

    public IUnitAppearance Appearance
    {
        get => appearance;
        set
        {
            var old = appearance;
            appearance = value;
            old?.OnUnassigned(this);
            value?.OnAssigned(this);
            if (value != null)
                old?.OnSwapped(value);
        }
    }

    /// <summary>The waypoint that it has reserved, or null.</summary>
    public UnitPathPosition UsedPoint
    {
        get => _usedPoint;
        set
        {
            if (_usedPoint != null)
                _usedPoint.Users--;
            _usedPoint = value;
            if (value != null)
                value.Users++;
        }
    }

    public virtual void InitEarly(EntityBase entity, EntityData data)
    {
        View = entity.ViewObject;
        InitEarly();
    }

    public virtual void Init(EntityBase entity, EntityData data)
    {
        if (entity == null)
            return;
        View = entity.ViewObject;
        Init();
    }

    public virtual void InitEarly() { }

    public virtual void Init()
    {
        if (appearanceSerialized != null)
            appearance = appearanceSerialized as IUnitAppearance;
        appearance ??= SceneObject.GetBelow<IUnitAppearance>(true);
        appearance?.OnAssigned(this);
        isInitialized = true;
    }

    public virtual void MoveStart(Vector3 destination)
    {
        this.destination = destination;
        MoveVector = Maths.Normalize(destination - Transform.Position);
        IsMoving = true;
        appearance?.OnMove(destination, 1);
        OnStart?.Invoke(this, destination);
    }

    /// <summary>Walks for one frame. Returns true when the unit has arrived.</summary>
    public virtual bool MoveStep(Vector3 destination, float speed)
    {
        if (!IsMoving)
            return true;
        appearance?.OnMove(destination, speed / Speed);
        var position = Maths.MoveToward(Transform.Position, destination, FrameTime.Delta * speed);
        Transform.Position = position;
        MoveVector = Maths.Normalize(destination - position);
        return Vector3.Distance(position, destination) <= MoveStopThreshold;
    }

    public virtual void MoveStop()
    {
        (IsMoving, MoveVector, UsedPoint) = (false, Vector3.Zero, null);
        appearance?.OnStop();
        var handlers = onStop;
        onStop = null;
        try
        {
            handlers?.Invoke(this);
        }
        finally
        {
            onStop = handlers;
        }
    }

    /// <summary>Ends the walk, if there is one.</summary>
    public virtual void Stop()
    {
        if (!this.StopCoroutine(ref moveRoutine))
            return;
        MoveStop();
        OnMoveStop?.Invoke(this);
    }

    /// <summary>Calls back when the walk ends. For a unit that stands, it calls back at once and returns true.</summary>
    public bool WaitForStop(Action<Unit> callback)
    {
        if (IsMoving)
        {
            OnMoveStop += CallOnce;
            return false;
        }
        callback(this);
        return true;

        void CallOnce(Unit unit)
        {
            OnMoveStop -= CallOnce;
            callback(unit);
        }
    }

    public void Pause(float seconds)
    {
        this.StopCoroutine(ref pauseTimer);
        IsPaused = true;
        pauseTimer = this.CallTimeout(() => IsPaused = false, seconds);
    }

    /// <summary>The units that this one keeps clear of, or null.</summary>
    public virtual List<Unit> GetOthers() => null;

    public bool IsPositionFree(Vector3 position) => IsPositionFree(position, GetOthers());

    public bool IsPositionFree(Vector3 position, List<Unit> others)
    {
        if (others == null)
            return true;
        foreach (var other in others)
            if (other != null && (View == null || other.SceneObject != View.SceneObject)
                && Vector3.DistanceSquared(other.Transform.Position, position) < Size * Size * 0.2f)
                return false;
        return true;
    }

    public (bool IsBlocked, float Distance) DoLocalAvoidance() => DoLocalAvoidance(GetOthers());

    /// <summary>Tells whether another unit is in the way. A waypoint leg that stays blocked is given up.</summary>
    public virtual (bool IsBlocked, float Distance) DoLocalAvoidance(List<Unit> others) => (false, 0);

    public float GetRandomWaitTime() => GetRandomWaitTime(Dice.Range(WaitMin, WaitMax));

    /// <summary>Changes a wait so that it ends with a cycle of the present animation.</summary>
    public float GetRandomWaitTime(float seconds)
    {
        var cycle = appearance?.CurrentAnimationTime ?? 0;
        if (cycle <= 0)
            return seconds;
        var left = appearance.CurrentAnimationTimeLeft;
        return left + cycle * Maths.Round(MathF.Max(seconds - left, 0));
    }

    protected override void WhenCreated()
    {
        // A copy that stands in a window is disabled, and must not look for ground to stand on.
        if (isInitialized || !Enabled)
            return;
        InitEarly();
        Init();
    }

    protected override void WhenDisabled()
    {
        Stop();
        this.StopCoroutine(ref pauseTimer);
        (UsedPoint, IsMoving) = (null, false);
    }

    protected override void WhenDestroyed()
    {
        appearance?.OnUnassigned(this);
        View = null;
    }

    /// <summary>Logs only the first problem of a unit, because its owner may try the same walk again and again.</summary>
    protected void Complain(string problem)
    {
        if (!hasComplained)
            EngineLog.Warning($"The unit '{ObjectName}' {problem}.", this);
        hasComplained = true;
    }
}
