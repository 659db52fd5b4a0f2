namespace Vantor.SDK;

/// <summary>A countdown on the seconds of <see cref="Clocks"/>. Observers are notified of every change and of the end.</summary>
public interface ITimer : IObservable<ITimer>
{
    long EndTime { get; }

    int Duration { get; }

    bool IsActive => IsStarted && !IsFinished;

    bool IsFinished => IsStarted && Clocks.time >= EndTime;

    /// <summary>Also true for a finished timer; false for a stopped one.</summary>
    bool IsStarted => EndTime > 0;

    int TimeLeft => IsActive ? (int)(EndTime - Clocks.time) : 0;

    long StartTime => EndTime - Duration;
}
