namespace Vantor.Game;

// The visit: AWAY, MOVE_IN, QUEST, then MOVE_OUT or MOVE_OUT_SAD. A customer that stands still goes from IDLE to ATTACK and back.
public partial class EntityCustomer
{
    const byte ClickBlockPriority = 5;

    ComponentAnimatorData anim;
    UnitPath walkPath, questPath;

    /// <summary>The first is the meeting area, the second where it goes when it leaves.</summary>
    public void SetPath(UnitPath _questPath, UnitPath _walkPath) => (questPath, walkPath) = (_questPath, _walkPath);

    public override SceneObject ViewObjectInstantiate(EntityData _entity)
    {
        if (Player != Player.Active || !showRequired.IsUnlocked(false) || (awayInvisible && CurrentEntityState == EntityState.AWAY))
            return null;
        if (CurrentEntityState != EntityState.MOVE_IN || CanTakeQuest())
            return base.ViewObjectInstantiate(_entity);
        StateChange(EntityState.AWAY);
        StopTimer();
        return null;
    }

    public override void OnViewDisable()
    {
        base.OnViewDisable();
        // One that is only hidden keeps its place, or its order would be lost. Views also go before a profile is unloaded.
        if (!isClearing && Quest == null)
            CustomerSpawner.FreePosition(this, false);
    }

    public override EntityState OnStateChanged(EntityState _newState)
    {
        if (ViewObject == null)
            return _newState;
        if (_newState == EntityState.NONE)
        {
            if (Quest != null || CanTakeQuest())
                return IsInitializing ? EntityState.QUEST : EntityState.MOVE_IN;
            return IsInitializing ? EntityState.AWAY : EntityState.MOVE_OUT_SAD;
        }
        if (_newState is EntityState.QUEST or EntityState.MOVE_IN && !CustomerSpawner.IsActive(this) && !CanTakeQuest())
            return CurrentEntityState == EntityState.AWAY ? EntityState.AWAY : EntityState.MOVE_OUT_SAD;
        return _newState;
    }

    public override void OnAfterStateChanged(EntityState _from, EntityState _newState)
    {
        if (_newState == EntityState.AWAY)
            GoAway();
        if (ViewObject == null)
            return;
        switch (_newState)
        {
            case EntityState.IDLE or EntityState.STATIC:
                StandStill();
                break;
            case EntityState.MOVE or EntityState.QUEST:
                WaitAtMeetingArea(_from);
                break;
            case EntityState.ATTACK:
                StandStill();
                GenerateQuest();
                CustomerSpawner.TakePosition(this, true);
                onArrived?.Invoke(this);
                onQuestRemind?.Invoke(this, Quest);
                break;
            case EntityState.MOVE_IN:
                WalkIn();
                break;
            case EntityState.MOVE_OUT or EntityState.MOVE_OUT_SAD:
                Leave(_from == EntityState.QUEST && _newState == EntityState.MOVE_OUT);
                break;
        }
    }

    public override void StartMoving()
    {
        if (unit == null || unit.IsMoving || !CanMove)
            return;
        if (CurrentEntityState is EntityState.AWAY or EntityState.MOVE_OUT or EntityState.MOVE_OUT_SAD)
            Wander(walkPath);
        else if (CurrentEntityState is EntityState.QUEST or EntityState.MOVE_IN)
            Wander(questPath);
    }

    public override void OnStop(Unit _unit)
    {
        if (CurrentEntityState == EntityState.MOVE_IN && HasReached(questPath))
            StateChange(EntityState.QUEST);
        else if (CurrentEntityState is EntityState.MOVE_OUT or EntityState.MOVE_OUT_SAD && HasReached(walkPath))
            StateChange(EntityState.AWAY);
        // Its generator had nothing to ask for when it came, but may have by now.
        else if (CurrentEntityState == EntityState.QUEST && Quest != null && !HasWish)
            GenerateQuest();
        if (!CanMove)
            StopMoving();
        base.OnStop(_unit);
    }

    public void EnabledLocalAvoidance(bool _isEnabled)
    {
        if (unit is TownUnit walker)
            walker.LocalAvoidaneDisabled = !_isEnabled;
    }

    public void PlayHappy() => PlayAnimation("Happy");

    public override void PlayHello() => PlayAnimation("Hello");

    /// <summary>Stops, plays the animation three times over, and walks on.</summary>
    public IEnumerator PlayAnimRoutine(string _animationName)
    {
        yield return null;
        StopMoving();
        yield return null;
        anim.SwitchToState(_animationName);
        yield return null;
        yield return Yield.Seconds(anim.TimeTillAnimationEnd + anim.AnimationLength * 2);
        StartMoving();
    }

    void PlayAnimation(string animation)
    {
        if (ViewObject != null)
            ViewObject.StartCoroutineSafe(PlayAnimRoutine(animation));
    }

    void Appear()
    {
        if (ViewObjectCreate() != null)
            Puff();
    }

    void Puff() => ClickerObjectBase.PlayPuff(Position + new Vector3(0, map.Size.Y / 2, 0), "Puff");

    void StandStill()
    {
        StopTimer();
        DropQuest();
        map.IsClickableReset(this);
        EnabledLocalAvoidance(false);
        StopMoving();
    }

    void WalkIn()
    {
        if (IsInitializing)
            Puff();
        CustomerSpawner.TakePosition(this, false);
        StopTimer();
        map.IsClickableSet(this, false, ClickBlockPriority);
        EnabledLocalAvoidance(false);
        Wander(questPath);
        // One that was on its way when the game was saved has its order already.
        if (!HasWish)
            GenerateQuest();
        if (Generator == null)
            Complain("has no generator");
    }

    void WaitAtMeetingArea(EntityState from)
    {
        StopTimer();
        if (!HasWish)
            GenerateQuest();
        else
            TaskModule.AddQuest(Quest);
        map.IsClickableReset(this);
        EnabledLocalAvoidance(true);
        var start = IsInitializing ? questPath?.GetLeastUsers()?.GetRandom() : null;
        if (start != null)
            ViewObjectWorldPosition = StandingRoom.Near(start.GetRandomPoint(), unit);
        Wander(questPath, start);
        if (start != null)
            unit.UsedPoint = start;
        if (from is not (EntityState.AWAY or EntityState.MOVE_IN) && !IsInitializing)
            return;
        Sound.Play("bell");
        onArrived?.Invoke(this);
    }

    void Leave(bool isHappy)
    {
        StopTimer();
        DropQuest();
        map.IsClickableSet(this, false, ClickBlockPriority);
        EnabledLocalAvoidance(false);
        if (isHappy)
            PlayHappy();
        else
            Wander(walkPath);
    }

    void GoAway()
    {
        StartTimer(false, false);
        DropQuest();
        if (ViewObject == null)
            return;
        var start = IsInitializing ? walkPath?.GetRandom() : null;
        if (start != null)
            ViewObjectWorldPosition = start.GetRandomPoint();
        if (start != null && !awayInvisible)
            Wander(walkPath, start);
        if (!awayInvisible)
            return;
        ViewObjectDestroy();
        if (!IsInitializing)
            Puff();
    }

    void Wander(UnitPath path, UnitPathPosition start = null)
    {
        if (path is { IsEmtpy: false })
            unit.MoveAround(path, start);
        else
            Complain("has no place to walk to");
    }

    /// <summary>A guest stands beside its waypoint when that is taken or built over.</summary>
    bool HasReached(UnitPath path) => path?.GetNearest(Position) is { } nearest
        && path.GetOverlapping(Maths.MoveToward(Position, nearest.Center, StandingRoom.Reach + Unit.MoveStopThreshold)) != null;
}
