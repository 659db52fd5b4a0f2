namespace Vantor.Engine;

/// <summary>The state of a content operation, shared by all its handles.</summary>
sealed class ContentWork
{
    readonly TaskCompletionSource<object?> ended = new();
    Action? whenDone;

    public ContentStatus Status { get; private set; }
    public object? Result { get; private set; }
    public Exception? Error { get; private set; }
    public float Progress { get; set; }
    public bool IsReleased { get; private set; }

    /// <summary>Frees the result when the operation is released.</summary>
    public Action<object>? Free { get; init; }

    /// <summary>Completes with the result, or with null when the operation was released or failed. It never throws.</summary>
    public Task<object?> Ended => ended.Task;

    /// <summary>Starts the work in a later frame, so that the caller can still add handlers.</summary>
    public static ContentWork Start(Func<ContentWork, Task<object?>> run, Action<object>? free = null)
    {
        FrameTasks.Install();
        var work = new ContentWork { Free = free };
        _ = work.Run(run);
        return work;
    }

    public void Add(Action handler)
    {
        if (Status != ContentStatus.None)
            handler();
        else
            whenDone += handler;
    }

    public void Release()
    {
        if (IsReleased)
            return;
        IsReleased = true;
        if (Status == ContentStatus.Succeeded && Result != null)
            Free?.Invoke(Result);
        Result = null;
        ended.TrySetResult(null);
    }

    async Task Run(Func<ContentWork, Task<object?>> run)
    {
        await Task.Yield();
        if (IsReleased)
            return;
        try
        {
            Result = await run(this);
            Status = ContentStatus.Succeeded;
        }
        catch (Exception e)
        {
            Error = e;
            Status = ContentStatus.Failed;
        }
        Progress = 1;
        if (IsReleased)
        {
            // The operation was released while it ran, so nothing else would free the result.
            if (Result != null)
                Free?.Invoke(Result);
            Result = null;
            return;
        }
        try
        {
            whenDone?.Invoke();
        }
        catch (Exception e)
        {
            // The remaining handlers must still be called.
            EngineLog.Exception(e);
        }
        whenDone = null;
        ended.TrySetResult(Result);
    }
}
