namespace Vantor.SDK;

/// <summary>Replaces the world's camera while one of the listed windows is open, so that the hidden world is not drawn.</summary>
public class ActiveCanvasCameraSwitcher : SceneComponent
{
    [Stored, Description("its camera takes over")] Canvas enableCanvasCamera;
    [Stored, Description("its camera returns afterwards")] Canvas disableCanvasCamera;
    [Stored, Description("the classes of the windows")] TypeSerialized[] checkedWindows = [];

    Camera disabledCamera;
    bool isEnabled;

    /// <summary>Raised after the switch to the canvas camera, and after the switch back.</summary>
    public event Action OnEnabled, OnDisabled;

    public Camera TargetCamera => enableCanvasCamera == null ? null : enableCanvasCamera.WorldCamera;
    public Camera DisableCamera => disableCanvasCamera == null ? null : disableCanvasCamera.WorldCamera;

    /// <param name="opened">Whether a window has opened or closed.</param>
    public void Check(bool opened)
    {
        // Windows also close while the scene is destroyed.
        if (opened == isEnabled || GameCamera.Instance == null || IsAnyOpened() == isEnabled)
            return;
        isEnabled = opened;
        if (!isEnabled)
        {
            GameCamera.Camera = disabledCamera;
            OnDisabled?.Invoke();
            return;
        }
        disabledCamera = DisableCamera;
        // Points of the world are still converted to the screen through the camera that takes over.
        TargetCamera.Size = disabledCamera.Size;
        GameCamera.Camera = TargetCamera;
        OnEnabled?.Invoke();
    }

    public void CheckOnOpen(WindowBase window) => Check(true);

    public void CheckOnClosed(WindowBase window) => Check(false);

    protected override void WhenStarted()
    {
        GUIManager.OnWindowOpened += CheckOnOpen;
        GUIManager.OnWindowClosed += CheckOnClosed;
        Check(true);
    }

    protected override void WhenDestroyed()
    {
        GUIManager.OnWindowOpened -= CheckOnOpen;
        GUIManager.OnWindowClosed -= CheckOnClosed;
    }

    bool IsAnyOpened() => Array.Exists(checkedWindows, static type => GUIManager.IsWindowOpened(TypeSerialized.GetType(type)));
}
