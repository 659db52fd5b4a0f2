namespace Cloverfold.Bench;

/// <summary>The game's own first scene.</summary>
static class Valley
{
    public const float delta = 1 / 60f;

    [Figure("frame of the valley, before drawing", 2, "ms")]
    static double Frame()
    {
        Open(new BlindDevice());
        return 1000 * Median.Run(400, static () => GameLoop.Frame(delta));
    }

    /// <summary>The median of nine seconds, with the ticks and with animals that decide what to do next.</summary>
    [Figure("bytes allocated in a frame of the valley", 200, "B")]
    static double Bytes()
    {
        Open(new BlindDevice());
        return Median.Of(9, static () => Allocated.ByRun(60, static () => GameLoop.Frame(delta)));
    }

    [Figure("middle frame of the valley in the window", 16, "ms")]
    static double Shown() => Play("Middle frame ");

    [Figure("memory with the valley open", 400, "MB")]
    static double Memory() => Play("memory ");

    /// <summary>Software rendering takes two or three milliseconds for each painted screen on eight cores.</summary>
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
        return device.Screens;
    }

    /// <summary>Runs the real program for some seconds and returns the number that it prints after the mark.</summary>
    static double Play(string mark) => FinishedFarm.NumberAfter(mark, RealGame.Play("--data", AppFiles.DataFolder, "--measure", "5"));

    public static void Open(IDrawDevice device, string scene = "valley")
    {
        App.Window = new HeadlessWindow();
        Drawing.Device = device;
        SceneStore.Load(scene);
        for (var i = 0; i < 240; i++)
            GameLoop.Frame(delta);
    }
}
