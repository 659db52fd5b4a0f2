/*
 * Keeps a single backdrop in step with the open windows. GUIManager's opened and closed events run
 * Refresh, which reduces the windows to one mode and one target and passes them to ShowAt. The
 * static Show and Hide of the base class reach ShowAt too, through DoShow and DoHide, but what
 * they set lasts only until the next Refresh. Taps go the other way: OnPointerClick lets CloseTop
 * close something, and OnClick is raised only if the tap counted.
 */
namespace Vantor.SDK;

/// <summary>One background for all windows: it moves behind the topmost one that wants it.</summary>
public class WindowBackground : WindowBackgroundBase<WindowBackground>, IPointerClick
{
    public delegate void MapClickHandler(Vector2 _screenPoint);

    [Stored, Description("where it is placed for a window that leaves the main interface visible")]
    Transform targetWhenUIVisible;

    [Stored] ShowHidePanel solidBackground, vignetteBackground, stripesBackground;

    [Stored, Description("catches taps while it is enabled")]
    Image clickArea;

    [Stored, Description("in alpha a second")]
    float speed = 4;

    [Stored, Description("how far it reaches beyond its parent")]
    Vector2 borderOffset;

    [Stored, Description("reaches under what covers the edge of the screen, too")]
    bool offsetOnScreenSafeArea;

    /// <summary>Raised after a tap has had its effect.</summary>
    public event MapClickHandler OnClick;

    public void OnPointerClick(PointerEvent e)
    {
        // CloseTop stands last because it closes windows as a side effect, which a drag or a press
        // that closes a hint must not reach.
        if (e.Dragging || PressGuard.ClosesHint || !CloseTop())
            return;
        PressGuard.MarkChanged(SceneObject);
        OnClick?.Invoke(e.Position);
    }

    protected override void WhenCreated()
    {
        // The base stores this object as Instance; without that the static Show and Hide would not
        // find it.
        base.WhenCreated();
        GUIManager.OnWindowOpened += Refresh;
        GUIManager.OnWindowClosed += Refresh;
    }

    protected override void WhenDestroyed()
    {
        // The events are static, so a handler left behind would keep calling into the destroyed
        // object.
        GUIManager.OnWindowOpened -= Refresh;
        GUIManager.OnWindowClosed -= Refresh;
    }

    protected override void DoShow(WindowBase _target, Mode _mode) => ShowAt(_target != null ? _target.Transform : null, _mode);

    protected override void DoHide(WindowBase _target) => ShowAt(null, Mode.Transparent);

    void Refresh(WindowBase _)
    {
        var mode = Mode.Transparent;
        Transform target = null;
        var index = int.MaxValue;
        foreach (var window in WindowBase.Opened)
        {
            if (window == null || window.Settings.IsSecondary() || !GetMode(window.Settings, out var own))
                continue;
            // The flags of all windows that count are combined, not just those of the target:
            // Solid (1) from one and Vignette (2) from another give 3, which shows both panels.
            mode |= own;
            // A higher WindowIndex wins. The place for a visible interface gets -1, so a window
            // further on in the list with an index of 0 or more takes over from it.
            if (target != null && index >= window.WindowIndex)
                continue;
            (target, index) = targetWhenUIVisible != null && window.IsUIVisible
                ? (targetWhenUIVisible, -1)
                : (window.Transform, window.WindowIndex);
        }
        ShowAt(target, mode);
    }

    void ShowAt(Transform target, Mode mode)
    {
        mode.Show(solidBackground, vignetteBackground, stripesBackground, clickArea, speed);
        // Without a target the object keeps its place, so the panels fade out where they were.
        if (target == null)
            return;
        PutBehind(Transform, target);
        var area = (RectTransform)Transform;
        area.LocalPosition = Vector3.Zero;
        area.LocalRotation = Quaternion.Identity;
        area.LocalScale = Vector3.One;
        // The same reach goes to opposite sides: a border of (10, 10) and a safe area that starts
        // at (0, 40) give (10, 50), so OffsetMax is (10, 50) and OffsetMin is (-10, -50).
        var reach = borderOffset + (offsetOnScreenSafeArea ? Pointer.SafeArea.Min : Vector2.Zero);
        area.OffsetMax = reach;
        area.OffsetMin = -reach;
    }

    /// <summary>Returns false for a tap that does not count.</summary>
    static bool CloseTop()
    {
        // With no window open there is nothing to close, yet the tap counts and OnClick is raised.
        if (!GUIManager.IsAnyWindowOpened)
            return true;
        WindowBase top = null;
        for (var i = WindowBase.Opened.Count - 1; i >= 0; i--)
            if (WindowBase.Opened[i] is var window && !window.Settings.IsSecondary() && !window.Settings.IsHideDarkBack()
                && (top == null || window.Transform.SiblingIndex > top.Transform.SiblingIndex))
                top = window;
        // The second half of a slow double tap on what has opened the window often falls beside it.
        if (top != null && PressGuard.IsJustNew(((RectTransform)top.Transform).NewSince))
            return false;
        if (top != null && top.Settings.IsBackgroundClickCloseable())
            top.Close();
        else
            GUIManager.Instance.CloseAllWindows(false);
        return true;
    }
}
