namespace Vantor.SDK.States;

/// <summary>Base of conditions that hold from a second of the game clock on, at which they have their state checked.</summary>
public abstract class _TimerCondition : _StateCondition
{
    protected long endTimer { get; private set; }

    /// <summary>How many seconds it takes.</summary>
    protected abstract long Length { get; }

    public long SecondsLeft => endTimer - Clocks.time;

    public override bool Check() => Clocks.time >= endTimer;

    public override void Init(State _owner)
    {
        base.Init(_owner);
        WaitUntil(Clocks.time + Length);
    }

    public override void DeInit()
    {
        Delay.RemoveQueue(this);
        endTimer = 0;
    }

    public override string GetInfo() => $"Timer: {Length - SecondsLeft} from {Length}sec";

    protected void WaitUntil(long end)
    {
        endTimer = end;
        Delay.CallInQueueLate(ownerState.Check, this, end, []);
    }
}
