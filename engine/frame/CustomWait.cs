namespace Vantor.Engine;

/// <summary>Something a coroutine can wait for: it goes on in the first frame in which `keepWaiting` is false.</summary>
public abstract class CustomWait : IWaitable
{
    public abstract bool keepWaiting { get; }

    bool IWaitable.IsDone => !keepWaiting;
}
