namespace Vantor.Engine;

/// <summary>A handle on a load whose result is a <typeparamref name="T"/>. The default one is empty. Release it once.</summary>
public readonly struct ContentOperation<T> : IWaitable, IEquatable<ContentOperation<T>>
{
    internal ContentOperation(ContentWork? work) => Work = work;

    internal ContentWork? Work { get; }

    /// <summary>True if it was started and has not been released.</summary>
    public bool IsValid => Work is { IsReleased: false };
    public bool IsDone => Work is null || Work.Status != ContentStatus.None || Work.IsReleased;
    public ContentStatus Status => Work?.Status ?? ContentStatus.None;
    public T? Result => Work?.Result is T result ? result : default;

    /// <summary>Why it failed.</summary>
    public Exception? Error => Work?.Error;

    /// <summary>From 0 to 1.</summary>
    public float Progress => Work?.Progress ?? 0;

    /// <summary>Completes with the result, or with the default value when the operation failed or was released.</summary>
    public Task<T?> Task => Work == null ? System.Threading.Tasks.Task.FromResult<T?>(default) : ResultOf(Work);

    /// <summary>Raised when the operation is done. A handler that is added afterwards is called at once.</summary>
    public event Action<ContentOperation<T>> Completed
    {
        add
        {
            var self = this;
            Work?.Add(() => value(self));
        }
        // A handler is called only once, so there is nothing to unsubscribe.
        remove { }
    }

    internal static ContentOperation<T> Later(Func<T> load) =>
        new(ContentWork.Start(_ => System.Threading.Tasks.Task.FromResult<object?>(load())));

    public void Release() => Work?.Release();

    public static implicit operator ContentOperation(ContentOperation<T> typed) => typed.Work == null ? default : new(typed.Work);

    public bool Equals(ContentOperation<T> other) => Work == other.Work;
    public override bool Equals(object? other) => other is ContentOperation<T> operation && Equals(operation);
    public override int GetHashCode() => Work?.GetHashCode() ?? 0;

    static async Task<T?> ResultOf(ContentWork work) => await work.Ended is T result ? result : default;
}
