namespace Vantor.SDK;

/// <summary>Tells of windows that open and close.</summary>
public class GUIManager : SceneComponent
{
    /// <summary>The window is in the list of open ones already.</summary>
    public static event Action<WindowBase> OnWindowOpened
    {
        add => WindowBase.OnOpened += value;
        remove => WindowBase.OnOpened -= value;
    }

    /// <summary>The window has left the list of open ones.</summary>
    public static event Action<WindowBase> OnWindowClosed
    {
        add => WindowBase.OnClosed += value;
        remove => WindowBase.OnClosed -= value;
    }
}
