using System.Diagnostics;

namespace Cloverfold.Bench;

/// <summary>The sample window with 60 cells: from the call that opens it to the end of the frame that shows it.</summary>
static class Windows
{
    [Figure("opening a window with 60 cells again, before drawing", 10, "ms")]
    static double Open()
    {
        Start();
        Time();
        var times = new double[21];
        for (int i = 0; i < times.Length; i++)
            times[i] = Time();
        Array.Sort(times);
        return times[times.Length / 2];
    }

    [Figure("opening a window with 60 cells for the first time, before drawing", 30, "ms")]
    static double OpenFirst()
    {
        Start();
        return Time();
    }

    static void Start()
    {
        Drawing.Device = new BlindDevice();
        SceneStore.Load("windows", additive: false);
        for (int i = 0; i < 30; i++)
            GameLoop.Frame(0.016f);
    }

    static double Time()
    {
        long start = Stopwatch.GetTimestamp();
        var window = WindowBase.Open<GranaryWindow>();
        GameLoop.Frame(0.016f);
        double time = Stopwatch.GetElapsedTime(start).TotalMilliseconds;
        if (!window.IsOpened)
            throw new InvalidOperationException("The window did not open.");
        window.CloseNow();
        GameLoop.Frame(0.016f);
        return time;
    }
}
