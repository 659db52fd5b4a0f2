/*
 * Stands between the game and its drawing device, passes the calls on and keeps the lists that go
 * to the window. Run installs it, plays a series of steps and after each one compares the window
 * with the kept lists, drawn again by a separate GpuDevice into a target of its own. SetTarget
 * begins a new recording when the window is cleared and Draw adds to it, so the comparison
 * concerns the latest frame. Run returns the number of steps that differed too much.
 */
using System.Linq;

namespace Cloverfold.Tests;

/// <summary>
/// Plays in the real window and compares what it shows with the same lists drawn plainly, whole and in their own order. ./test runs it on a virtual
/// display, where the processor draws, and again with a driver that passes for a graphics card.
/// </summary>
sealed class SoftwareDrawingCheck(IDrawDevice shown) : IDrawDevice
{
    const int Width = 1280, Height = 720;

    /// <summary>The kept ground is rounded to bytes in another order, and a few pixels on the edges of triangles may fall to the other side.</summary>
    const int RoundingError = 6, MostWrongPixels = 100;

    /// <summary>Behind a window the valley stands still, so its water and animals differ.</summary>
    const int MostBehindWindow = 10_000;

    readonly GpuDevice plain = new();
    readonly List<(DrawList List, Matrix4x4 ToClip)> lists = [];
    Color background;
    /// <summary>
    /// The plain device's target, or 0 until the first comparison creates it.
    /// </summary>
    int picture;
    /// <summary>
    /// Draws into other targets are passed on but not recorded, because the comparison is with the
    /// window.
    /// </summary>
    bool drawsToWindow;

    public int MaxTextureSize => shown.MaxTextureSize;
    public int Generation => shown.Generation;
    public float MipmapsSufficeFrom => shown.MipmapsSufficeFrom;

    public static int Run(string dataFolder, bool hasCard)
    {
        Start(dataFolder, withGameContent: true, inWindow: true);
        if (hasCard)
        {
            // The name has to change before OpenDevice is called, since the choice of device
            // depends on it.
            Device.GraphicsName = "A graphics card";
            Drawing.Device = GameWindow.OpenDevice();
        }
        // Throws in both wrong cases: the software device although a card is claimed, or another
        // device although there is none. Without this the run could pass while testing the wrong
        // way of drawing.
        if (Drawing.Device is SoftwareDevice == hasCard)
            throw new InvalidOperationException($"{Device.GraphicsName} is used through {Drawing.Device}.");
        var check = new SoftwareDrawingCheck(Drawing.Device);
        // Installed before the valley opens, so that its drawing already goes through the check.
        Drawing.Device = check;
        Valley.Open();
        Play.Wait(3);
        Drawing.OnlyForScreenshots = false;
        var failures = new List<string>();
        Step("standing", static () => Play.Frames(8));
        Step("dragging along the brook", static () => Scroll(new(0.23f, 0, -0.11f)));
        Step("dragging back", static () => Scroll(new(-0.31f, 0, -0.07f)));
        Step("dragging a little", static () => Scroll(new(0.012f, 0, -0.02f)));
        Step("a new building", static () => Valley.Create("bench"));
        Step("zooming", static () => GameCamera.Instance.Zoom(GameCamera.ZoomLevel.Far, instant: true));
        Step("dragging from afar", static () => Scroll(new(0.5f, 0, 0.9f)));
        Step("zooming slowly", static () => { GameCamera.Instance.Zoom(GameCamera.ZoomLevel.Normal); Play.Wait(1.2f); });
        Step("zooming a little", static () =>
        {
            // Frames are drawn at 0.03 before the zoom changes to 0.08, so ground kept from the
            // first zoom and wrongly reused would show up as wrong pixels.
            GameCamera.Instance.ShowInstant(default);
            GameCamera.Instance.Zoom(0.03f, instant: true);
            Play.Frames(3);
            GameCamera.Instance.Zoom(0.08f, instant: true);
        });
        Step("an open window", static () => { WindowBase.Open<UISettingsInterface>(); Play.Frames(30); });
        Step("the pointer over a window", static () => Play.MoveTo(new(640, 400)));
        Step("a closed window", static () => { WindowBase.Close<UISettingsInterface>(); Play.Frames(20); });
        failures.ForEach(Console.WriteLine);
        // A failing step does not stop the later ones. Zero means that all stayed within their
        // limits.
        return failures.Count;

        void Step(string name, Action act)
        {
            act();
            // Gives the window time to show the result of the action before it is read.
            Play.Frames(3);
            // The limit depends on whether the camera may stand still at this moment. Of 921,600
            // pixels, 100 may differ normally and 10,000 behind a window.
            if (check.CountWrongPixels() is var wrong && wrong > (GameCamera.Camera.MayStandStill ? MostBehindWindow : MostWrongPixels))
                failures.Add($"After {name}, {wrong} pixels differ.");
        }

        static void Scroll(Vector3 step)
        {
            // Moves and draws 15 times instead of jumping once, so ground kept between frames is
            // shifted again and again. A step of 0.23 adds up to 3.45.
            for (var i = 0; i < 15; i++)
            {
                GameCamera.Instance.ScrollTo(GameCamera.Instance.GetPosition() + step);
                Play.Frames(1);
            }
        }
    }

    public int CreateTexture(int width, int height, int levels, TextureWrap wrap, TextureFilter filter, ReadOnlySpan<byte> pixels) =>
        shown.CreateTexture(width, height, levels, wrap, filter, pixels);

    public void UpdateTexture(int texture, RectInt area, int levels, ReadOnlySpan<byte> pixels) => shown.UpdateTexture(texture, area, levels, pixels);
    public int CreateAlphaTexture(int width, int height) => shown.CreateAlphaTexture(width, height);
    public void UpdateAlpha(int texture, RectInt area, ReadOnlySpan<byte> alphas) => shown.UpdateAlpha(texture, area, alphas);
    public int CreateTarget(int width, int height, int samples) => shown.CreateTarget(width, height, samples);
    public void Read(int target, int width, int height, Span<byte> pixels) => shown.Read(target, width, height, pixels);

    public void Free(int texture) => shown.Free(texture);

    public void SetTarget(int target, int width, int height, Color? clear)
    {
        drawsToWindow = target == 0;
        // Target 0 is the window. Returning to it without a clear, as after drawing into a
        // texture, keeps the lists already recorded for this frame.
        if (drawsToWindow && clear is { } color)
        {
            background = color;
            lists.Clear();
        }
        shown.SetTarget(target, width, height, clear);
    }

    public void EndFrame() => shown.EndFrame();

    public void Draw(DrawList list, in Matrix4x4 toClip)
    {
        // The software device draws the ground, which comes in the frame's first list, at whole
        // pixels. The recorded matrix is snapped in the same way, or a shift of part of a pixel
        // would count as an error.
        if (drawsToWindow)
            lists.Add((list, shown is SoftwareDevice && lists.Count == 0 && list.GroundIndexCount > 0 ? KeptGround.SnapToPixels(toClip, new(Width, Height)).ToClip : toClip));
        shown.Draw(list, toClip);
    }

    int CountWrongPixels()
    {
        // The window is read first, before the plain drawing switches targets.
        var (seen, expected) = (App.Window.ReadPixels(), DrawPlainly());
        var wrong = 0;
        // Four bytes make a pixel. Alpha is not compared, and a pixel counts once however many of
        // its channels differ.
        for (var i = 0; i < seen.Length; i += 4)
            if (Differs(i) || Differs(i + 1) || Differs(i + 2))
                wrong++;
        return wrong;

        // A difference of 6 still passes and 7 does not. Subtracting bytes gives an int, so the
        // result can be negative without wrapping.
        bool Differs(int at) => Math.Abs(seen[at] - expected[at]) > RoundingError;
    }

    byte[] DrawPlainly()
    {
        if (picture == 0)
            picture = plain.CreateTarget(Width, Height, 1);
        // Starts from the color with which the window was cleared, then draws the lists in
        // recorded order, because later ones cover earlier ones.
        plain.SetTarget(picture, Width, Height, background);
        foreach (var (list, toClip) in lists)
            plain.Draw(list, toClip);
        var pixels = new byte[Width * Height * 4];
        plain.Read(picture, Width, Height, pixels);
        // Makes the window the target again. Passing null as the color leaves its content as it
        // is.
        plain.SetTarget(0, Width, Height, null);
        return pixels;
    }
}
