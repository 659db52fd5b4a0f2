using System.Reactive.Subjects;

namespace Vantor.SDK;

/// <summary>A countdown that can be saved. It listens to the clock only while somebody observes it and its end is still to come.</summary>
public class TimerInfo : ISerializable<JsonObject>, IControllableTimer, IDisposable
{
    readonly Subject<ITimer> subject = new();
    Moment endTime;
    [Stored, Description("the default length in seconds")] int duration;
    int currentDuration;
    bool hearsClock;

    public TimerInfo() { }

    public TimerInfo(int duration) => this.duration = duration;

    /// <summary>A timer that runs already.</summary>
    public TimerInfo(long endTime, int duration) => ForceState(endTime, duration);

    public virtual long EndTime => endTime;

    /// <summary>The length of the current run, else the default one.</summary>
    public virtual int Duration => currentDuration >= 1 ? currentDuration : duration;

    public virtual bool IsActive => IsStarted && !IsFinished;

    public virtual bool IsFinished => IsStarted && Clocks.time >= endTime;

    public virtual bool IsStarted => endTime > 0;

    public virtual int TimeLeft => IsActive ? (int)(endTime - Clocks.time) : 0;

    public virtual long StartTime => endTime - Duration;

    public void SetDefaultDuration(int seconds) => duration = seconds;

    /// <summary>Starts a run of the default length.</summary>
    public virtual void StartTimer() => StartTimer(-1);

    /// <summary>Starts the timer. For less than 1 second, the default duration is used.</summary>
    public void StartTimer(int seconds)
    {
        if (IsActive)
            StopTimer();
        currentDuration = seconds;
        EndAt(Clocks.time + Duration);
        // A run of no length reports its end on the next tick, like any other run.
        if (IsFinished && subject.HasObservers)
            HearClock(true);
    }

    public virtual void StopTimer() => EndAt(-1);

    public virtual void SpeedUp() => EndAt(Clocks.time);

    public virtual void SpeedUp(int timerDecrease) => EndAt(endTime - timerDecrease);

    public void ForceState(long endTime, int duration = 0)
    {
        currentDuration = duration;
        EndAt(endTime);
    }

    /// <summary>Null for a stopped timer. The default length is configuration and not saved.</summary>
    public virtual JsonObject Serialize() => IsStarted ? new JsonObject { ["e"] = endTime, ["d"] = currentDuration } : null;

    public virtual void Deserialize(JsonObject data) => ForceState(data.Get<Moment>("e", -1), data.Get("d", -1));

    public virtual IDisposable Subscribe(IObserver<ITimer> observer)
    {
        var subscription = subject.Subscribe(observer);
        MatchClock();
        return subscription;
    }

    public virtual void Dispose()
    {
        if (subject.IsDisposed)
            return;
        subject.OnCompleted();
        MatchClock();
        subject.Dispose();
    }

    void EndAt(long time)
    {
        endTime = time;
        MatchClock();
        subject.OnNext(this);
    }

    void MatchClock() => HearClock(IsActive && subject.HasObservers);

    void HearClock(bool hears)
    {
        if (hearsClock == hears)
            return;
        hearsClock = hears;
        if (hearsClock)
            Clocks.OnTick += ReportEnd;
        else
            Clocks.OnTick -= ReportEnd;
    }

    void ReportEnd()
    {
        if (Clocks.time < endTime)
            return;
        MatchClock();
        subject.OnNext(this);
    }
}
