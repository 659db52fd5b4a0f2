namespace Vantor.Engine;

/// <summary>A handle to a motion that <see cref="Motion"/> started. Calls on it do nothing after the motion has ended.</summary>
public readonly struct MotionHandle
{
    readonly MotionRun? run;
    readonly int use;

    internal MotionHandle(MotionRun run) => (this.run, use) = (run, run.Use);

    public bool IsRunning => run != null && run.Use == use;

    /// <summary>Calls back when the end is reached, not when it is killed.</summary>
    public MotionHandle OnComplete(Action call)
    {
        if (IsRunning)
            run!.Completed += call;
        return this;
    }

    /// <summary>Stops the motion where it is, without completing it.</summary>
    public void Kill()
    {
        if (IsRunning)
            run!.Kill();
    }
}
