namespace Vantor.SDK;

// The bar below the item, which counts down to its next unit or shows any other progress.
public partial class DragItemPrefab
{
    [Description("left out, the bar's own object")] public SceneObject ProgressPanel;
    public UIValueSlider Progress;

    Moment timerNext = -1;
    int timerDuration;
    Action onTimerEnd;

    /// <summary>Counts down to a second of the clock. The next Init stops it.</summary>
    public void StartTimer(long next, int duration, Action onEnd)
    {
        if (Progress == null)
            return;
        (timerNext, timerDuration, onTimerEnd) = (next, duration, onEnd);
        ShowProgress(true);
        ShowTimeLeft();
        FollowClock(next > 0 && IsActiveAndEnabled);
    }

    public void StopTimer()
    {
        (timerNext, timerDuration, onTimerEnd) = (-1, 0, null);
        ShowProgress(false);
        FollowClock(false);
    }

    /// <summary>The bar hides at 0.</summary>
    public void SetProgress(float progress)
    {
        ShowProgress(progress > 0);
        if (Progress != null)
            Progress.Set(Math.Clamp(progress, 0, 1), 1, true);
    }

    void ShowProgress(bool isShown)
    {
        if (Progress != null)
            (ProgressPanel != null ? ProgressPanel : Progress.SceneObject).SetActive(isShown);
    }

    void ShowTimeLeft() => Progress.Set(Clocks.SecondsTill(timerNext), timerDuration, true);

    void FollowClock(bool follows)
    {
        Clocks.OnTick -= TimerRoutine;
        if (follows)
            Clocks.OnTick += TimerRoutine;
    }

    void TimerRoutine()
    {
        if (timerNext >= Clocks.time)
        {
            ShowTimeLeft();
            return;
        }
        var onEnd = onTimerEnd;
        StopTimer();
        onEnd.Execute();
    }
}
