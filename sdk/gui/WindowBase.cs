namespace Vantor.SDK;

/// <summary>Base of all windows.</summary>
public abstract class WindowBase : GUIElement<WindowBase>
{
    [Stored] WindowSettings settings;

    public WindowSettings Settings { get => settings; set => settings = value; }
}
