namespace Vantor.SDK.States;

/// <summary>
/// Base class of conditions that become true at a given second of the game clock and then trigger a check of their state.
/// </summary>
public abstract class _TimerCondition : _StateCondition
{
    Moment end;

    protected long endTimer { get => end; private set => end = value; }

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
