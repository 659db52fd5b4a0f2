namespace Cloverfold;

/// <summary>The game's window together with its drawing, sound and input.</summary>
sealed class GameWindow : IDisposable
{
    readonly RaylibWindow window;

    public GameWindow(int width, int height)
    {
        window = new RaylibWindow(App.ProductName, width, height);
        App.Window = window;
        Drawing.Device = new GpuDevice();
        SoundOutput.Use(RaylibSound.Find());
    }

    /// <summary>The window is hidden until this is called.</summary>
    public void Appear() => window.Appear();

    /// <summary>Shows the window with a frame in it, so that it is never seen empty.</summary>
    public void AppearWithFrame()
    {
        // The first frame is slow, and what is drawn into a hidden window may be lost.
        WindowLoop.Frame(0);
        window.Appear();
        WindowLoop.Frame(0);
        window.Show(FrameTime.TargetRate);
    }

    public void ShowIcon()
    {
        var icon = AssetStore.CopyFromAtlas("items/clover");
        if (icon == null)
            return;
        window.SetIcon(icon);
        EngineObject.DestroyNow(icon);
    }

    /// <summary>Runs frames until the game ends. The callback after each frame may end it.</summary>
    public void Run(Action afterFrame)
    {
        for (var delta = 0f; WindowLoop.Frame(delta); delta = window.Show(FrameTime.TargetRate))
            afterFrame();
    }

    /// <summary>Gives control of the window to a simulated player.</summary>
    public SimulatedPlayer Simulate(string pictureFolder)
    {
        var hands = new HeadlessWindow(window);
        App.Window = hands;
        // .ci/virtual-display says that nobody watches; the frames then run as fast as they can.
        Drawing.OnlyForScreenshots = Environment.GetEnvironmentVariable("CLOVERFOLD_UNSEEN") != null;
        return new SimulatedPlayer(hands, delta =>
        {
            WindowLoop.Frame(delta);
            if (!Drawing.OnlyForScreenshots)
                window.Show(FrameTime.TargetRate);
        }) { PictureFolder = pictureFolder };
    }

    public void Dispose()
    {
        // The sound device has its own thread, which must not outlive the game.
        SoundOutput.Use(new SilentDevice());
        window.Dispose();
    }
}
