namespace Vantor.Engine;

/// <summary>One running movement of <see cref="Motion"/>. Instances are pooled, so starting one allocates nothing.</summary>
sealed class MotionRun : IMoving
{
    static readonly MotionList<MotionRun> moving = new(1);
    static readonly List<MotionRun> running = [];
    static readonly Stack<MotionRun> spare = new();

    Action<MotionRun, float> step = null!;
    Func<float, float>? curve;
    float time, length;
    bool isReal, isAlive;

    public Transform Place { get; private set; } = null!;
    public Vector4 From { get; private set; }
    public Vector4 To { get; private set; }
    public Action<float>? Apply { get; private set; }
    public Action? Completed;

    /// <summary>Increases with each reuse, so that stale handles can be detected.</summary>
    public int Use { get; private set; }

    bool IMoving.IsListed { get; set; }

    public static MotionHandle Start(Transform target, Vector4 from, Vector4 to, float seconds, Func<float, float>? curve, Action<MotionRun, float> step, Action<float>? apply = null)
    {
        var run = spare.Count > 0 ? spare.Pop() : new MotionRun();
        (run.Place, run.From, run.To, run.length, run.curve, run.step, run.Apply) = (target, from, to, seconds, curve, step, apply);
        // The interface keeps moving while the game's time is stopped.
        (run.time, run.isReal, run.isAlive) = (0, target is RectTransform, true);
        running.Add(run);
        moving.Add(run);
        return new MotionHandle(run);
    }

    public static void KillAll(Transform target)
    {
        for (int i = running.Count - 1; i >= 0; i--)
            if (ReferenceEquals(running[i].Place, target))
                running[i].Kill();
    }

    /// <summary>Returns the point at a fraction of the path.</summary>
    public Vector3 Point(float t) => new(Number(t), float.Lerp(From.Y, To.Y, t), float.Lerp(From.Z, To.Z, t));

    /// <summary>Returns the first component of the value at a fraction of the path.</summary>
    public float Number(float t) => float.Lerp(From.X, To.X, t);

    public void Kill()
    {
        if (!isAlive)
            return;
        isAlive = false;
        Use++;
        running.Remove(this);
        (Completed, Apply, curve) = (null, null, null);
    }

    bool IMoving.Step()
    {
        if (Place == null)
            Kill();
        if (isAlive)
        {
            time += isReal ? FrameTime.RealDelta : FrameTime.Delta;
            float t = time < length ? time / length : 1;
            // The completion callback must run even if a step throws.
            try { step(this, t < 1 ? curve == null ? t * (2 - t) : curve(t) : 1); }
            catch (Exception e) { EngineLog.Exception(e, Place); }
            if (isAlive && t < 1)
                return true;
        }
        var completed = Completed;
        Kill();
        // A spare run must not keep a destroyed scene in memory.
        Place = null!;
        spare.Push(this);
        completed?.Invoke();
        return false;
    }
}
