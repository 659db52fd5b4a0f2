namespace Vantor.SDK;

/// <summary>What darkens the scene behind windows, and closes them when it is tapped.</summary>
public abstract class WindowBackgroundBase : SceneComponent
{
    [Flags]
    public enum Mode
    {
        Transparent = 0,
        Solid = 1,
        Vignette = 2,
        Clickable = 4,
        SolidClickable = Solid | Clickable,
        VignetteClickable = Vignette | Clickable,
        StripesShadow = 32,
    }

    /// <summary>The most recently created instance.</summary>
    public static WindowBackgroundBase Instance { get; private set; }

    /// <summary>False when a window with these settings has no background.</summary>
    public static bool GetMode(WindowSettings _settings, out Mode _mode)
    {
        _mode = Mode.Transparent;
        if (_settings.IsHideDarkBack() && !_settings.IsVignetteBack() && !_settings.IsStripesShadow())
            return false;
        if (!_settings.IsHideDarkBack())
            _mode = _settings.IsTransparentBack() || _settings.IsVignetteBack() ? Mode.Clickable : Mode.SolidClickable;
        if (_settings.IsVignetteBack())
            _mode |= Mode.Vignette;
        if (_settings.IsStripesShadow())
            _mode |= Mode.StripesShadow;
        return true;
    }

    public static void Show(WindowBase _window, Mode _mode)
    {
        if (Instance != null)
            Instance.DoShow(_window, _mode);
    }

    public static void Show(Mode _mode) => Show(null, _mode);

    public static void Hide(WindowBase _target)
    {
        if (Instance != null)
            Instance.DoHide(_target);
    }

    protected override void WhenCreated() => Instance = this;

    protected abstract void DoShow(WindowBase _target, Mode _mode);
    protected abstract void DoHide(WindowBase _target);

    /// <summary>Moves a transform directly behind a target among its siblings.</summary>
    internal static void PutBehind(Transform place, Transform target)
    {
        if (place.Parent != target.Parent)
            place.SetParent(target.Parent, false);
        // Moving it from a place before the target lowers the target's index by one.
        place.SiblingIndex = place.SiblingIndex < target.SiblingIndex ? target.SiblingIndex - 1 : target.SiblingIndex;
    }
}

/// <summary>Finds the background of a kind.</summary>
public abstract class WindowBackgroundBase<T> : WindowBackgroundBase where T : WindowBackgroundBase<T>
{
    /// <summary>Null if the scene has no background, or one of another class.</summary>
    public static new T Instance => WindowBackgroundBase.Instance as T;
}
