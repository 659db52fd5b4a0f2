/*
 * Crossfades the animator handed over by Init into the clip's state when the clip starts, and into
 * the default state when it pauses. Without an animator both callbacks do nothing, so Init has to
 * come before playback.
 */
namespace Vantor.SDK;

/// <summary>Fades an animator into a state while its clip plays, and back to the default state afterwards.</summary>
public class AnimatorClipPlayable : TrackBehaviour
{
    public string state = "";

    [Description("the animator first puts back all that it has moved")]
    public bool defaultsOnEnter = true;

    [Description("seconds")]
    public float enterTransitionDuration, exitTransitionDuration;

    Animator animator;
    string defaultState;

    public void Init(Animator animator, string defaultState) => (this.animator, this.defaultState) = (animator, defaultState);

    public override void OnBehaviourPlay(TimelineGraph graph)
    {
        if (animator == null)
            return;
        // Runs before the crossfade, so that the new state does not begin with values that earlier
        // states have left behind.
        if (defaultsOnEnter)
            animator.WriteDefaults();
        animator.CrossFade(state, enterTransitionDuration);
    }

    public override void OnPause(TimelineGraph graph)
    {
        if (animator != null)
            animator.CrossFade(defaultState, exitTransitionDuration);
    }
}
