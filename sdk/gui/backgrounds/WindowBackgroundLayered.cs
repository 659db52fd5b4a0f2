/*
 * Keeps one element per window, created through the prefab when the window opens and told to hide
 * when it closes. The dictionary here lists windows whose background has not been told to hide,
 * while the element class keeps its own list that also covers those still fading out. A window
 * that reopens during the fade is therefore new here, but prefab.Show finds its old element again.
 */
namespace Vantor.SDK;

/// <summary>Gives each open window a background of its own.</summary>
public class WindowBackgroundLayered : WindowBackgroundBase<WindowBackgroundLayered>
{
    [Stored] WindowBackgroundLayeredElement prefab;
    readonly Dictionary<WindowBase, WindowBackgroundLayeredElement> visible = [];

    protected override void WhenCreated()
    {
        base.WhenCreated();
        GUIManager.OnWindowOpened += Opened;
        GUIManager.OnWindowClosed += DoHide;
    }

    protected override void WhenDestroyed()
    {
        GUIManager.OnWindowOpened -= Opened;
        GUIManager.OnWindowClosed -= DoHide;
    }

    protected override void DoShow(WindowBase _target, Mode _mode)
    {
        // A call without a window, as from Show(mode), falls back to the first entry of
        // ExistingOrdered. A window that already has an element keeps it with its old mode.
        _target = _target != null ? _target : WindowBase.ExistingOrdered.Get(0);
        if (_target != null && !visible.ContainsKey(_target))
            visible[_target] = prefab.Show(_target, _mode);
    }

    protected override void DoHide(WindowBase _target)
    {
        _target = _target != null ? _target : WindowBase.ExistingOrdered.Get(0);
        // The entry goes before the fade ends, so that the window can be shown again at once. A
        // window that never got a background is passed over.
        if (_target != null && visible.Remove(_target, out var element) && element != null)
            element.Hide();
    }

    void Opened(WindowBase window)
    {
        if (GetMode(window.Settings, out var mode))
            DoShow(window, mode);
    }
}
