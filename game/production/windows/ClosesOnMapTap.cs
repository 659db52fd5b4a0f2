namespace Vantor.Game;

/// <summary>Closes a window that has no background when the player taps or scrolls the map. The tap still reaches what was tapped.</summary>
public class ClosesOnMapTap : SceneComponent
{
    protected override void WhenEnabled()
    {
        Map.OnClick += OnMapClick;
        Map.OnDragStart += OnObjectLifted;
        GameCamera.OnScrollBegin += CloseWindow;
    }

    protected override void WhenDisabled()
    {
        Map.OnClick -= OnMapClick;
        Map.OnDragStart -= OnObjectLifted;
        GameCamera.OnScrollBegin -= CloseWindow;
    }

    void OnMapClick(Transform target, bool clicksAllowed)
    {
        if (clicksAllowed)
            CloseWindow();
    }

    void OnObjectLifted(IMapObject lifted) => CloseWindow();

    void CloseWindow()
    {
        var window = SceneObject.Get<WindowBase>();
        if (!window.Settings.HasFlag(WindowSettings.ManualCloseOnly))
            window.Close();
    }
}
