namespace Vantor.Game;

/// <summary>The base of the stages that make the units among the targets walk.</summary>
public abstract class TutorialActionWalk : TutorialAction
{
    [Description("only the first target that has a unit walks")]
    public bool FirstTargetOnly = true;

    [Description("the stage waits until all have stopped")]
    public bool WaitForComplete = true;

    readonly List<Unit> waitList = [];

    /// <summary>Whether the walk is over at the unit's first stand.</summary>
    protected virtual bool EndsAtFirstStand => false;

    /// <summary>Returns false when the unit cannot walk.</summary>
    protected abstract bool StartWalk(Unit unit);

    /// <summary>Also called when the stage has ended before the walk.</summary>
    protected virtual void Arrived(Unit unit) { }

    protected override void Begin()
    {
        waitList.Clear();
        foreach (var target in this.TargetObjects())
            if (target.GetBelow<Unit>() is { } unit)
            {
                Walk(unit);
                if (FirstTargetOnly)
                    break;
            }
        if (!WaitForComplete || waitList.Count == 0)
            Complete();
        else
            EnableUpdate();
    }

    // A walker may also be destroyed or switched off on its way, which raises no event.
    protected override void StageUpdate()
    {
        waitList.RemoveAll(static unit => unit == null || !unit.IsActiveAndEnabled);
        if (waitList.Count == 0)
            Complete();
    }

    void Walk(Unit unit)
    {
        // The handler is added after the start, because starting ends the walk that the unit was on.
        if (!StartWalk(unit) || !unit.IsMoveRoutineActive)
        {
            Arrived(unit);
            return;
        }
        waitList.Add(unit);
        unit.OnMoveStop += StopChecker;
        if (EndsAtFirstStand)
            unit.OnStop += StopChecker;
    }

    void StopChecker(Unit unit)
    {
        unit.OnMoveStop -= StopChecker;
        unit.OnStop -= StopChecker;
        if (waitList.Remove(unit))
            Arrived(unit);
    }
}
