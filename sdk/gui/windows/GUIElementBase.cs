namespace Vantor.SDK;

/// <summary>An interface element that raises events when it opens and closes.</summary>
public abstract class GUIElementBase : SceneComponent
{
    public event Action OnThisOpened, OnThisClosed;

    private protected void CallThisOpened() => OnThisOpened?.Invoke();
    private protected void CallThisClosed() => OnThisClosed?.Invoke();
}
