namespace Vantor.SDK;

/// <summary>Base of interface elements that know which of them are open.</summary>
public abstract class GUIElement<T> : SceneComponent where T : GUIElement<T>
{
    /// <summary>The open ones, the topmost last.</summary>
    public static List<T> Opened { get; } = [];

    public static event Action<T> OnOpened, OnClosed;

    protected void MarkOpened()
    {
        if (Opened.Contains((T)this))
            return;
        Opened.Add((T)this);
        OnOpened?.Invoke((T)this);
    }

    protected void MarkClosed()
    {
        if (Opened.Remove((T)this))
            OnClosed?.Invoke((T)this);
    }
}
