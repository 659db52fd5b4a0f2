namespace Cloverfold.Bench;

/// <summary>What the frames of the finished farm cost. The goals are meant for software drawing.</summary>
static class FarmFrames
{
    [Figure("finished farm: the game's own work in a frame, before drawing", 1, "ms", OnFinishedFarm = true)]
    static double FarmWork()
    {
        FinishedFarm.Open(new BlindDevice());
        return 1000 * Median.Run(1200, static () => GameLoop.Frame(Valley.delta));
    }

    /// <summary>Ticks, and animals that decide what to do next, are the frames above the median.</summary>
    [Figure("finished farm: bytes allocated in a quiet frame between ticks", 0, "B", OnFinishedFarm = true)]
    static double FarmBytes()
    {
        using var farm = new ShownFarm();
        // Each frame of a figure's movement allocates when it is first shown.
        farm.Settle(20);
        return Median.Of(61, () =>
        {
            var before = GC.GetAllocatedBytesForCurrentThread();
            farm.Frame();
            return GC.GetAllocatedBytesForCurrentThread() - before;
        });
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

    /// <summary>
    /// A dragged frame copies its ground, but a zoom draws the whole view anew, which takes twice as long. One process reads between 1.9 and 2.3 times.
    /// </summary>
    [Figure("finished farm: slowest frame in a hundred while dragging and zooming, against the median", 2, "times", IsSlow = true)]
    static double FarmSlowestFrame() => Median.OfNewProcesses(5, SlowestFrameOnce, onFinishedFarm: true);

    static double SlowestFrameOnce()
    {
        using var farm = new ShownFarm();
        var times = new double[400];
        for (var i = 0; i < times.Length; i++)
            times[i] = Median.Run(1, () => farm.DragFrame(radius: 400, zooms: true));
        Array.Sort(times);
        return times[times.Length * 99 / 100] / times[times.Length / 2];
    }

    /// <summary>The camera moves, so all of the window is drawn anew. Both kinds of frames take turns, and so meet the same load of the machine.</summary>
    static double AgainstPicture(int width, int height)
    {
        using var farm = new ShownFarm(width, height);
        return Median.Of(15, () =>
        {
            // Behind the picture, the device forgets the ground that it keeps while the map is dragged. Two frames bring that back.
            Drag(2);
            return Drag(9) / Median.Run(9, farm.PictureFrame);
        });

        double Drag(int frames) => Median.Run(frames, () => farm.DragFrame(radius: 60, zooms: false));
    }
}
