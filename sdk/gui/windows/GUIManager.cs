namespace Vantor.SDK;

/// <summary>
/// The component on the root of the interface, above all canvases and windows. It finds the windows when the scene starts,
/// opens and closes them by class, and raises events about them.
/// </summary>
[UpdateOrder(-10)]
public partial class GUIManager : SceneComponent
{
    public delegate void OnReturnDelegate(bool _wasAnyWindowOpened);

    static GUIManager instance;
    static bool isAvailable = true;

    [Stored, Description("the back key closes even windows that only close themselves")]
    bool forcedCloseOnEscape;

    [Stored, Description("the look of all that has no material of its own")]
    string customUIShader = "";

    [Stored, Description("shows the interface; without one it lies before the game's camera")]
    Camera canvasCamera;

    [Stored, Description("keeps the canvas with its camera when the game takes another one")]
    bool doNotUpdateCamera;

    public static GUIManager Instance => instance != null ? instance : instance = SceneObject.First<GUIManager>();

    public static Camera Camera =>
        Instance != null && instance.canvasCamera != null ? instance.canvasCamera : Canvas != null ? Canvas.WorldCamera : null;

    public static Canvas Canvas { get; private set; }
    public static List<Canvas> Canvases { get; private set; } = [];

    /// <summary>The rectangle of the main canvas.</summary>
    public static RectTransform RectTransform { get; private set; }

    public static int UILayer { get; private set; } = Layers.Interface;

    public static bool IsLandscape => GameLoop.ScreenSize.X > GameLoop.ScreenSize.Y;
    public static bool isLandscape => IsLandscape;

    /// <summary>True until all windows have been found.</summary>
    public static bool IsInitializing => WindowBase.IsInitializing;

    /// <summary>Raised when the back key was pressed, whether or not it closed a window.</summary>
    public static event OnReturnDelegate OnReturn;

    public static event Action OnCloseAllWindows;

    /// <summary>Raised when the game window is resized.</summary>
    public static event Action OnDimentionChangeGlobal;

    /// <summary>Raised after the window has been added to the list of open windows.</summary>
    public static event Action<WindowBase> OnWindowOpened
    {
        add => WindowBase.OnOpened += value;
        remove => WindowBase.OnOpened -= value;
    }

    /// <summary>Raised after the window has been removed from the list of open windows.</summary>
    public static event Action<WindowBase> OnWindowClosed
    {
        add => WindowBase.OnClosed += value;
        remove => WindowBase.OnClosed -= value;
    }

    /// <summary>The window of that class, else the first one that derives from it, else null.</summary>
    public WindowBase GetWindow(Type _windowType) => WindowBase.GetElement(_windowType);

    public T GetWindow<T>() where T : class => WindowBase.GetElement<T>();

    public List<WindowBase> GetWindows(Type _windowType) => WindowBase.ExistingOrdered.FindAll(_windowType.IsInstanceOfType);

    public List<T> GetWindows<T>() where T : class => GetWindows(typeof(T)).ConvertAll(static window => window as T);

    /// <summary>The topmost open window of the first class that has one.</summary>
    public static WindowBase GetOpened(params ReadOnlySpan<Type> _windowTypes)
    {
        foreach (var type in _windowTypes)
            if (WindowBase.Opened.FindLast(type.IsInstanceOfType) is { } window)
                return window;
        return null;
    }

    public static T GetOpened<T>() where T : class =>
        WindowBase.GetElement(typeof(T)) is { } window && window != null && window.IsOpened ? window as T : null;

    public static bool IsWindowOpened(Type _windowType) => WindowBase.Opened.Exists(_windowType.IsInstanceOfType);

    public static bool IsWindowOpened<T>() where T : class => IsWindowOpened(typeof(T));

    /// <summary>Whether any, or all, of the classes have an open window.</summary>
    public static bool IsWindowOpened(bool _any, params Type[] _windowTypes) =>
        _windowTypes is { Length: > 0 }
        && (_any ? Array.Exists(_windowTypes, IsWindowOpened) : Array.TrueForAll(_windowTypes, IsWindowOpened));

    /// <summary>Whether a window is open that is not secondary.</summary>
    public static bool IsAnyWindowOpened => Instance != null && instance.AnyWindowsOpened(true);

    public bool AnyWindowsOpened(bool _ignoreSecondary)
    {
        foreach (var window in WindowBase.Opened)
            if (!_ignoreSecondary || !window.Settings.IsSecondary())
                return true;
        return false;
    }

    /// <summary>Whether the window waits to be opened.</summary>
    public static bool IsWindowQueued(Type _windowType) =>
        WindowBase.GetElement(_windowType) is { } window && Delay.Queue != null && Delay.Queue.IsQueued(window);

    /// <summary>Null when there is no such window.</summary>
    public T OpenWindow<T>() where T : WindowBase => WindowBase.Open<T>();

    /// <summary>Opens the window once no other is open and the player is idle.</summary>
    public T OpenWindowQueued<T>(Delay.Priority _priority = Delay.Priority.Normal) where T : WindowBase =>
        OpenWindowQueued<T>(Delay.Condition.Defaults, _priority);

    public T OpenWindowQueued<T>(IList<Delay.Condition> _conditions, Delay.Priority _priority = Delay.Priority.Normal) where T : WindowBase
    {
        var window = GetWindow<T>();
        if (window != null)
            window.OpenWindowQueued(_conditions, _priority);
        return window;
    }

    public void CloseWindow<T>() where T : WindowBase
    {
        var window = GetWindow<T>();
        if (window != null && window.IsOpened)
            window.Close();
    }

    /// <summary>Closes all windows that allow it, the topmost first.</summary>
    /// <param name="_forced">Also closes the windows that can only be closed manually.</param>
    /// <param name="_opening">The window that is about to open. Those that stay below it are not closed.</param>
    public void CloseAllWindows(bool _forced, WindowBase _opening = null)
    {
        OnCloseAllWindows?.Invoke();
        // Closing one may close or open others.
        for (var i = WindowBase.Opened.Count - 1; i >= 0; i--)
            if (WindowBase.Opened.Get(i) is { } window && (_forced || !window.Settings.IsManualCloseOnly()) && !window.StaysBelow(_opening))
                window.CloseAll();
    }

    /// <summary>Closes the topmost window, if it lets itself be closed. A strip or a speaker that only closes itself does not shield the window below.</summary>
    public void CloseFirstWindow(bool _forced)
    {
        var top = WindowBase.Opened.FindLast(window => _forced || window.ClosesOnEscape || !window.Settings.IsSecondary());
        if (top != null && (_forced || top.ClosesOnEscape))
            top.GoBack();
    }

    /// <summary>Handles the back key, unless the interface is blocked.</summary>
    public void Escape()
    {
        if (GameCamera.GetRestrictions().HasFlag(GameCamera.Restrictions.UI))
            return;
        var wasAnyOpened = AnyWindowsOpened(true) || IsWindowOpened<IHintView>();
        if (wasAnyOpened)
            CloseFirstWindow(forcedCloseOnEscape);
        OnReturn?.Invoke(wasAnyOpened);
    }

    protected override void WhenCreated()
    {
        instance = this;
        isAvailable = true;
        UILayer = Layers.Of("UI");
        if (Look.Find(customUIShader) is { } look)
            Material.DefaultInterface.Look = look;
        InitParts();
        GameLoop.Resized += CallDimensionChange;
        StartCoroutine(Init());
    }

    protected override void EveryFrame()
    {
        ForgetLostOwners();
        if (Pointer.BackDown)
            Escape();
    }

    protected override void WhenQuitting() => Stop();

    protected override void WhenDestroyed() => Stop();

    IEnumerator Init()
    {
        Canvases = SceneObject.GetAllBelow<Canvas>(true);
        Canvas = Canvases.Count > 0 ? Canvases[0] : null;
        RectTransform = Canvas != null ? Canvas.Area : null;
        ExCamera.OnUpdatedCamera += OnCameraChanged;
        if (canvasCamera == null)
            foreach (var canvas in Canvases)
                if (canvas.WorldCamera == null)
                    canvas.WorldCamera = ExCamera.RequestCamera?.Invoke() is { } camera && camera != null ? camera : Camera.Main;
        // Windows are briefly visible while they are created.
        foreach (var canvas in Canvases)
            canvas.Enabled = false;
        WindowBase.ReInit();
        yield return WindowBase.InitElements(this);
        // The profile may be loaded, and ask for a dialog, before the wait below is over.
        foreach (var window in WindowBase.ExistingOrdered)
            if (window is IRegistrable handler && window != null)
                handler.Register();
        yield return Yield.RealSeconds(0.1f);
        foreach (var canvas in Canvases)
            if (canvas != null)
                canvas.Enabled = true;
    }

    void Stop()
    {
        if (instance != this || !isAvailable)
            return;
        isAvailable = false;
        GameLoop.Resized -= CallDimensionChange;
        ExCamera.OnUpdatedCamera -= OnCameraChanged;
        this.StopCoroutine(ref delayCoroutine);
        foreach (var window in WindowBase.ExistingOrdered)
            if (window is IRegistrable handler)
                handler.Unregister();
    }

    void OnCameraChanged(Camera _obj)
    {
        if (!doNotUpdateCamera && Canvas != null)
            Canvas.WorldCamera = _obj != null ? _obj : Camera.Main;
    }

    static void CallDimensionChange() => OnDimentionChangeGlobal?.Invoke();
}
