namespace Vantor.SDK;

public static partial class GUIController
{
    // Those with the highest order are asked first.
    static readonly List<(WindowBase Window, IHintView View, int Order)> _hintsOnSceneCache = [];

    /// <summary>Registers a window that shows hints. Windows with a higher order are asked first.</summary>
    public static void RegisterHint<T>(T hint, int order) where T : WindowBase, IHintView
    {
        UnregisterHint(hint);
        var index = _hintsOnSceneCache.FindIndex(other => other.Order < order);
        _hintsOnSceneCache.Insert(index < 0 ? _hintsOnSceneCache.Count : index, (hint, hint, order));
    }

    public static void UnregisterHint<T>(T hint) where T : WindowBase, IHintView =>
        _hintsOnSceneCache.RemoveAll(known => ReferenceEquals(known.Window, hint));

    /// <summary>Shows a hint beside a target. If a hint is already open, only closes that one.</summary>
    public static void ShowHint(Transform transform, HintData data)
    {
        if (!CheckIfAnyOpened())
            AskAll(transform, data);
    }

    /// <summary>The same, but asks the hint of that class first.</summary>
    public static void ShowHint<T>(Transform transform, HintData data)
    {
        if (CheckIfAnyOpened())
            return;
        var wanted = _hintsOnSceneCache.Find(static known => known.Window is T).View;
        if (wanted == null || !wanted.TryDirectlyShow(transform, data))
            AskAll(transform, data);
    }

    static void AskAll(Transform transform, HintData data)
    {
        foreach (var known in _hintsOnSceneCache.ToArray())
            if (known.View.TryDirectlyShow(transform, data))
                return;
    }

    static bool CheckIfAnyOpened()
    {
        var open = _hintsOnSceneCache.Find(static known => known.Window != null && known.Window.IsOpened).Window;
        if (open != null)
            open.Close();
        return open != null;
    }
}
