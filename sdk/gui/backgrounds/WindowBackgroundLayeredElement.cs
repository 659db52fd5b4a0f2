/*
 * Draws the background of one window and returns itself to a shared pool once it has faded out.
 * Show takes the element from the window's current one, the pool or a new clone, in that order.
 * Hide starts the fade, and TryFinish, run by Hide and by each panel's OnHidden, deactivates the
 * object when the last panel is hidden. WhenDisabled then clears the link to the window and pushes
 * the element on the pool, so deactivation is what makes it reusable.
 */
namespace Vantor.SDK;

/// <summary>The background of one window. It is pooled and reused for other windows.</summary>
public class WindowBackgroundLayeredElement : SceneComponent, IPointerClick
{
    static readonly Stack<WindowBackgroundLayeredElement> pool = [];
    static readonly Dictionary<WindowBase, WindowBackgroundLayeredElement> visible = [];

    [Stored] ShowHidePanel solidBackground, vignetteBackground, stripesBackground;

    [Stored, Description("catches taps while it is enabled")]
    Image clickArea;

    [Stored, Description("in alpha a second")]
    float speed = 4;

    [NonSerialized] WindowBase target;
    bool isHiding;

    /// <summary>The one behind a window, or null.</summary>
    public static WindowBackgroundLayeredElement GetElement(WindowBase _target) => _target == null ? null : visible.GetValueOrDefault(_target);

    /// <summary>
    /// Called on the template. Puts a copy behind the window, or reuses the one that is still fading out there.
    /// </summary>
    public WindowBackgroundLayeredElement Show(WindowBase _target, WindowBackgroundBase.Mode _mode)
    {
        var element = GetElement(_target);
        // Pooled elements that compare equal to null are dropped, and the search goes on until one
        // is usable or the pool is empty.
        while (element == null && pool.TryPop(out var idle))
            element = idle;
        if (element == null)
            element = SceneObject.Clone(GUIManager.Instance.Transform, active: false).Get<WindowBackgroundLayeredElement>();
        visible[_target] = element;
        element.target = _target;
        // This must be reset before the panels change: a reused element still has it set from its
        // last Hide, and a panel's OnHidden could then deactivate it again.
        element.isHiding = false;
        element.SceneObject.SetActive(true);
        element.Set(_mode);
        WindowBackgroundBase.PutBehind(element.Transform, _target.Transform);
        return element;
    }

    public void Hide()
    {
        // Set before the fade starts, so that a panel that becomes hidden during Set already
        // counts.
        isHiding = true;
        Set(WindowBackgroundBase.Mode.Transparent);
        // Needed when no panel has to fade, as with a background that was only Clickable: no
        // OnHidden may follow, and the element would stay active.
        TryFinish();
    }

    public void OnPointerClick(PointerEvent e)
    {
        if (!e.Dragging && !PressGuard.ClosesHint && target != null && target.Settings.IsBackgroundClickCloseable())
            target.Close();
    }

    protected override void WhenCreated()
    {
        foreach (var panel in Panels)
            if (panel != null)
                panel.OnHidden += TryFinish;
    }

    protected override void WhenDisabled()
    {
        // ReferenceEquals looks at the reference itself, whatever == says of the window, so its
        // entry is still removed; a null key would throw. The entry is left alone if it belongs to
        // another element.
        if (!ReferenceEquals(target, null) && visible.GetValueOrDefault(target) == this)
            visible.Remove(target);
        target = null;
        pool.Push(this);
    }

    ShowHidePanel[] Panels => [solidBackground, vignetteBackground, stripesBackground];

    void Set(WindowBackgroundBase.Mode mode) => mode.Show(solidBackground, vignetteBackground, stripesBackground, clickArea, speed);

    void TryFinish()
    {
        if (isHiding && Array.TrueForAll(Panels, static panel => panel == null || panel.IsHidden))
            SceneObject.SetActive(false);
    }
}
