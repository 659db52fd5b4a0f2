namespace Vantor.Game;

/// <summary>A curtain that covers the screen while a side game's window loads, and for a moment after it has closed.</summary>
public class UniversalLoadingScreen : SceneComponent, IViewModel
{
    [Stored] StringLocale[] loadingMessages = [];

    [Stored, Description("the classes of the windows that it covers")]
    TypeSerialized[] gameWindowTypes = [];

    [Stored, Description("seconds")]
    float minShowTime = 1;

    WindowBase[] gameWindows;
    Coroutine windowCheck;
    double showTime;

    public BDBool IsActive { get; } = new();
    public BDString LoadingMessage { get; } = new();

    public WindowBase[] GameWindows => gameWindows ??= Array.ConvertAll(gameWindowTypes, static type => GUIManager.Instance.GetWindow(type));

    public void Show()
    {
        IsActive.Value = true;
        showTime = FrameTime.ExactNow;
        LoadingMessage.Value = loadingMessages.Length == 0 ? "" : loadingMessages[Dice.Range(0, loadingMessages.Length)].Text;
    }

    /// <summary>Hides the curtain once it has been shown for its least time.</summary>
    public void Hide() => StartCoroutine(HideLate());

    protected override void WhenCreated()
    {
        GUIManager.OnWindowOpened += OnWindowOpened;
        GUIManager.OnWindowClosed += OnWindowClosed;
    }

    protected override void WhenDestroyed()
    {
        GUIManager.OnWindowOpened -= OnWindowOpened;
        GUIManager.OnWindowClosed -= OnWindowClosed;
    }

    void OnWindowOpened(WindowBase window)
    {
        if (Array.IndexOf(GameWindows, window) < 0)
            return;
        Show();
        this.StartCoroutine(HideWhenLoaded(window), ref windowCheck);
    }

    void OnWindowClosed(WindowBase window)
    {
        if (Array.IndexOf(GameWindows, window) < 0)
            return;
        this.StopCoroutine(ref windowCheck);
        Show();
        Hide();
    }

    IEnumerator HideWhenLoaded(WindowBase window)
    {
        while (window != null && window.isLoading)
            yield return Yield.FrameEnd;
        Hide();
    }

    IEnumerator HideLate()
    {
        var left = minShowTime - (FrameTime.ExactNow - showTime);
        if (left > 0)
            yield return Yield.Seconds((float)left);
        IsActive.Value = false;
    }
}
