namespace Vantor.Game;

/// <summary>A state that lasts for a time. The time runs only while the piece is unlocked and on a board.</summary>
public abstract class AbstractDelayState<T> : MorphOnMerge where T : AbstractDelayState<T>
{
    const string SkippedKey = "skip";

    [Stored, Description("in seconds")] int _delayTime;

    MergeStates.Timer delayTimer;

    // The seconds that boosters have taken off this wait.
    long skipped;

    /// <summary>The wait of some piece has begun or goes on, or it was paused or has ended.</summary>
    public static event Action<T> Enter, Exit;

    public MergeStates.Timer DelayTimer => delayTimer ??= new(EvaluateTime());

    /// <summary>The whole wait in seconds, which the boost of the board may shorten.</summary>
    public int EvaluateTime()
    {
        var context = ParrentElement?.Board?.ParentContext;
        var isBoosted = context != null && context.EffectDelayRegenerate != null && context.EffectDelayRegenerate.IsActive;
        return isBoosted ? (int)context.EffectDelayFormula.Evaluate(new("O", _delayTime), new("B", 1)) : _delayTime;
    }

    public override void Enable()
    {
        DelayTimer.Duration = EvaluateTime() - skipped;
        DelayTimer.Start();
        if (DelayTimer.IsWork)
            Enter?.Invoke((T)this);
    }

    public override void Disable()
    {
        DelayTimer.Pause();
        Exit?.Invoke((T)this);
    }

    public override void Reset()
    {
        DelayTimer.Stop();
        skipped = 0;
    }

    public override JsonObject Serialize()
    {
        var data = DelayTimer.Serialize();
        if (skipped > 0)
            data[SkippedKey] = skipped;
        return data;
    }

    public override void Deserialize(JsonObject data)
    {
        DelayTimer.Deserialize(data);
        skipped = data.Get(SkippedKey, 0L);
    }

    protected void Shorten(int seconds)
    {
        if (seconds >= DelayTimer.Duration)
        {
            DelayTimer.EndTimer();
            return;
        }
        skipped += seconds;
        DelayTimer.Duration -= seconds;
    }

    protected abstract void OnTimerEnd();

    protected override void OnInitialization() => DelayTimer.OnTimerEnd += OnTimerEnd;

    protected override void OnDeInitialization() => DelayTimer.OnTimerEnd -= OnTimerEnd;
}
