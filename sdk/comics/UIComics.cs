/*
 * Plays one issue from its title to the closing of the window. TryShow chooses the issue and opens
 * the window, OnOpen loads and shows it, and TryNext, called by taps and by autoplay, advances it
 * or closes the window. WaitForTap starts the timers for each new item, and OnClose stops them and
 * puts the issue away. currentIssue must be set before opening, and the opening counter tells a
 * finished load whether it is still wanted.
 */
namespace Vantor.SDK;

/// <summary>Shows a short picture story. Each tap adds its next item, and a tap after the last one closes the window.</summary>
public class UIComics : WindowBase, IPointerClick
{
    public enum LoadingState : byte { Loaded = 0, Loading = 1 }

    [Stored, Description("left empty, all issues below the window")]
    UIComicsIssue[] issues = [];

    [Stored, Description("a hand points when the player waits too long")]
    bool enableReminder;

    [Stored, Description("seconds until the reminder shows")] int reminderTimeout = 5;

    [Stored, Description("where the hand points")]
    Transform reminderTransform;

    [Stored] DesignerEvent onReminderEnabled = new(), onReminderDisabled = new();
    [Stored] bool enableAutoplay;

    [Stored, Description("seconds between automatic steps")]
    int autoplayTimeout;

    [Stored] bool showSkipButton;
    [Stored, MayBeLeftOut] Button skipButton;

    [Stored, Description("seconds before the skip button shows")]
    int showSkipButtonTimeout;

    [Stored, MayBeLeftOut, Description("has the modes Loaded and Loading")]
    ModeSwitcher loadingSwitcher;

    Dictionary<string, UIComicsIssue> titlesCache;
    UIComicsIssue currentIssue;
    Coroutine reminderRoutine, autoplayRoutine, skipButtonRoutine;

    /// <summary>The clock time before which a tap does not close the window, or 0.</summary>
    Moment minCloseTime;

    string waitAlert = "";

    /// <summary>Counts the openings, so that a load can tell whether its window was closed in the meantime.</summary>
    int opening;

    /// <summary>
    /// Searched once and then kept, so issues added below the window later are not found.
    /// </summary>
    public Dictionary<string, UIComicsIssue> Issues => titlesCache ??= FindIssues();

    public LoadingState LoadingMode { set => loadingSwitcher.Mode = (int)value; }

    /// <summary>Opens the window with an issue. Returns false when no issue has that title or the window cannot open.</summary>
    /// <param name="minShowTime">Seconds for which a tap at the end shows the text of <paramref name="alertTag"/> instead of closing.</param>
    public bool TryShow(string title, int minShowTime = 0, string alertTag = "")
    {
        // Refusing while open keeps currentIssue from being swapped under a running story.
        if (IsOpened || !Issues.TryGetValue(title, out var issue))
            return false;
        currentIssue = issue;
        // With a minShowTime of 5 at clock time 100, the story cannot be closed by a tap before
        // 105. Below 1 there is no limit.
        minCloseTime = minShowTime < 1 ? 0 : Clocks.time + minShowTime;
        if (minShowTime >= 1)
            waitAlert = alertTag;
        return Open();
    }

    public void TryNext()
    {
        // Advancing is tried first, so the minimum time holds back only the closing, not the
        // items.
        if (currentIssue != null && currentIssue.TryNext())
        {
            // Must come before WaitForTap, which overwrites reminderRoutine; the old reminder
            // could then no longer be stopped.
            DisableReminder();
            WaitForTap();
        }
        else if (Clocks.time < minCloseTime)
            Messages.Show(waitAlert.Localize(), 1);
        else
            Close();
    }

    public void SkipComicsIssue() => Close();

    public override async void OnOpen()
    {
        // Both fields can change during the await, so this call keeps its own copies.
        var (issue, started) = (currentIssue, ++opening);
        if (issue == null)
            return;
        LoadingMode = LoadingState.Loading;
        onReminderDisabled.Invoke();
        skipButton.SceneObject.SetActive(false);
        isLoading = true;
        try
        {
            await issue.LoadAsync();
        }
        finally
        {
            // Runs after a failed load too. If opening 1 is closed and the window reopened, the
            // counter is 3; when the first load ends, 1 differs from 3 and the flag stays set for
            // the newer load.
            isLoading &= started != opening;
        }
        if (started != opening)
        {
            // The load may have filled its images after OnClose emptied them, so they are emptied
            // again. An issue that is current once more belongs to the newer opening and keeps its
            // pictures.
            if (issue != null && issue != currentIssue)
                issue.Release();
            return;
        }
        LoadingMode = LoadingState.Loaded;
        issue.Show();
        InitSkipButton();
        WaitForTap();
    }

    public override void OnClose()
    {
        // Marks a load that is still running as outdated, so it will not show its issue in a
        // closed window.
        opening++;
        isLoading = false;
        DisableReminder();
        DisableAutoplay();
        this.StopCoroutine(ref skipButtonRoutine);
        skipButton.Clicks.Remove(SkipComicsIssue);
        if (currentIssue != null)
            PutAway(currentIssue);
        currentIssue = null;
    }

    void IPointerClick.OnPointerClick(PointerEvent e)
    {
        // A tap while a picture loads or still fades in would use it up unseen.
        if (IsOpened && !isLoading && !PressGuard.IsJustNew(((RectTransform)Transform).NewSince))
            TryNext();
    }

    protected override void WhenCreated()
    {
        if (enableReminder && reminderTransform == null)
            reminderTransform = Transform;
        foreach (var issue in Issues.Values)
            PutAway(issue);
    }

    protected override void WhenDestroyed()
    {
        // As in OnClose, a load that ends later must not go on to show its issue.
        opening++;
        FloatingGUI.Hide(this);
        if (currentIssue != null)
            currentIssue.Release();
        base.WhenDestroyed();
    }

    /// <summary>
    /// Refuses to open unless TryShow has chosen an issue, since OnClose clears it.
    /// </summary>
    protected override bool TryOpen() => currentIssue != null;

    static void PutAway(UIComicsIssue issue)
    {
        issue.Hide();
        issue.Release();
    }

    Dictionary<string, UIComicsIssue> FindIssues()
    {
        var found = new Dictionary<string, UIComicsIssue>();
        // Titles must be unique, because Add throws on a duplicate.
        foreach (var issue in issues.Length > 0 ? issues : [.. SceneObject.GetAllBelow<UIComicsIssue>(true)])
            found.Add(issue.Title, issue);
        return found;
    }

    void InitSkipButton()
    {
        if (!showSkipButton)
            return;
        // OnClose removes this handler again, so handlers do not pile up over several openings.
        skipButton.Clicks.Add(SkipComicsIssue);
        if (showSkipButtonTimeout < 1)
            skipButton.SceneObject.SetActive(true);
        else
            skipButtonRoutine = this.CallTimeout(() => skipButton.SceneObject.SetActive(true), showSkipButtonTimeout);
    }

    /// <summary>Call this when an item begins to show.</summary>
    void WaitForTap()
    {
        PressGuard.MarkNew(SceneObject);
        EnableReminder();
        EnableAutoplay();
    }

    void DisableAutoplay() => this.StopCoroutine(ref autoplayRoutine);

    void EnableAutoplay()
    {
        // A tap thus restarts the delay, and the item it reveals gets the full autoplayTimeout.
        DisableAutoplay();
        if (enableAutoplay)
            autoplayRoutine = this.CallTimeout(TryNext, autoplayTimeout);
    }

    void EnableReminder()
    {
        // The hand should not invite a tap that would only bring up the alert. With a timeout of 5
        // and 12 seconds left it waits 12, with 3 left it waits 5, and once the time has passed
        // the difference is negative and 5 applies.
        if (enableReminder)
            reminderRoutine = this.CallTimeout(ShowReminder, minCloseTime > 0 ? Math.Max(reminderTimeout, minCloseTime - Clocks.time) : reminderTimeout);
    }

    void ShowReminder()
    {
        FloatingGUI.HandBegin(this, reminderTransform, Easing.easeInOutBack);
        onReminderEnabled.Invoke();
    }

    void DisableReminder()
    {
        if (!this.StopCoroutine(ref reminderRoutine))
            return;
        FloatingGUI.Hide(this);
        onReminderDisabled.Invoke();
    }
}
