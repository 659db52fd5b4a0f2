namespace Cloverfold.Bench;

/// <summary>The game's own first scene.</summary>
static class Valley
{
    const float delta = 1 / 60f;

    [Figure("frame of the valley, before drawing", 2, "ms")]
    static double Frame()
    {
        Open(new BlindDevice());
        return 1000 * Fastest.Run(400, static () => GameLoop.Frame(delta));
    }

    [Figure("bytes allocated in a frame of the valley", 0, "B")]
    static double Bytes()
    {
        Open(new BlindDevice());
        const int frames = 120;
        var before = GC.GetAllocatedBytesForCurrentThread();
        for (var i = 0; i < frames; i++)
            GameLoop.Frame(delta);
        return (GC.GetAllocatedBytesForCurrentThread() - before) / (double)frames;
    }

    /// <summary>Software drawing needs some two or three milliseconds for each on eight cores.</summary>
    [Figure("screens painted in a frame of the valley", 5, "")]
    static double Overdraw() => Painted(GameCamera.ZoomLevel.Normal);

    [Figure("screens painted in a frame of the valley, seen from afar", 6, "")]
    static double OverdrawFar() => Painted(GameCamera.ZoomLevel.Far);

    static double Painted(GameCamera.ZoomLevel zoom)
    {
        var device = new OverdrawDevice();
        Open(device);
        GameCamera.Instance.Zoom(zoom, instant: true);
        GameLoop.Frame(delta);
        device.Forget();
        GameLoop.Frame(delta);
        foreach (var (look, screens) in device.ByLook)
            Console.WriteLine($"  {look}: {screens:0.00}");
        return device.Screens;
    }

    static void Open(IDrawDevice device)
    {
        App.Window = new HeadlessWindow();
        Drawing.Device = device;
        SceneStore.Load("valley");
        for (var i = 0; i < 240; i++)
            GameLoop.Frame(delta);
    }
}
