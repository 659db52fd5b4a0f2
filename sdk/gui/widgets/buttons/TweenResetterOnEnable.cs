/*
 * Starts the tween on enabling, at once or after a random delay. To go to and fro, DelayResetter
 * schedules itself again after each run, and disabling cancels the pending call.
 */
namespace Vantor.SDK;

/// <summary>Plays a tween whenever its object is shown, once or again and again.</summary>
public class TweenResetterOnEnable : SceneComponent
{
    public TweenBase Tweener;

    [Stored, Description("goes to and fro, with a pause of a second at each end")]
    bool forwardBackwards;

    [Stored, Description("begins at some moment within so many seconds, so that neighbours differ")]
    float randomStartMaxTimeout;

    /// <summary>
    /// Direction of the next run. It survives disabling, so a later enabling continues with the
    /// direction that was due.
    /// </summary>
    bool forward = true;

    protected override void WhenEnabled()
    {
        if (Tweener == null)
            return;
        if (randomStartMaxTimeout <= 0)
            DelayResetter();
        else
            Delay.CallIn(DelayResetter, Dice.Range(0, randomStartMaxTimeout), this);
    }

    protected override void WhenDisabled() => Delay.CancelCallIn(this);

    void DelayResetter()
    {
        if (forward)
            Tweener.ResetToBeginning();
        else
            Tweener.ResetToEnd();
        if (!forwardBackwards)
        {
            Tweener.PlayForward();
            return;
        }
        Tweener.Toggle();
        forward = !forward;
        // Counted from the start of the run: a tween of 0.5 seconds is called again after 1.5,
        // which leaves the pause of one second.
        Delay.CallIn(DelayResetter, Tweener.Duration + 1, this);
    }
}
