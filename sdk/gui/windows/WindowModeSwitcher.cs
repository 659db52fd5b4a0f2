namespace Vantor.SDK;

/// <summary>On an object with several windows: switches to the mode that is named like the class of the one that opens.</summary>
public class WindowModeSwitcher : ModeSwitcher
{
    List<WindowBase> windows;

    protected override void WhenCreated()
    {
        windows = SceneObject.GetAll<WindowBase>();
        foreach (var window in windows)
            if (window.IsOpened)
                SetMode(window.GetType().Name);
        GUIManager.OnWindowOpened += Switch;
    }

    protected override void WhenDestroyed() => GUIManager.OnWindowOpened -= Switch;

    void Switch(WindowBase _opened)
    {
        if (windows.Contains(_opened))
            SetMode(_opened.GetType().Name);
    }
}
