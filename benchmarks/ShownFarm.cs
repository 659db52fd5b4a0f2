using System.Diagnostics;

namespace Cloverfold.Bench;

/// <summary>The finished farm in a real window of this process.</summary>
sealed class ShownFarm : IDisposable
{
    const int AnyRate = 100_000;

    readonly GameWindow window;
    readonly HeadlessWindow hands;
    readonly DrawList pictureList = new();
    Texture picture;
    readonly Vector3 place;
    int frames, pictureFrames;

    public ShownFarm(int width = 1280, int height = 720)
    {
        window = new GameWindow(width, height);
        window.Appear();
        App.Window = hands = new HeadlessWindow(App.Window);
        SceneStore.Load("valley");
        Settle(6);
        FinishedFarm.CheckLoaded();
        // The story goes on with a talk, and the map stands still under it.
        for (var i = 0; i < 20 && WindowBase.Opened is [.., var front]; i++)
        {
            front.Close();
            Settle(1);
        }
        place = GameCamera.Transform.Position;
    }

    public void Dispose() => window.Dispose();

    /// <summary>Lets some seconds of the game pass without drawing, then draws a few frames so that the driver has compiled what it needs.</summary>
    public void Settle(float seconds)
    {
        Drawing.OnlyForScreenshots = true;
        for (var i = 0; i < seconds / Valley.delta; i++)
            WindowLoop.Frame(Valley.delta);
        Drawing.OnlyForScreenshots = false;
        for (var i = 0; i < 5; i++)
            Frame();
    }

    /// <summary>Runs and shows one frame, without waiting for the next.</summary>
    public void Frame()
    {
        WindowLoop.Frame(Valley.delta);
        Show();
    }

    /// <summary>Runs a frame in which the pointer drags the map in a circle, and now and then turns the wheel.</summary>
    public void DragFrame(float radius, bool zooms)
    {
        // Each drag begins on the meadow at the upper left, where no button is.
        var angle = (zooms ? frames % 100 : frames) * 0.05f;
        hands.PointerPosition = new Vector2(hands.Width * 0.3f, hands.Height * 0.78f) + new Vector2(1 - MathF.Cos(angle), -MathF.Sin(angle) / 2) * radius;
        var isZooming = zooms && frames / 100 % 2 == 1;
        hands.PointerHeld = !isZooming;
        if (isZooming && frames % 8 == 0)
            hands.Turn(frames % 100 < 50 ? -1 : 1);
        Frame();
        if (++frames == 30 && GameCamera.Transform.Position == place)
            throw new InvalidOperationException("The map does not follow the pointer.");
    }

    /// <summary>Shows nothing but one opaque picture of the window's size.</summary>
    public void PictureFrame()
    {
        if (picture == null)
            picture = App.Screenshot();
        pictureList.Clear();
        pictureList.Use(picture, null);
        // The tint changes, so that the device cannot keep the last frame.
        var tint = new Color32(255, 255, (byte)(254 + pictureFrames++ % 2), 255);
        var corners = pictureList.AddQuads(1);
        for (var i = 0; i < 4; i++)
        {
            var corner = new Vector2(i / 2, i is 1 or 2 ? 1 : 0);
            corners[i] = new(new(corner * 2 - Vector2.One, 0), tint, corner);
        }
        Drawing.Device.SetTarget(0, hands.Width, hands.Height, Color.Black);
        Drawing.Device.Draw(pictureList, Matrix4x4.Identity);
        Drawing.Device.EndFrame();
        Show();
    }

    /// <summary>
    /// The cores that the game keeps busy while it is left alone. On a machine that is too busy to keep the game's frame rate, this returns
    /// what that rate would cost.
    /// </summary>
    public double Cores()
    {
        Run(4);
        var (before, start) = (Environment.CpuUsage.TotalTime, Stopwatch.GetTimestamp());
        var count = Run(5);
        var seconds = Stopwatch.GetElapsedTime(start).TotalSeconds;
        var wantedRate = FrameTime.IsResting ? GameWindow.RestingRate : FrameTime.TargetRate > 0 ? FrameTime.TargetRate : App.Window.RefreshRate;
        return (Environment.CpuUsage.TotalTime - before).TotalSeconds / Math.Min(seconds, (double)count / wantedRate);
    }

    int Run(float seconds)
    {
        var count = 0;
        for (var (delta, end) = (0f, FrameTime.RealNow + seconds); FrameTime.RealNow < end; delta = window.Show(), count++)
            WindowLoop.Frame(delta);
        return count;
    }

    void Show()
    {
        var (rate, mayRest) = (FrameTime.TargetRate, FrameTime.MayRest);
        (FrameTime.TargetRate, FrameTime.MayRest) = (AnyRate, false);
        window.Show();
        (FrameTime.TargetRate, FrameTime.MayRest) = (rate, mayRest);
    }
}
