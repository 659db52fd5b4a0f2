namespace Cloverfold.Bench;

static class Waiting
{
    [Figure("clock tick, 10,000 timed calls and 1,000 timers", 0.2, "ms")]
    static double Tick()
    {
        Wait();
        return Median.Run(50, () => GameLoop.Frame(1)) * 1000;
    }

    [Figure("bytes allocated between ticks with all these waiting", 0, "bytes")]
    static double Allocation()
    {
        Wait();
        FrameTime.UtcNow = new DateTime(2024, 7, 1, 10, 0, 0, DateTimeKind.Utc);
        for (var i = 0; i < 200; i++)
            GameLoop.Frame(0.001f);
        return Allocated.ByRun(100, static () => GameLoop.Frame(0.001f));
    }

    static void Wait()
    {
        FrameTime.UtcNow = new DateTime(2024, 7, 1, 10, 0, 0, DateTimeKind.Utc);
        for (var i = 0; i < 10_000; i++)
            Delay.CallIn(() => { }, 1000 + i);
        for (var i = 0; i < 1000; i++)
        {
            var timer = new TimerInfo(1000);
            timer.StartTimer();
            timer.Subscribe(_ => { });
        }
    }
}
