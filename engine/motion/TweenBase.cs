namespace Vantor.Engine;

/// <summary>
/// Moves one value of its object from one end to the other. It is enabled while it runs: at its end a tween that plays once
/// disables itself and notifies its listeners.
/// </summary>
public abstract class TweenBase : SceneComponent, IMoving
{
    static readonly MotionList<TweenBase> moving = new(0);

    [Description("seconds before it moves")]
    public float Delay;
    [Description("seconds from one end to the other")]
    public float Duration = 1;
    [Description("what it does at its end")] public TweenStyle Style;
    [Description("seconds that a ping-pong tween rests at its start between two rounds")]
    public float CycleDelay;
    [Description("the easing")] public TweenMethod Method;
    [Description("a further curve that is applied after Method")]
    public Curve Curve = Curve.Linear();
    [Description("keeps running while the game's time is stopped")]
    public bool RealTime = true;
    [Description("starts by itself the first time that its object is active")]
    public bool PlayWhenCreated;
    [Description("starts from the beginning whenever its object becomes active")]
    public bool PlayWhenEnabled;

    readonly List<(Action Call, bool Once)> finished = [];
    float waited;
    bool isReverse, isWanted;

    bool IMoving.IsListed { get; set; }

    /// <summary>The progress: 0 at the start and 1 at the end.</summary>
    public float Factor { get; private set; }

    /// <summary>1 towards the end, -1 back to the start.</summary>
    public int Direction => isReverse ? -1 : 1;

    /// <summary>Finds or adds the tween on an object and restarts it, to run once and linearly.</summary>
    public static T Begin<T>(SceneObject target, float duration) where T : TweenBase
    {
        var tween = target.Get<T>();
        if (tween == null)
            tween = target.Add<T>();
        (tween.Style, tween.Curve, tween.Method, tween.Delay, tween.Duration) = (TweenStyle.Once, Curve.Linear(), TweenMethod.Linear, 0, duration);
        tween.Enabled = false;
        tween.Factor = 0;
        tween.PlayForward();
        return tween;
    }

    /// <summary>Goes towards the end from where it is.</summary>
    public void PlayForward() => Play(false);

    /// <summary>Goes back to the start from where it is.</summary>
    public void PlayReverse() => Play(true);

    /// <summary>Reverses the direction from the current position.</summary>
    public void Toggle() => Play(Factor > 0 && !isReverse);

    /// <summary>Shows the start value; a run forward begins there.</summary>
    public void ResetToBeginning() => Reset(0);

    /// <summary>Shows the end value; a run in reverse begins there.</summary>
    public void ResetToEnd() => Reset(1);

    /// <summary>Shows the value at a factor.</summary>
    public void Sample(float factor, bool isFinished) => OnUpdate(Shape(Math.Clamp(factor, 0, 1)), isFinished);

    /// <summary>Adds a handler that is called every time the tween ends.</summary>
    public void AddFinished(Action call) => finished.Add((call, false));

    /// <summary>Adds a handler that is called only the next time the tween ends.</summary>
    public void AddFinishedOnce(Action call) => finished.Add((call, true));

    /// <summary>Replaces all completion callbacks with this one.</summary>
    public void SetFinished(Action call)
    {
        finished.Clear();
        AddFinished(call);
    }

    public void RemoveFinished(Action call) => finished.RemoveAll(one => one.Call == call);
    public void ClearFinished() => finished.Clear();

    public virtual void SetStartToCurrentValue() { }
    public virtual void SetEndToCurrentValue() { }

    /// <summary>Applies the value at a factor, which curves may take beyond 0 and 1.</summary>
    protected abstract void OnUpdate(float factor, bool isFinished);

    protected override void WhenCreated()
    {
        // A tween from a template waits until it is played.
        if (!PlayWhenCreated && !PlayWhenEnabled && !isWanted)
            Enabled = false;
    }

    protected override void WhenEnabled()
    {
        if (PlayWhenEnabled && !isWanted)
            (Factor, waited, isReverse) = (0, 0, false);
        moving.Add(this);
    }

    void Play(bool reverse)
    {
        if (!Enabled)
            waited = 0;
        isReverse = reverse;
        isWanted = true;
        Enabled = true;
        if (IsActiveAndEnabled)
            moving.Add(this);
    }

    void Reset(float factor)
    {
        (Factor, waited) = (factor, 0);
        Sample(factor, false);
    }

    bool IMoving.Step()
    {
        if (!IsActiveAndEnabled)
            return false;
        float delta = RealTime ? FrameTime.RealDelta : FrameTime.Delta;
        if (waited < Delay)
        {
            waited += delta;
            if (waited < Delay)
                return true;
            delta = waited - Delay;
        }
        float step = Duration > 0 ? delta / Duration : 1;
        Factor += isReverse ? -step : step;
        switch (Style)
        {
            case TweenStyle.Once when isReverse ? Factor <= 0 : Factor >= 1:
                return End();
            case TweenStyle.Loop:
                Factor -= MathF.Floor(Factor);
                break;
            case TweenStyle.PingPong when Factor < 0 && CycleDelay > 0:
                (Factor, isReverse, waited) = (0, false, Delay - CycleDelay);
                break;
            case TweenStyle.PingPong when Factor is > 1 or < 0:
                Factor = Math.Clamp(Factor > 1 ? 2 - Factor : -Factor, 0, 1);
                isReverse = !isReverse;
                break;
        }
        Show(false);
        return IsActiveAndEnabled;
    }

    bool End()
    {
        Factor = isReverse ? 0 : 1;
        Show(true);
        isWanted = false;
        // A disabled tween would not notice that its object is activated again.
        if (!PlayWhenEnabled)
            Enabled = false;
        var calls = finished.ToArray();
        finished.RemoveAll(static one => one.Once);
        foreach (var (call, _) in calls)
            try { call(); }
            catch (Exception e) { EngineLog.Exception(e, this); }
        return false;
    }

    /// <summary>The completion callbacks must run even if updating the value throws.</summary>
    void Show(bool isFinished)
    {
        try { Sample(Factor, isFinished); }
        catch (Exception e) { EngineLog.Exception(e, this); }
    }

    float Shape(float factor)
    {
        factor = Method switch
        {
            TweenMethod.EaseIn => 1 - MathF.Cos(factor * MathF.PI / 2),
            TweenMethod.EaseOut => MathF.Sin(factor * MathF.PI / 2),
            TweenMethod.EaseInOut => (1 - MathF.Cos(factor * MathF.PI)) / 2,
            _ => factor,
        };
        return Curve.Evaluate(factor);
    }
}
