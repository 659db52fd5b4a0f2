/*
 * Runs a coroutine up to its first wait in Start, then resumes it in the pass its wait belongs to,
 * once Coroutine.IsDue agrees. Stop only marks a routine as ended and lowers its owner's count.
 * Run drops the marked ones after its loop, so indices into the shared list stay valid while
 * routines start or stop others.
 */
namespace Vantor.Engine;

/// <summary>All running coroutines, in the order in which they were started.</summary>
static class CoroutineRunner
{
    static readonly List<Coroutine> running = [];
    static readonly int[] passes = new int[3];
    static bool anyEnded;

    /// <summary>Returns how many times a pass has begun. A wait that starts during a pass lasts until the next one.</summary>
    public static int Passes(CoroutinePass pass) => pass == CoroutinePass.Frame ? FrameTime.Count : passes[(int)pass];

    public static Coroutine? Start(SceneComponent owner, IEnumerator routine, string? name)
    {
        ArgumentNullException.ThrowIfNull(routine);
        if (owner.Life >= Lifetime.Ending || !owner.SceneObject.ActiveInTree)
            return null;
        var coroutine = new Coroutine(owner, routine, name);
        running.Add(coroutine);
        // Counted before the first Advance, which may already end the routine: one that never
        // yields takes the count from 0 to 1 and back, and the caller gets a coroutine that is no
        // longer running.
        owner.RunningRoutines++;
        Advance(coroutine);
        return coroutine;
    }

    public static void Stop(Coroutine? coroutine)
    {
        if (coroutine is not { IsRunning: true })
            return;
        coroutine.End();
        coroutine.Owner.RunningRoutines--;
        anyEnded = true;
    }

    /// <summary>Stops the routines of a component: those of a name, or all.</summary>
    public static void Stop(SceneComponent owner, string? name = null)
    {
        for (int i = running.Count - 1; i >= 0 && owner.RunningRoutines > 0; i--)
            if (ReferenceEquals(running[i].Owner, owner) && (name is null || running[i].Name == name))
                Stop(running[i]);
    }

    public static void RunFrame() => Run(CoroutinePass.Frame);
    public static void RunStep() => Run(CoroutinePass.Step);
    public static void RunFrameEnd() => Run(CoroutinePass.FrameEnd);

    static void Run(CoroutinePass pass)
    {
        passes[(int)pass]++;
        int count = Passes(pass);
        // Routines started meanwhile are reached too, but a wait begun in this pass has noted its
        // count, say 8, and IsDue needs more than 8.
        for (int i = 0; i < running.Count; i++)
        {
            var coroutine = running[i];
            bool due;
            try { due = coroutine.IsDue(pass, count); }
            catch (Exception e)
            {
                EngineLog.Exception(e, coroutine.Owner);
                Stop(coroutine);
                continue;
            }
            if (due)
                Advance(coroutine);
        }
        if (!anyEnded)
            return;
        anyEnded = false;
        running.RemoveAll(static coroutine => !coroutine.IsRunning);
    }

    static void Advance(Coroutine coroutine)
    {
        // Stays true if the routine throws, so a failed one is stopped like a finished one and its
        // waiters go on.
        bool ended = true;
        try { ended = coroutine.Advance(); }
        catch (Exception e) { EngineLog.Exception(e, coroutine.Owner); }
        if (!ended || !coroutine.IsRunning)
            return;
        Stop(coroutine);
        if (!coroutine.IsAwaited)
            return;
        // Coroutines that wait for this one resume in the same frame.
        for (int i = 0; i < running.Count; i++)
            if (running[i].IsRunning && running[i].WaitsFor(coroutine))
                Advance(running[i]);
    }
}
