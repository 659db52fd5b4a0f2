namespace Vantor.Game;

/// <summary>Shows whether an animal is hungry, fed or ready. A fed animal wanders between the waypoints of its yard.</summary>
public class AnimalViewController : SceneComponent, IEntityView
{
    /// <summary>About as long as a walk across a yard.</summary>
    const float TurnSeconds = 3;

    static readonly int IsHungry = Maths.Hash("IsHungry"), IsReady = Maths.Hash("IsReady");
    static readonly int Collect = Maths.Hash("Collect"), Click = Maths.Hash("Click"), Feed = Maths.Hash("Feed"), Idle = Maths.Hash("Idle");

    [Stored] Animator anim;

    [Stored, Sound, Description("plays when the animal is fed")]
    string startSound = "pop";

    EntityAnimal owner;
    Unit unit;
    MapObject parentMapObject;
    EntityState? lastState;

    public void Init(EntityBase entity, EntityData entityData)
    {
        Release();
        if (entity is not EntityAnimal animal)
            return;
        var mapObject = animal.MapObjectData.mapObject;
        unit = mapObject != null ? mapObject.SceneObject.GetBelow<Unit>(true) : null;
        if (unit == null || anim == null)
        {
            EngineLog.Error($"[AnimalViewController: {ObjectName}] {(unit == null ? "Не найден юнит" : "Не найден аниматор")}", this);
            return;
        }
        owner = animal;
        owner.OnStateChangedEvent += OnStateChanged;
        owner.OnCollected += OnCollected;
        owner.MapObjectData.OnSelectSecond += OnSelected;
        Map.OnDragStart += OnDragStart;
        Map.OnDragFinalize += OnDragFinished;
        OnCollected();
    }

    protected override void WhenEnabled()
    {
        if (owner != null && lastState is { } state)
            Show(state);
    }

    protected override void WhenStarted()
    {
        if (owner != null && lastState != EntityState.PRODUCE)
            Stand();
    }

    protected override void WhenDestroyed() => Release();

    void Release()
    {
        FollowFlipOf(null);
        if (ReferenceEquals(owner, null))
            return;
        owner.OnStateChangedEvent -= OnStateChanged;
        owner.OnCollected -= OnCollected;
        owner.MapObjectData.OnSelectSecond -= OnSelected;
        Map.OnDragStart -= OnDragStart;
        Map.OnDragFinalize -= OnDragFinished;
        owner = null;
    }

    void OnStateChanged(EntityBase entity, EntityState state)
    {
        // A view that is only being created for a fed animal stays silent.
        if (state == EntityState.PRODUCE && lastState != state && !owner.IsInitializing && owner.Player.Loaded)
            Sound.Play(startSound, Transform.Position);
        if (state == EntityState.IDLE && lastState == EntityState.PRODUCE)
            this.StartCoroutineSafe(MakeRoom());
        lastState = state;
        Show(state);
    }

    void Show(EntityState state)
    {
        FollowFlipOf(owner.Yard != null ? owner.Yard.GetViewComponent<MapObject>() : null);
        switch (state)
        {
            case EntityState.NONE or EntityState.IDLE:
                Stand();
                SetMood(!owner.jobs.GotDrop(), owner.jobs.GotDrop());
                anim.SetTrigger(Idle);
                break;
            case EntityState.PRODUCE:
                SetMood(false, false);
                anim.SetTrigger(Feed);
                Wander();
                break;
            case EntityState.STATIC:
                Stand();
                SetMood(false, false);
                break;
        }
    }

    void SetMood(bool isHungry, bool isReady)
    {
        anim.SetBool(IsHungry, isHungry);
        anim.SetBool(IsReady, isReady);
    }

    /// <summary>A standing animal reserves its waypoint, so that the others choose another.</summary>
    void Stand()
    {
        unit.Stop();
        Reserve();
    }

    void Reserve()
    {
        if (unit.IsActiveAndEnabled && owner.Yard != null)
            unit.UsedPoint = owner.Yard.GetPath()?.GetNearest(Transform.Position);
    }

    /// <summary>A job may end while the animal passes another. It then steps away; the animals take turns, so that no two choose one place.</summary>
    IEnumerator MakeRoom()
    {
        if (owner.Yard == null)
            yield break;
        yield return Yield.Seconds(owner.Yard.Units.IndexOf(owner) * TurnSeconds);
        if (owner != null && !unit.IsMoveRoutineActive && Map.DraggedObject == null && !unit.IsPositionFree(Transform.Position))
            unit.Move(owner.Yard.GetYardPosition(owner));
    }

    void Wander()
    {
        if (owner.Yard == null || (parentMapObject != null && ReferenceEquals(Map.DraggedObject, parentMapObject)))
            return;
        unit.MoveAround(owner.Yard.GetPath());
        // The walk begins in the next frame. Until then another animal must not choose this one's waypoint.
        Reserve();
    }

    void FollowFlipOf(MapObject yard)
    {
        if (ReferenceEquals(yard, parentMapObject))
            return;
        if (!ReferenceEquals(parentMapObject, null))
            parentMapObject.OnFlipChanged -= OnFlipChanged;
        parentMapObject = yard;
        if (yard == null)
            return;
        yard.OnFlipChanged += OnFlipChanged;
        OnFlipChanged(yard, yard.IsFlipped);
    }

    void OnFlipChanged(MapObject yard, bool isFlipped)
    {
        if (unit.Appearance is UnitAppearance appearance)
            appearance.IsFlipped = isFlipped;
    }

    void OnCollected()
    {
        SetMood(true, false);
        anim.SetTrigger(Collect);
    }

    void OnSelected(bool isCurrent) => anim.SetTrigger(Click);

    void OnDragStart(IMapObject dragged)
    {
        if (ReferenceEquals(dragged, parentMapObject))
            Stand();
    }

    void OnDragFinished(IMapObject dragged)
    {
        if (ReferenceEquals(dragged, parentMapObject) && owner.CurrentEntityState == EntityState.PRODUCE && owner.Yard != null)
            unit.MoveAround(owner.Yard.GetPath());
    }
}
