namespace Vantor.SDK;

/// <summary>
/// Moves a value towards one of two ends, one step per frame. If it is reversed while running, it goes back from the current
/// value. Hiding the object leaves the run unfinished, so reset it when the object is shown again.
/// </summary>
public abstract class Tweener : SceneComponent
{
    public delegate void EventHandler(bool direction);
    protected delegate bool TweenEventHandler();

    /// <summary>Called with the direction when a run has reached its end, not when it was stopped.</summary>
    public EventHandler onFinished;

    protected TweenEventHandler tweenFunc;

    /// <summary>False while a run is under way.</summary>
    public bool done { get; protected set; } = true;

    /// <summary>True while it runs towards the end value.</summary>
    public bool direction { get; protected set; }

    protected override void WhenCreated()
    {
        done = true;
        direction = false;
    }

    public virtual void ResetToBeginning()
    {
        direction = false;
        Stop();
    }

    public virtual void SetToFinished()
    {
        direction = true;
        Stop();
    }

    public virtual void PlayForward() => Play(true, TweenForward);
    public virtual void PlayReverse() => Play(false, TweenReverse);

    protected virtual IEnumerator TweenRoutine()
    {
        done = false;
        yield return Yield.FrameEnd;
        while (!done)
        {
            if (tweenFunc())
            {
                done = true;
                onFinished?.Invoke(direction);
                yield break;
            }
            yield return null;
        }
    }

    /// <summary>Leaves the value where it is.</summary>
    public virtual void Stop()
    {
        done = true;
        StopAllCoroutines();
    }

    /// <summary>One step; true when the end is reached.</summary>
    protected abstract bool TweenForward();
    protected abstract bool TweenReverse();

    /// <summary>Applies the value to its target.</summary>
    public abstract void ApplyValue();

    void Play(bool forward, TweenEventHandler step)
    {
        direction = forward;
        tweenFunc = step;
        if (done && SceneObject.ActiveInTree)
            StartCoroutine(TweenRoutine());
    }
}
