namespace Vantor.SDK;

/// <summary>Runs an action once, when disposed of.</summary>
public class DisposeAction(Action _onDispose) : IDisposable
{
    bool isDisposed;

    public void Dispose()
    {
        if (isDisposed)
            return;
        isDisposed = true;
        _onDispose();
    }
}
