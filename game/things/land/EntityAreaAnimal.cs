namespace Vantor.Game;

/// <summary>A wild animal that walks and rests on a locked area. It cannot be tapped.</summary>
public class EntityAreaAnimal : EntityOnArea
{
    const float WalkSpeed = 0.3f, RunSpeed = 0.8f, RestTime = 15;
    const byte ClickPriority = 10;
    const int MostAttempts = 3;

    TownUnit unit;
    Node curNode;
    bool onStopApplied;

    public override void Init()
    {
        base.Init();
        MapData.IsClickableSet(this, false, ClickPriority);
    }

    public override void OnViewEnable()
    {
        base.OnViewEnable();
        unit = GetViewComponent<TownUnit>();
        MoveStart(WalkSpeed);
    }

    public override void OnViewDisable()
    {
        base.OnViewDisable();
        DetachOnStop();
    }

    /// <summary>Sends the animal to a random free node of its area.</summary>
    public void MoveStart(float speed)
    {
        for (var attempt = 0; attempt < MostAttempts && unit != null && !unit.IsMoving; attempt++)
        {
            unit.Speed = attempt == 0 ? speed : WalkSpeed;
            if (ViewObject == null || Area == null)
                return;
            if (!onStopApplied)
                unit.OnStop += OnStop;
            onStopApplied = true;
            var free = Area.Nodes.FindAll(node => node.Walkable && node.GetObject() == null && node != curNode);
            if (free.Count == 0)
                return;
            // The way to another area may be fenced off.
            if (free.FindAll(node => unit.CanReach(node.WorldPosition)) is { Count: > 0 } near)
                free = near;
            else
                Appear(free.GetRandom().WorldPosition);
            curNode = free.GetRandom();
            if (unit.Move(curNode.WorldPosition))
                return;
        }
    }

    public void MoveStop()
    {
        if (unit == null || !unit.IsMoveRoutineActive)
            return;
        StopActivity();
        DetachOnStop();
        unit.Stop();
    }

    public void ChangeArea(Area newArea)
    {
        MoveStop();
        Area = newArea;
        StopActivity();
        MoveStart(RunSpeed);
    }

    protected virtual void OnStop(Unit stopped)
    {
        if (!stopped.IsMoving && !IsLeaving)
            StartActivity(Rest());
    }

    IEnumerator Rest()
    {
        yield return Yield.Seconds(RestTime);
        if (GetViewComponentInChildren<UnitAppearance>() is var appearance && appearance != null)
            yield return Yield.Seconds(appearance.CurrentAnimationTimeLeft);
        MoveStart(WalkSpeed);
    }

    void Appear(Vector3 place)
    {
        Effects.Play(Position, "Puff");
        ViewObjectWorldPosition = place;
        Effects.Play(place, "Puff");
    }

    void DetachOnStop()
    {
        if (unit != null)
            unit.OnStop -= OnStop;
        onStopApplied = false;
    }
}
