namespace Vantor.Engine;

/// <summary>A handle on a load or download. The default one is empty. Release it once, when its result is no longer used.</summary>
public readonly struct ContentOperation : IWaitable, IEquatable<ContentOperation>
{
    internal ContentOperation(ContentWork work) => Work = work;

    internal ContentWork? Work { get; }

    /// <summary>True if it was started and has not been released.</summary>
    public bool IsValid => Work is { IsReleased: false };
    public bool IsDone => Work is null || Work.Status != ContentStatus.None || Work.IsReleased;
    public ContentStatus Status => Work?.Status ?? ContentStatus.None;
    public object? Result => Work?.Result;

    /// <summary>Why it failed.</summary>
    public Exception? Error => Work?.Error;

    /// <summary>From 0 to 1.</summary>
    public float Progress => Work?.Progress ?? 0;

    /// <summary>Completes with the result, or with null when the operation failed or was released.</summary>
    public Task<object?> Task => Work?.Ended ?? System.Threading.Tasks.Task.FromResult<object?>(null);

    /// <summary>Raised when the operation is done. A handler that is added afterwards is called at once.</summary>
    public event Action<ContentOperation> Completed
    {
        add
        {
            var self = this;
            Work?.Add(() => value(self));
        }
        // A handler is called only once, so there is nothing to unsubscribe.
        remove { }
    }

    /// <summary>The same operation with a typed result.</summary>
    public ContentOperation<T> As<T>() => new(Work);

    public void Release() => Work?.Release();

    public bool Equals(ContentOperation other) => Work == other.Work;
    public override bool Equals(object? other) => other is ContentOperation operation && Equals(operation);
    public override int GetHashCode() => Work?.GetHashCode() ?? 0;
}
