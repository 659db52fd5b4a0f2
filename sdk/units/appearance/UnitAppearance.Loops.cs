/*
 * Keeps an animator fading from one idle state to the next. Both starters stop the routine that
 * the caller's field holds, then run IdleLoop on the owner and store it in that field. The loop
 * waits until the present state has played out, draws a state and fades to it, until the animator
 * is gone or the caller stops the routine.
 */
namespace Vantor.SDK;

// Animation loops for copies in windows. The routine runs on an owner, because the copy's appearance is disabled.
public abstract partial class UnitAppearance
{
    /// <summary>
    /// Looks through every layer. A null animator gives false, so callers need not test for one
    /// first.
    /// </summary>
    public static bool GotState(Animator animator, StringHashed name)
    {
        for (var layer = 0; animator != null && layer < animator.LayerCount; layer++)
            if (animator.HasState(layer, name))
                return true;
        return false;
    }

    /// <summary>Plays the first animation, then random idle states. Without idle states it only fades to the first animation.</summary>
    public static void StartAnimationLoop(UnitAppearance appearance, SceneComponent owner, ref Coroutine routine, StringHashed firstAnimation, float transitionTime)
    {
        owner.StopCoroutine(ref routine);
        if (appearance != null && appearance._idleAnimationStates.Count > 0)
        {
            if (appearance.FindAnimator() is var own && own != null)
                routine = owner.StartCoroutine(IdleLoop(own, appearance._idleAnimationStates, firstAnimation, transitionTime));
        }
        else if (firstAnimation is { IsDefined: true } && owner.SceneObject.GetBelow<Animator>() is var animator && GotState(animator, firstAnimation))
            animator.CrossFade(firstAnimation.Hash, transitionTime);
    }

    public static void StartSingleAnimationLoop(UnitAppearance appearance, SceneComponent owner, ref Coroutine routine, StringHashed animation, float transitionTime)
    {
        owner.StopCoroutine(ref routine);
        var animator = appearance != null ? appearance.FindAnimator() : owner.SceneObject.GetBelow<Animator>();
        // With a list of one state each draw gives the same animation, which therefore repeats.
        if (animation is { IsDefined: true } && GotState(animator, animation))
            routine = owner.StartCoroutine(IdleLoop(animator, [new(animation)], animation, transitionTime));
    }

    static IEnumerator IdleLoop(Animator animator, List<UnitPath.AnimationState> states, StringHashed first, float transitionTime)
    {
        var (offset, isFirstPending) = (0f, first is { IsDefined: true });
        while (animator != null)
        {
            // While the copy is hidden the loop only polls, and a pending first animation stays
            // pending.
            if (!animator.SceneObject.ActiveInTree)
            {
                yield return null;
                continue;
            }
            // The first animation starts without a wait. Later passes yield a frame first, so that
            // the animator can take up the fade just ordered.
            if (!isFirstPending)
            {
                yield return null;
                // During a fade the target state counts. With 1.5 seconds left and an offset of
                // 0.5, the next fade comes after 2 seconds.
                yield return Yield.Seconds(offset + TimeLeft(animator.Next().Length > 0 ? animator.Next() : animator.Current()));
            }
            var state = isFirstPending && GotState(animator, first) ? new(first) : states.GetRandom();
            (offset, isFirstPending) = (state.DurationOffset, false);
            if (animator != null)
                animator.CrossFade(state.Hash, transitionTime);
        }
    }

    Animator FindAnimator() => animator != null ? animator : SceneObject.GetBelow<Animator>(true);
}
