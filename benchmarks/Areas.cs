using System.Diagnostics;
using System.Threading;

namespace Cloverfold.Bench;

static class Areas
{
    /// <summary>The first opening in a run, some seconds after its start, from the tap to the end of the confetti.</summary>
    [Figure("slowest frame while an area opens, before drawing", 10, "ms")]
    static double Opening()
    {
        Valley.Open(new BlindDevice());
        // The game does much in the background during its first seconds.
        Thread.Sleep(6000);
        var area = AreaManager.GetArea(1);
        GameCamera.Instance.ShowInstant(area.Center);
        GameLoop.Frame(Valley.delta);
        double slowest = 0;
        for (var frame = 0; frame < 240; frame++)
        {
            var start = Stopwatch.GetTimestamp();
            if (frame == 0)
                area.ForceUnlock();
            GameLoop.Frame(Valley.delta);
            slowest = Math.Max(slowest, Stopwatch.GetElapsedTime(start).TotalMilliseconds);
        }
        return slowest;
    }
}
