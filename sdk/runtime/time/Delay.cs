using System.Threading;

namespace Vantor.SDK;

/// <summary>
/// Defers work on the main thread: to the next frame, by some seconds, to a second of the clock, or until conditions are true. One instance lives as
/// long as the game.
/// </summary>
[UpdateOrder(-10000)]
public partial class Delay : SceneComponent
{
    static readonly Lock callsLock = new();
    static List<Action> calls = new(10), callsTmp = new(10);

    /// <summary>The game was suspended (true) or goes on (false).</summary>
    public static event Action<bool> OnPaused;

    /// <summary>The running scheduler, or null.</summary>
    public static Delay Queue { get; private set; }

    public static bool isPaused { get; private set; }

    /// <summary>
    /// Runs the action at the start of the next frame, the newest action first. This is the only method that other threads may call. If there is no
    /// scheduler yet, the action waits for one.
    /// </summary>
    public static void Call(Action action)
    {
        lock (callsLock)
            calls.Add(action);
    }

    /// <summary>Runs a routine that belongs to no component in particular.</summary>
    public static Coroutine Coroutine(IEnumerator routine) => Queue == null ? null : Queue.StartCoroutine(routine);

    /// <summary>Stops a routine started by <see cref="Coroutine"/> and forgets its handle.</summary>
    public static void StopCoroutineNow(ref Coroutine routine)
    {
        if (Queue != null)
            Queue.StopCoroutine(ref routine);
    }

    protected override void WhenEnabled() => Queue = this;

    protected override void EveryFrame()
    {
        lock (callsLock)
        {
            if (calls.Count == 0)
                return;
            (calls, callsTmp) = (callsTmp, calls);
        }
        for (var i = callsTmp.Count - 1; i >= 0; i--)
            if (callsTmp[i].TryExecute() is { } failures)
                EngineLog.Error(failures);
        callsTmp.Clear();
    }

    protected override void WhenPaused(bool paused)
    {
        if (isPaused == paused)
            return;
        isPaused = paused;
        // Exceptions are caught for each handler, because the profile is saved here and the game may never resume.
        if (OnPaused.TryExecute(paused) is { } failures)
            EngineLog.Error(failures);
    }

    /// <summary>Pending actions are discarded with the scheduler.</summary>
    protected override void WhenDisabled()
    {
        StopAllCoroutines();
        ClearQueue();
        ClearCallIn();
        lock (callsLock)
            calls.Clear();
        Queue = null;
    }
}
