using System.Diagnostics;

namespace Cloverfold.Bench;

static class Screws
{
    /// <summary>The mean over the first second after every other screw has gone, while the plates swing and catch.</summary>
    [Figure("a physics step of the largest lid", 0.3, "ms")]
    static double Step()
    {
        App.Window = new HeadlessWindow();
        return Median.Of(7, static () =>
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
            var time = Stopwatch.GetElapsedTime(start).TotalMilliseconds / 50;
            EngineObject.DestroyNow(board.SceneObject);
            return time;
        });
    }

    /// <summary>The median of three builds of the slowest lid, with the painting of its plates.</summary>
    [Figure("building the slowest lid, median of three", 100, "ms")]
    static double Build()
    {
        App.Window = new HeadlessWindow();
        var slowest = 0d;
        foreach (var template in AssetStore.LoadAll<SceneObject>("screws/lids"))
        {
            SceneObject lid = null;
            slowest = Math.Max(slowest, Median.Run(3, () => lid = template.Clone(null), () => EngineObject.DestroyNow(lid)));
        }
        return 1000 * slowest;
    }

    /// <summary>Counted in the valley over two seconds, before and after the puzzle has been open.</summary>
    [Figure("physics steps while neither lid nor wheel is open", 0, "steps")]
    static double IdleSteps()
    {
        App.Window = new HeadlessWindow();
        Drawing.Device = new BlindDevice();
        SceneStore.Load("valley");
        StepsIn(150);
        var before = StepsIn(120);
        GamePlay.StartGame();
        if (StepsIn(60) == 0)
            throw new InvalidOperationException("The puzzle has not started.");
        GamePlay.DoGoHome();
        StepsIn(60);
        return before + StepsIn(120);
    }

    static int StepsIn(int frames)
    {
        var start = World2D.Steps;
        for (var i = 0; i < frames; i++)
            GameLoop.Frame(1 / 60f);
        return World2D.Steps - start;
    }
}
