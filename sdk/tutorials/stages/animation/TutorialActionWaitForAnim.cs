/*
 * Begin starts a coroutine on the first animator it finds, or completes at once if there is none.
 * The coroutine waits for the named state, works out the remaining time once and sleeps that long.
 * End stops it, so it cannot complete a stage that is already over.
 */
namespace Vantor.SDK;

/// <summary>Waits until the first animator among the targets reaches a point of its state.</summary>
public class TutorialActionWaitForAnim : TutorialAction
{
    [Description("the state to wait for; without one, the present state")]
    public string StateName = "";

    [Description("1 is the end of the state's present loop, 0.5 its middle")]
    public float TargetTime = 1;

    [Description("seconds more")]
    public float Offset;

    protected override void Begin()
    {
        if (this.TargetObjects().ConvertAll(target => target.GetBelow<Animator>()).Find(animator => animator != null) is { } first)
            StartCoroutine(Wait(first));
        else
            Complete();
    }

    protected override void End() => StopAllCoroutines();

    protected override string Autoname() => string.IsNullOrWhiteSpace(StateName) ? "Wait For Anim" : $"Wait For Anim ({StateName})";

    IEnumerator Wait(Animator animator)
    {
        do
            yield return null;
        while (animator != null && !string.IsNullOrWhiteSpace(StateName) && !animator.Current().Is(StateName));
        if (animator != null)
        {
            var state = animator.Current();
            // Only the fraction of NormalizedTime counts: at 2.25 in a state of 2 seconds, a
            // TargetTime of 1 leaves 2 * 0.75 = 1.5 seconds. A point already passed gives a
            // negative number and no wait.
            var seconds = state.Length * (TargetTime - state.NormalizedTime % 1) + Offset;
            if (seconds > 0)
                yield return Yield.Seconds(seconds);
        }
        Complete();
    }
}
