using System.Diagnostics;

namespace Cloverfold.Bench;

/// <summary>Measures times.</summary>
static class Fastest
{
    /// <summary>Returns the shortest of many runs in seconds, because other programs disturbed that one least.</summary>
    public static double Run(int runs, Action run, Action between = null)
    {
        double best = double.MaxValue;
        for (int i = 0; i < runs; i++)
        {
            long start = Stopwatch.GetTimestamp();
            run();
            best = Math.Min(best, Stopwatch.GetElapsedTime(start).TotalSeconds);
            between?.Invoke();
        }
        return best;
    }
}
