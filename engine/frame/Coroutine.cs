namespace Vantor.Engine;

/// <summary>A routine run by a component over several frames; other coroutines can wait for its end.</summary>
public sealed class Coroutine : IWaitable
{
    /// <summary>This many waits that complete immediately within one step are treated as an endless loop.</summary>
    const int MostAtOnce = 1000;

    readonly Stack<IEnumerator> nested = new(1);
    object? wait;
    double due;
    int passes;

    internal Coroutine(SceneComponent owner, IEnumerator routine, string? name)
    {
        Owner = owner;
        Name = name;
        nested.Push(routine);
    }

    /// <summary>False once it has finished or was stopped.</summary>
    public bool IsRunning { get; private set; } = true;

    internal SceneComponent Owner { get; }
    internal string? Name { get; }
    internal CoroutinePass WaitsIn { get; private set; }

    /// <summary>True if another coroutine waits, or has waited, for this one.</summary>
    internal bool IsAwaited { get; private set; }
    internal bool WaitsFor(Coroutine other) => ReferenceEquals(wait, other);

    bool IWaitable.IsDone => !IsRunning;

    internal void End() => IsRunning = false;

    /// <summary>Whether its wait ends in this pass.</summary>
    internal bool IsDue(CoroutinePass pass, int passCount) =>
        IsRunning && WaitsIn == pass && passCount > passes && wait switch
        {
            null => true,
            Yield.SecondsWait seconds => due <= (seconds.Real ? FrameTime.ExactRealNow : FrameTime.ExactNow),
            Task task => task.IsCompleted,
            IWaitable operation => operation.IsDone,
            _ => true,
        };

    /// <summary>Runs to the next wait or to the end. Returns true if the coroutine has finished.</summary>
    internal bool Advance()
    {
        if (wait is Task { IsFaulted: true } failed)
            EngineLog.Exception(failed.Exception!, Owner);
        wait = null;
        for (int i = 0; i < MostAtOnce; i++)
        {
            if (!nested.Peek().MoveNext())
            {
                nested.Pop();
                if (nested.Count == 0)
                    return true;
                continue;
            }
            if (!IsRunning)
                return true;
            var next = nested.Peek().Current;
            if (next is IEnumerator inner)
                nested.Push(inner);
            else if (next is not IWaitable { IsDone: true } and not Task { IsCompletedSuccessfully: true })
            {
                WaitFor(next);
                return false;
            }
        }
        WaitFor(null);
        return false;
    }

    void WaitFor(object? next)
    {
        wait = next;
        WaitsIn = ReferenceEquals(next, Yield.FrameEnd) ? CoroutinePass.FrameEnd
            : ReferenceEquals(next, Yield.Step) ? CoroutinePass.Step : CoroutinePass.Frame;
        passes = CoroutineRunner.Passes(WaitsIn);
        if (next is Coroutine other)
            other.IsAwaited = true;
        if (next is Yield.SecondsWait seconds)
            due = (seconds.Real ? FrameTime.ExactRealNow : FrameTime.ExactNow) + seconds.Seconds;
    }
}
