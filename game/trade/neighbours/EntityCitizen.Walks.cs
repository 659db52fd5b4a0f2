namespace Vantor.Game;

// With a request a citizen stops in front of each building. Without one it goes inside for a while.
public partial class EntityCitizen
{
    const int SecondsAtDoor = 2;
    const float LeastSecondsInside = 9, MostSecondsInside = 20, JoySeconds = 5, RetrySeconds = 0.5f;

    /// <summary>A walk that ends further from the door than this has not reached it.</summary>
    const float DoorReach = 1.5f;

    static readonly StringHashed[] joyAnims = ["Joy1", "Joy2"];

    [Stored, Category, Description("the categories of the buildings that it visits")]
    int[] possibleCategories = [];

    // The building that is marked as busy for it. It stays so while the citizen has no target.
    EntityBase reserved;
    EntityBase target;
    Coroutine pauseRoutine, moveOutTimer;

    /// <summary>The building that it walks to or visits, or null.</summary>
    public EntityBase Target
    {
        get => target;
        set
        {
            target = value;
            if (value == null)
                return;
            ReleaseTarget();
            reserved = value;
            value.CitizenTargetIsBusy = true;
        }
    }

    /// <summary>All buildings of its categories, whether or not it can go there now.</summary>
    public List<EntityBase> GetTargets() => PlayerEntities.Current.GetEntities(entity => Array.IndexOf(possibleCategories, entity.EntityData.Category) >= 0);

    /// <summary>A random other building on open land that nobody is heading for, or null.</summary>
    public EntityBase GetTarget(EntityBase currentTarget) => GetTargets().FindAll(building =>
        building != currentTarget && !building.CitizenTargetIsBusy && AreaManager.GetUnlocked(building.Position)).GetRandom();

    public override void OnViewEnable()
    {
        base.OnViewEnable();
        ListenToUnit(false);
        StartMoving();
        ViewGameObject.Layer = LayersManager.clickerLayer;
    }

    public override void StartMoving()
    {
        if (unit != null && !unit.IsMoving)
            StartMoving(Target);
    }

    /// <param name="target">Null lets it choose a building.</param>
    public virtual void StartMoving(EntityBase target)
    {
        if (unit == null || IsIdle)
            return;
        StopMoving();
        Target = target != null ? target : GetTarget(Target);
        ListenToUnit(true);
        if (Target == null)
            unit.MoveAround(Position, new Vector2(2, 2), false);
        else if (!WalkToTarget())
            Delay.CallIn(StartMoving, RetrySeconds, this);
        if (Quest != null)
            onQuestRemind?.Invoke(this, Quest);
    }

    public override void StopMoving()
    {
        Delay.RemoveQueue(this);
        if (ViewObject != null)
            ViewObject.StopCoroutine(ref pauseRoutine);
        ListenToUnit(false);
        base.StopMoving();
    }

    public override void OnStop(Unit stopped)
    {
        if (stopped.IsMoving)
            return;
        base.OnStop(stopped);
        if (Quest == null && Target != null && Vector3.Distance(Position, DoorOf(Target)) <= DoorReach)
        {
            Delay.CallInQueueLate(GoInside, this, SecondsAtDoor);
            return;
        }
        Target = null;
        PlayHello(stopped.Appearance is UnitAppearance { IdleAnimationStates.Count: > 0 } look ? look.IdleAnimationStates.GetRandom().AnimationName : "Hello");
    }

    public override void PlayHello() => PlayHello("Hello");

    public virtual void PlayHello(StringHashed animName) => Pause(Hello(animName));

    public void PlayJoy() => Pause(Joy());

    public virtual void TutorialMoveBegin() => StopMoving();

    public virtual void TutorialMoveEnd() => StartMoving();

    protected virtual IEnumerator Hello(StringHashed animName)
    {
        unit.Appearance?.TriggerState(animName.Hash, false);
        yield return unit.Appearance is UnitAppearance look ? look.WaitForAnim(false) : null;
        StartMoving();
    }

    /// <summary>The point in front of its entrance, or else before the middle of its left wall, which the player sees.</summary>
    static Vector3 DoorOf(EntityBase building)
    {
        var place = building.GetData<ComponentMapObjectData>();
        return place.GotEntrance ? place.PreEntrancePosition() : building.Position - new Vector3(place.MapSize.X / 2 + 0.2f, 0, 0);
    }

    bool WalkToTarget()
    {
        var place = Target.GetData<ComponentMapObjectData>();
        if (Quest != null)
            return unit.Move(StandingRoom.Near(place.GotEntrance ? DoorOf(Target) : place.RandomBorderPosition(false, 0.5f), unit));
        return place.GotEntrance ? unit.MoveWithoutStops([DoorOf(Target), place.EntrancePosition()]) : unit.Move(DoorOf(Target));
    }

    void Pause(IEnumerator routine)
    {
        if (unit == null || !ViewGameObject.ActiveInTree)
            return;
        StopMoving();
        pauseRoutine = ViewObject.StartCoroutine(routine);
    }

    IEnumerator Joy()
    {
        unit.Appearance?.TriggerState(joyAnims.GetRandom().Hash, false);
        yield return Yield.Seconds(JoySeconds);
        Target = null;
        StartMoving();
    }

    void GoInside()
    {
        if (unit == null || unit.IsMoving || IsIdle)
            return;
        Effects.Play(Position, "DustSmall");
        ViewObjectDestroy();
        Player.StartCoroutine(ComeOut(), ref moveOutTimer);
    }

    IEnumerator ComeOut()
    {
        yield return Yield.Seconds(Dice.Range(LeastSecondsInside, MostSecondsInside));
        if (ViewObject != null)
            yield break;
        // The player may have moved the building meanwhile.
        var door = Target == null || IsDragged(Target, Map.DraggedObject) ? Position : DoorOf(Target);
        Target = null;
        ViewObjectCreate(door);
        Effects.Play(Position, "DustSmall");
    }

    static bool IsDragged(EntityBase building, IMapObject draggedObject) => draggedObject != null && draggedObject.gameObject == building.ViewGameObject;

    void CancelMoving(IMapObject draggedObject, IList<Node> nodes, bool isAllowed)
    {
        if (Target != null && IsDragged(Target, draggedObject))
            StartMoving();
    }

    void ReleaseTarget()
    {
        if (reserved != null && !reserved.IsDestroyed)
            reserved.CitizenTargetIsBusy = false;
        reserved = null;
    }
}
