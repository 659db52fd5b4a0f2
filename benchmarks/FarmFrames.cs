using System.Diagnostics;

namespace Cloverfold.Bench;

/// <summary>What the frames of the finished farm cost. The goals are meant for software drawing.</summary>
static class FarmFrames
{
    [Figure("finished farm: the game's own work in a frame, before drawing", 1, "ms", OnFinishedFarm = true)]
    static double FarmWork()
    {
        FinishedFarm.Open(new BlindDevice());
        return Times(1201, static () => GameLoop.Frame(Valley.delta))[600];
    }

    /// <summary>Ticks, and animals that decide what to do next, are the frames above the median.</summary>
    [Figure("finished farm: bytes allocated in a quiet frame between ticks", 0, "B", OnFinishedFarm = true)]
    static double FarmBytes()
    {
        using var farm = new ShownFarm();
        var bytes = new long[61];
        for (var i = 0; i < bytes.Length; i++)
        {
            var before = GC.GetAllocatedBytesForCurrentThread();
            farm.Frame();
            bytes[i] = GC.GetAllocatedBytesForCurrentThread() - before;
        }
        Array.Sort(bytes);
        return bytes[bytes.Length / 2];
    }

    [Figure("finished farm: a dragged frame against one opaque picture, 1280x720", 4, "times", OnFinishedFarm = true)]
    static double FarmAgainstPicture() => AgainstPicture(1280, 720);

    [Figure("finished farm: a dragged frame against one opaque picture, 1920x1080", 4, "times", OnFinishedFarm = true)]
    static double FarmAgainstLargePicture() => AgainstPicture(1920, 1080);

    [Figure("finished farm: cores while nobody touches it", 2, "cores", OnFinishedFarm = true)]
    static double FarmCores()
    {
        using var farm = new ShownFarm();
        return farm.Cores();
    }

    [Figure("finished farm: cores with a window over the valley", 1.5, "cores", OnFinishedFarm = true)]
    static double FarmCoresWithWindow()
    {
        using var farm = new ShownFarm();
        WindowBase.Open<UIDailyBonus>();
        farm.Settle(2);
        return GUIManager.IsWindowOpened<UIDailyBonus>() ? farm.Cores() : double.NaN;
    }

    [Figure("finished farm: slowest frame in a hundred while dragging and zooming, against the median", 2, "times", OnFinishedFarm = true)]
    static double FarmSlowestFrame()
    {
        using var farm = new ShownFarm();
        var times = Times(400, () => farm.DragFrame(radius: 400, zooms: true));
        return times[times.Length * 99 / 100] / times[times.Length / 2];
    }

    /// <summary>The camera moves, so all of the window is drawn anew. Both kinds of frames take turns, and so meet the same load of the machine.</summary>
    static double AgainstPicture(int width, int height)
    {
        using var farm = new ShownFarm(width, height);
        var ratios = new double[9];
        for (var i = 0; i < ratios.Length; i++)
            ratios[i] = Times(9, () => farm.DragFrame(radius: 60, zooms: false))[4] / Times(9, farm.PictureFrame)[4];
        Array.Sort(ratios);
        return ratios[ratios.Length / 2];
    }

    /// <summary>The milliseconds of some frames, the shortest first.</summary>
    static double[] Times(int count, Action frame)
    {
        var times = new double[count];
        for (var i = 0; i < count; i++)
        {
            var start = Stopwatch.GetTimestamp();
            frame();
            times[i] = Stopwatch.GetElapsedTime(start).TotalMilliseconds;
        }
        Array.Sort(times);
        return times;
    }
}
