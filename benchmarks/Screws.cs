using System.Diagnostics;

namespace Cloverfold.Bench;

static class Screws
{
    /// <summary>The mean over the first second after every other screw has gone, while the plates swing and catch.</summary>
    [Figure("a physics step of the largest lid", 0.3, "ms")]
    static double Step()
    {
        App.Window = new HeadlessWindow();
        var times = new double[7];
        for (var run = 0; run < times.Length; run++)
        {
            var board = AssetStore.Load<SceneObject>("screws/lids/clock").Clone(null).Get<BoltsLevel>();
            for (var i = 0; i < 5; i++)
                GameLoop.Frame(1 / 60f);
            for (var i = 0; i < board.holes.Count; i += 2)
                if (!board.holes[i].IsFree)
                    board.DestroyScrew(board.holes[i]);
            var start = Stopwatch.GetTimestamp();
            for (var i = 0; i < 50; i++)
                World2D.Step();
            times[run] = Stopwatch.GetElapsedTime(start).TotalMilliseconds / 50;
            EngineObject.DestroyNow(board.SceneObject);
        }
        Array.Sort(times);
        return times[times.Length / 2];
    }

    /// <summary>The slowest of all lids when it is built for the second time, with the painting of its plates.</summary>
    [Figure("building a lid", 100, "ms")]
    static double Build()
    {
        App.Window = new HeadlessWindow();
        var slowest = 0d;
        foreach (var template in AssetStore.LoadAll<SceneObject>("screws/lids"))
        {
            EngineObject.DestroyNow(template.Clone(null));
            var start = Stopwatch.GetTimestamp();
            var lid = template.Clone(null);
            slowest = Math.Max(slowest, Stopwatch.GetElapsedTime(start).TotalMilliseconds);
            EngineObject.DestroyNow(lid);
        }
        return slowest;
    }
}
