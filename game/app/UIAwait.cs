namespace Vantor.Game;

/// <summary>Blocks the interface while a task runs, counts the seconds, and offers to cancel after a while. See <see cref="GUIController.ShowAwaitUI"/>.</summary>
public class UIAwait : WindowBase
{
    [Stored] Text timerText;

    [Stored, Description("the key of the timer's text; {0} is the seconds")]
    string localeTag = "time_s";

    [Stored, Description("seconds after which the cancel button appears")]
    int delayForCancel = 5;

    [Stored] Button cancelButton;

    [Stored, Description("makes the cancel button appear")]
    ScaleTween scaleTweener;

    long taskID;
    Moment timeStart;
    Func<Task> _activeTask;
    Action _callbackCancel;

    public static UIAwait instance => GetElement<UIAwait>();

    /// <summary>Whether no wait runs.</summary>
    public static bool isReady => instance._activeTask == null;

    /// <summary>Ignored while another wait runs. A task that fails is logged and leaves the window open for the player to cancel.</summary>
    public static async void RunAwait(Func<Task> activeTask, Action callbackComplete, Action callbackCancel)
    {
        if (activeTask == null || !isReady)
            return;
        var window = instance;
        (window._activeTask, window._callbackCancel) = (activeTask, callbackCancel);
        window.OpenForced();
        var id = ++window.taskID;
        await activeTask();
        // A window that is still closing is active too, but its caller has had the answer "cancelled".
        if (window == null || window.taskID != id || window._activeTask == null)
            return;
        CleanData();
        window.Close();
        callbackComplete?.Invoke();
    }

    public static void CleanData() => instance.Forget();

    public override void OnOpen()
    {
        base.OnOpen();
        scaleTweener.PlayForward();
        scaleTweener.ResetToBeginning();
        scaleTweener.Enabled = false;
        timeStart = Clocks.time;
        StartCoroutine(CountSeconds());
    }

    public override void OnClose()
    {
        base.OnClose();
        var cancelled = _activeTask == null ? null : _callbackCancel;
        Forget();
        cancelled?.Invoke();
    }

    protected override void WhenCreated()
    {
        base.WhenCreated();
        cancelButton.Clicks.Add(Close);
        GUIController.CallAwait -= RunAwait;
        GUIController.CallAwait += RunAwait;
    }

    protected override void WhenDestroyed()
    {
        base.WhenDestroyed();
        if (instance == null || ReferenceEquals(instance, this))
            GUIController.CallAwait -= RunAwait;
    }

    void Forget() => (_activeTask, _callbackCancel, timeStart) = (null, null, 0);

    IEnumerator CountSeconds()
    {
        while (timeStart > 0)
        {
            var elapsed = Clocks.time - timeStart;
            if (elapsed > delayForCancel)
                scaleTweener.PlayForward();
            timerText.text = Language.Get(localeTag, elapsed.ToString(CultureInfo.InvariantCulture));
            yield return Yield.RealSeconds(0.1f);
        }
    }
}
