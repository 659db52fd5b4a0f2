namespace Vantor.Engine;

/// <summary>
/// Covers the window in place of an advertisement. It shows a countdown with a skip button, and then a finish button. The back key presses whichever
/// button is shown.
/// </summary>
[UpdateOrder(-100)]
public sealed class AdPanel : SceneComponent
{
    const string template = "interface/advertisement";

    [Description("shows the seconds left")]
    public Text? Countdown;

    [Description("fills up as the time passes")]
    public Image? Progress;

    [Description("shown until the time is up")]
    public SceneObject? Waiting;

    [Description("hidden until the time is up")]
    public Button? Finish;

    public Button? Skip;

    [Description("seconds until it counts as watched")]
    public float Length = 5;

    readonly TaskCompletionSource<bool> end = new();
    float left;

    /// <summary>Shows an advertisement and returns whether it was watched to the end.</summary>
    public static Task<bool> Show(AdFormat format, string placement)
    {
        ServiceLog.Write("advertisement", $"{format} for {placement}");
        var panel = AssetStore.Load<AdPanel>(template);
        if (panel == null)
            throw new InvalidOperationException($"There is no template '{template}' with an {nameof(AdPanel)}.");
        var shown = panel.SceneObject.Clone(null, active: true);
        shown.KeepAcrossScenes();
        return shown.Get<AdPanel>()!.end.Task;
    }

    protected override void WhenCreated()
    {
        left = Length;
        Finish!.SceneObject.SetActive(false);
        Finish.Clicks.Add(() => End(true));
        Skip!.Clicks.Add(() => End(false));
    }

    protected override void EveryFrame()
    {
        // Real time is used, because the game may be paused meanwhile.
        left -= FrameTime.RealDelta;
        var seconds = Math.Max((int)MathF.Ceiling(left), 0);
        Countdown!.text = seconds.ToString();
        Progress!.Fill = Math.Clamp(1 - left / Length, 0, 1);
        Waiting!.SetActive(seconds > 0);
        Finish!.SceneObject.SetActive(seconds == 0);
        // Once it is watched, no button may throw the reward away.
        Skip!.SceneObject.SetActive(seconds > 0);
        if (!Pointer.BackDown)
            return;
        End(seconds == 0);
        Pointer.TakeBack();
    }

    // This also runs when the game destroys the panel in another way, because the caller awaits its end.
    protected override void WhenDestroyed() => end.TrySetResult(false);

    void End(bool watched)
    {
        PressGuard.MarkClosed(SceneObject);
        end.TrySetResult(watched);
        Destroy(SceneObject);
    }
}
