namespace Vantor.Game;

/// <summary>Stands on the canvas and keeps the main interface and chosen windows clear of notches and curved corners.</summary>
public class ScreenSafeAreaFitter : SceneComponent
{
    [Stored, Description("checks the safe area in every frame, not only when the canvas changes its size")]
    bool allowCheckInUpdate;

    [Stored] bool resizeMainInterface = true;
    [Stored, Description("the main interface that resizeMainInterface resizes")] UIMainInterface link;
    [Stored] List<WindowBase> windowsToResize = [];
    [Stored] List<RectTransform> rectTransformsToResize = [];

    readonly HashSet<RectTransform> objectsToResizeCached = [];
    Rect safeAreaCached = new(0, 0, 1, 1);
    bool hasStarted;

    public void CacheWindows()
    {
        objectsToResizeCached.Clear();
        objectsToResizeCached.UnionWith(rectTransformsToResize);
        foreach (var window in windowsToResize)
            if (window != null && window.Transform is RectTransform area)
                objectsToResizeCached.Add(area);
        if (resizeMainInterface && link != null)
            objectsToResizeCached.Add((RectTransform)link.Transform);
    }

    public void ResizeWindows()
    {
        var safeArea = Pointer.SafeArea;
        var screen = new Vector2(GameLoop.ScreenSize.X, GameLoop.ScreenSize.Y);
        if (safeArea == safeAreaCached || screen.X <= 0 || screen.Y <= 0)
            return;
        safeAreaCached = safeArea;
        foreach (var area in objectsToResizeCached)
            if (area != null)
                (area.AnchorMin, area.AnchorMax) = (safeArea.Min / screen, safeArea.Max / screen);
    }

    protected override void WhenStarted()
    {
        hasStarted = true;
        CacheWindows();
        ResizeWindows();
    }

    protected override void WhenResized()
    {
        if (hasStarted)
            ResizeWindows();
    }

    protected override void EveryFrame()
    {
        if (allowCheckInUpdate)
            ResizeWindows();
    }
}
