/*
 * Derives a duration, a state and a remaining time from one timer. Changes arrive from the timer's
 * own notifications and from the clock tick, and both end in CallOnChanged, which recomputes the
 * parts that are watched. Watching a part subscribes to this value, which in turn starts the clock
 * if the timer is active.
 */
namespace Vantor.SDK;

/// <summary>A bindable countdown with its parts. Parts that have subscribers are updated each second while it runs.</summary>
public class BDTimer : BindingDataType<ITimer>, IObserver<ITimer>
{
    IDisposable subscription;
    bool hearsClock;

    public BDTimer()
    {
        BindNested(Duration, timer => timer?.Duration ?? 0);
        // The order matters: a timer that is both finished and active counts as Finished. No timer
        // at all gives Inactive.
        BindNested(State, timer => timer switch
        {
            { IsFinished: true } => TimerState.Finished,
            { IsActive: true } => TimerState.Active,
            _ => TimerState.Inactive,
        });
        BindNested(TimeRemaining, timer => timer == null ? "" : Clocks.SecToTimeWithoutLetters(timer.TimeLeft));
    }

    public enum TimerState
    {
        Inactive,
        Active,
        Finished,
    }

    /// <summary>In seconds.</summary>
    public BDNumber Duration { get; } = new();

    public BDEnum<TimerState> State { get; } = new();

    /// <summary>The remaining time, formatted for players.</summary>
    public BDString TimeRemaining { get; } = new();

    public void OnNext(ITimer _timer)
    {
        MatchClock();
        CallOnChanged();
    }

    public void OnCompleted() => Unsubscribe();

    public void OnError(Exception _error) { }

    protected override void OnValueChanged(ITimer _previous, ITimer _value)
    {
        Subscribe(_value);
        MatchClock();
    }

    protected override void OnSubscribed()
    {
        Subscribe(Value);
        // MatchClock would not do here, because the handler is added only after this call and
        // IsBound is still false.
        HearClock(Value is { IsActive: true });
    }

    protected override void OnUnsubscribed()
    {
        Unsubscribe();
        HearClock(false);
    }

    void Subscribe(ITimer _timer)
    {
        Unsubscribe();
        subscription = _timer?.Subscribe(this);
    }

    void Unsubscribe()
    {
        subscription?.Dispose();
        subscription = null;
    }

    /// <summary>The timer raises events only for its start and end, not for each second in between.</summary>
    void MatchClock() => HearClock(IsBound && Value is { IsActive: true });

    void HearClock(bool _hears)
    {
        // Keeps Tick from being added twice, which would raise two events a second.
        if (hearsClock == _hears)
            return;
        hearsClock = _hears;
        if (_hears)
            Clocks.OnTick += Tick;
        else
            Clocks.OnTick -= Tick;
    }

    void Tick()
    {
        // The timer may have stopped since the last tick. The clock is then dropped, but the event
        // below still goes out, so the parts show the last state.
        MatchClock();
        CallOnChanged();
    }
}
