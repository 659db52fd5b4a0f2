using System.Diagnostics;

namespace Cloverfold;

/// <summary>Lets the game draw as fast as it can for a while, prints how long frames take and how much memory the program has, and ends it.</summary>
sealed class FrameMeter(float after, float seconds)
{
    const int AnyRate = 100_000;

    readonly List<double> times = [];
    long last;

    /// <summary>To be called after each frame.</summary>
    public void Count()
    {
        if (FrameTime.ExactRealNow < after)
            return;
        // The game may choose a rate at any time.
        (FrameTime.TargetRate, FrameTime.MayRest) = (AnyRate, false);
        var now = Stopwatch.GetTimestamp();
        if (last != 0)
            times.Add(Stopwatch.GetElapsedTime(last, now).TotalMilliseconds);
        last = now;
        if (FrameTime.ExactRealNow < after + seconds || times.Count == 0)
            return;
        times.Sort();
        using var process = Process.GetCurrentProcess();
        Console.WriteLine(FormattableString.Invariant($"Middle frame {times[times.Count / 2]:0.00} ms, memory {process.WorkingSet64 >> 20} MB"));
        App.Quit();
    }
}
