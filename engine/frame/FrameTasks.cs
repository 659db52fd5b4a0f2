using System.Threading;

namespace Vantor.Engine;

/// <summary>Brings awaited continuations back to the main thread, inside the frame.</summary>
sealed class FrameTasks : SynchronizationContext
{
    static FrameTasks instance = new();
    static int mainThread;

    readonly Lock gate = new();
    List<(SendOrPostCallback Call, object? State)> posted = [], running = [];

    static FrameTasks() =>
        TaskScheduler.UnobservedTaskException += static (_, fault) => instance.Post(static e => EngineLog.Exception((Exception)e!, null), fault.Exception);

    /// <summary>Forgets all that is still awaited, so that nothing of an earlier game continues in the next one.</summary>
    public static void Forget() => instance = new();

    /// <summary>Makes the calling thread the game's main thread.</summary>
    public static void Install()
    {
        if (Current == instance)
            return;
        mainThread = Environment.CurrentManagedThreadId;
        SetSynchronizationContext(instance);
    }

    /// <summary>Runs the callbacks that have been posted so far. Callbacks that they post wait for the next frame.</summary>
    public static void Run() => instance.RunPosted();

    public override void Post(SendOrPostCallback call, object? state)
    {
        lock (gate)
            posted.Add((call, state));
    }

    public override void Send(SendOrPostCallback call, object? state)
    {
        if (Environment.CurrentManagedThreadId == mainThread)
        {
            call(state);
            return;
        }
        using var done = new ManualResetEventSlim();
        Post(_ =>
        {
            try { call(state); }
            finally { done.Set(); }
        }, null);
        done.Wait();
    }

    public override SynchronizationContext CreateCopy() => this;

    void RunPosted()
    {
        lock (gate)
        {
            if (posted.Count == 0)
                return;
            (posted, running) = (running, posted);
        }
        foreach (var (call, state) in running)
            try { call(state); }
            catch (Exception e) { EngineLog.Exception(e, null); }
        running.Clear();
    }
}
