using System.Diagnostics;

namespace Cloverfold.Bench;

/// <summary>What the frames of the finished farm cost.</summary>
static class FarmFrames
{
    [Figure("finished farm: the game's own work in a frame, before drawing", 1, "ms", OnFinishedFarm = true)]
    static double FarmWork()
    {
        FinishedFarm.Open(new BlindDevice());
        var times = new double[601];
        for (var i = 0; i < times.Length; i++)
        {
            var start = Stopwatch.GetTimestamp();
            GameLoop.Frame(Valley.delta);
            times[i] = Stopwatch.GetElapsedTime(start).TotalMilliseconds;
        }
        Array.Sort(times);
        return times[times.Length / 2];
    }
}
