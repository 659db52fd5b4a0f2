using System.Diagnostics;
using System.Threading;

namespace Cloverfold.Bench;

/// <summary>A hundred people walk across the valley, around its buildings and each other. Both figures are what they add to a frame.</summary>
static class Walkers
{
    const int Count = 100, MeasuredFrames = 300;
    const float delta = 1 / 60f;

    [Figure("100 walking units: added to the median frame, before drawing", 0.3, "ms")]
    static double Time() => Added().Milliseconds;

    [Figure("100 walking units: allocated in the median frame", 0, "bytes")]
    static double Bytes() => Added().Bytes;

    static (double Milliseconds, double Bytes) Added()
    {
        App.Window = new HeadlessWindow();
        SceneStore.Load("valley");
        Measure();
        Dice.Seed(1);
        for (var i = 0; i < Count; i++)
        {
            var start = new Vector3(Dice.Range(-22f, -2f), 0, Dice.Range(-22f, 22f));
            var unit = EntityBase.Create(EntityDatabase.Get("marta"), start).ViewObjectCreate().SceneObject.Get<Unit>();
            unit.Move(new Vector3(start.X, 0, start.Z > 0 ? -22 : 22));
        }
        // These frames take far less than their ten seconds, so the compiler is given time to optimise their code, as it has in the game.
        for (var round = 0; round < 2; round++)
        {
            Measure();
            Thread.Sleep(2000);
        }
        var crowded = Measure();
        if (TownUnit.Units.FindAll(static unit => unit.IsMoving).Count < Count * 0.9)
            return (double.NaN, double.NaN);
        // The empty valley is measured last, when its code is as far optimised as it was for the crowd.
        PlayerEntities.Current.GetEntities(static entity => entity.name == "marta").ForEach(static entity => entity.Destroy());
        var alone = Measure();
        return (crowded.Milliseconds - alone.Milliseconds, crowded.Bytes - alone.Bytes);
    }

    static (double Milliseconds, double Bytes) Measure()
    {
        var (times, bytes) = (new double[MeasuredFrames], new double[MeasuredFrames]);
        for (var i = 0; i < MeasuredFrames; i++)
        {
            var (start, allocated) = (Stopwatch.GetTimestamp(), GC.GetAllocatedBytesForCurrentThread());
            GameLoop.Frame(delta);
            (times[i], bytes[i]) = (Stopwatch.GetElapsedTime(start).TotalMilliseconds, GC.GetAllocatedBytesForCurrentThread() - allocated);
        }
        Array.Sort(times);
        Array.Sort(bytes);
        return (times[MeasuredFrames / 2], bytes[MeasuredFrames / 2]);
    }
}
