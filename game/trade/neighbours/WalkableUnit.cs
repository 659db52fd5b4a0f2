/*
 * Takes a town unit through a cycle of walk, stop and rest. RandomMove starts a walk and the tests
 * for being stuck; OnStop ends it and schedules the next one. Both share the single pending step
 * in nextStep, so a planned rest replaces a planned test. IsMoving marks a walk begun here, and
 * IsTarget holds the unit still while its window is open. Init must supply the owner first, and
 * DeInit takes the handlers off again.
 */
namespace Vantor.Game;

/// <summary>Lets a character wander between the spots that <see cref="WalkTargets"/> has for its type. In the state IDLE it stands still.</summary>
public class WalkableUnit : SceneComponent, IEntityView
{
    const float FirstRest = 1, RestAfterWindow = 4;

    [Stored] TownUnit townUnit;
    [Stored, Description("it prefers the spots on open land")] bool checkArea = true;
    [Stored, Description("it begins at one of its spots")] bool warpOnInit;
    [Stored, Description("a tap ends its walk")] bool stopOnClick;
    [Stored, Description("the seconds between two tests of whether it is stuck")] byte cooldownCheckPosition = 2;
    [Stored, Description("it is stuck when it has moved less than this between two tests")] float tolerance = 0.1f;
    [Stored, Description("more seconds before the first test of a walk")] byte delayFirstCall = 5;

    EntityBase owner;
    WindowBase openWindow;
    Vector3 lastPositionMark;
    Coroutine nextStep;
    bool hasComplained;

    public bool IsMoving { get; private set; }

    /// <summary>Its window is open.</summary>
    public bool IsTarget { get; private set; }

    public WalkTargets.UnitPoints unitPoints => WalkTargets.GetUnitPoints(owner.EntityData);

    public void Init(EntityBase entity, EntityData entityData)
    {
        owner = entity;
        if (entity == null)
            return;
        // A builder gets no other handler than OnPlaced, so stops, states and windows do not set
        // it wandering.
        if (entity is EntityBuilder builder)
        {
            builder.OnPlaced += OnPlaced;
            return;
        }
        WindowBase.OnOpened += OnOpenEntityWindow;
        WindowBase.OnClosed += OnCloseWindow;
        townUnit.OnStop += OnStop;
        entity.OnStateChangedEvent += OnStateChanged;
        if (stopOnClick)
            entity.GetData<ComponentMapObjectData>().OnSelectFirst += StopOnClick;
        WarpIfWanted();
    }

    public void DeInit(EntityBase entity, EntityData entityData)
    {
        // WhenDestroyed also comes here after an earlier DeInit, which has left the owner null;
        // there is then nothing to undo.
        if (ReferenceEquals(owner, null))
            return;
        if (owner is EntityBuilder builder)
            builder.OnPlaced -= OnPlaced;
        // Removing a handler that was never added does nothing, so builders and units without
        // stopOnClick need no test here.
        WindowBase.OnOpened -= OnOpenEntityWindow;
        WindowBase.OnClosed -= OnCloseWindow;
        townUnit.OnStop -= OnStop;
        owner.OnStateChangedEvent -= OnStateChanged;
        owner.GetData<ComponentMapObjectData>().OnSelectFirst -= StopOnClick;
        StopAllCoroutines();
        (owner, IsMoving, IsTarget) = (null, false, false);
    }

    /// <summary>
    /// The type must have spots; RandomMove and WarpIfWanted test unitPoints before they call this.
    /// </summary>
    public Vector3 RandomPoint() => checkArea ? unitPoints.GetRandomAvailablePoint() : unitPoints.GetRandomPoint();

    public void Warp(Vector3 point) => Transform.Position = point;

    public void RandomMove()
    {
        if (IsTarget || owner.CurrentEntityState == EntityState.IDLE)
            return;
        if (unitPoints == null)
        {
            if (!hasComplained)
                EngineLog.Warning($"The character {owner.name} has no place to walk to.", this);
            hasComplained = true;
            return;
        }
        // While this is false, OnStop ignores a stop that Move raises for the previous walk.
        IsMoving = false;
        townUnit.Move(StandingRoom.Near(RandomPoint(), townUnit));
        IsMoving = true;
        // With the default values the first test comes after 5 + 2 = 7 seconds, and later ones
        // every 2.
        Schedule(CheckPosition, delayFirstCall + cooldownCheckPosition);
    }

    protected override void WhenDestroyed() => DeInit(owner, null);

    void Schedule(Action step, float seconds)
    {
        this.StopCoroutine(ref nextStep);
        nextStep = this.CallTimeout(step, seconds);
    }

    void CheckPosition()
    {
        var isStuck = Vector3.Distance(lastPositionMark, Transform.LocalPosition) < tolerance;
        lastPositionMark = Transform.LocalPosition;
        // Must come before Stop: the rest that OnStop schedules then replaces this test, whereas
        // the reverse order would cancel the rest.
        Schedule(CheckPosition, cooldownCheckPosition);
        if (isStuck)
            townUnit.Stop();
    }

    void WarpIfWanted()
    {
        if (warpOnInit && unitPoints != null)
            Warp(StandingRoom.Near(RandomPoint(), townUnit));
    }

    // The entity also raises this when its view has been created.
    void OnStateChanged(EntityBase entity, EntityState state)
    {
        // A walk under way goes on; RandomMove looks at the state itself before the next one.
        if (!IsMoving)
            Schedule(RandomMove, FirstRest);
    }

    void OnPlaced()
    {
        ((EntityBuilder)owner).OnPlaced -= OnPlaced;
        WarpIfWanted();
        townUnit.Stop();
    }

    void OnStop(Unit unit)
    {
        if (!IsMoving)
            return;
        IsMoving = false;
        Schedule(RandomMove, Dice.Range(unit.WaitMin, unit.WaitMax));
    }

    bool StopOnClick(bool isOwner)
    {
        townUnit.Stop();
        return !isOwner;
    }

    /// <summary>
    /// Only the window's first target counts, matched by ID. A window without targets gives false.
    /// </summary>
    bool IsItsWindow(WindowBase window) => (window as ITargetedWindow)?.GetTargets() is [var first, ..] && first != null && first.ID == owner.ID;

    void OnOpenEntityWindow(WindowBase window)
    {
        if (!IsItsWindow(window))
            return;
        (IsTarget, openWindow) = (true, window);
        // IsTarget is already set, so a RandomMove that this stop schedules returns without
        // walking.
        townUnit.Stop();
    }

    // A window that has closed may have forgotten its targets already.
    void OnCloseWindow(WindowBase window)
    {
        if (!IsTarget || window != openWindow)
            return;
        IsTarget = false;
        // Restarts the cycle, since a RandomMove that ran while the window was open has scheduled
        // nothing further.
        Schedule(RandomMove, RestAfterWindow);
    }
}
