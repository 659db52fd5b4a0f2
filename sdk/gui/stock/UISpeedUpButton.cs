namespace Vantor.SDK;

/// <summary>Keeps track of the speed-up buttons that are visible, so that a lesson can point at the one for its entity.</summary>
public class UISpeedUpButton : SceneComponent
{
    static readonly List<UISpeedUpButton> MainVisible = new(4), SecondaryVisible = new(4);
    static readonly EntityBase[] nullList = [];

    [Description("the windows whose targets the button concerns; all windows above it when none are set")]
    public WindowBase[] TargetWindows = [];
    [Description("lessons find it among the secondary speed-up buttons, not the main ones")] public bool IsSecondary;

    /// <summary>Raised a moment after a button became visible.</summary>
    public static event Action OnShow;
    public static event Action OnHide;

    /// <summary>The button that was enabled last, or null. Without a secondary button the main one stands in.</summary>
    public static UISpeedUpButton Current(bool isMain) =>
        !isMain && SecondaryVisible.Count > 0 ? SecondaryVisible[^1] : MainVisible.Count > 0 ? MainVisible[^1] : null;

    /// <summary>Whether the current button concerns one of the entities.</summary>
    public static bool GotTarget(bool isMain, params EntityBase[] list)
    {
        if (Current(isMain) is { } button)
            foreach (var target in button.GetTargets())
                if (Array.IndexOf(list, target) >= 0)
                    return true;
        return false;
    }

    /// <inheritdoc cref="GotTarget(bool, EntityBase[])"/>
    public static bool GotTarget(bool isMain, params ComponentData[] list) => GotTarget(isMain, Array.ConvertAll(list, static data => data.Entity));

    /// <summary>The targets of the last of its windows that is open and has any.</summary>
    public IReadOnlyList<EntityBase> GetTargets()
    {
        for (var i = TargetWindows.Length - 1; i >= 0; i--)
            if (TargetWindows[i] != null && TargetWindows[i].IsOpened && TargetWindows[i] is ITargetedWindow window
                && window.GetTargets() is { Count: > 0 } targets)
                return targets;
        return nullList;
    }

    protected override void WhenCreated()
    {
        if (TargetWindows.Length == 0)
            TargetWindows = [.. SceneObject.GetAllAbove<WindowBase>(hidden: true)];
    }

    protected override void WhenEnabled()
    {
        (IsSecondary ? SecondaryVisible : MainVisible).Add(this);
        if (OnShow is { } handlers)
            this.CallTimeout(handlers, 0.1f);
    }

    protected override void WhenDisabled()
    {
        MainVisible.Remove(this);
        SecondaryVisible.Remove(this);
        OnHide?.Invoke();
    }
}
