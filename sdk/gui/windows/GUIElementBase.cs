namespace Vantor.SDK;

/// <summary>An element of the interface that tells when it opens and closes.</summary>
public abstract class GUIElementBase : SceneComponent
{
    public event Action OnThisOpened, OnThisClosed;

    private protected void CallThisOpened() => OnThisOpened?.Invoke();
    private protected void CallThisClosed() => OnThisClosed?.Invoke();
}
