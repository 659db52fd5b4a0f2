/*
 * Runs one endless coroutine that swaps the sprite, drives CurrentTarget along the targets and
 * waits for an alpha tween at both fades. Showing starts it, and hiding or disabling stops it
 * through the shared handle in animation. The tween is created at the first enabling and reused
 * after that.
 */
namespace Vantor.SDK;

/// <summary>A hand that fades in, presses, moves along its path, lets go and fades out, again and again.</summary>
public class TutorialHand : FloatingElement
{
    const float FadeSeconds = 0.5f, StepsPerSecond = 1.5f;

    /// <summary>How long it stays pressed before and after its path, in steps.</summary>
    const float Rest = 0.1f;

    public Image img;
    public Sprite spriteNormal, spritePressed;

    AlphaTween tweener;
    Coroutine animation;

    protected override void WhenEnabled()
    {
        base.WhenEnabled();
        if (tweener == null)
        {
            tweener = img.SceneObject.Add<AlphaTween>();
            (tweener.from, tweener.to, tweener.Duration) = (0, 1, FadeSeconds);
        }
        OnShow();
    }

    protected override void OnShow()
    {
        tweener.ResetToBeginning();
        this.StartCoroutine(Animate(), ref animation);
    }

    protected override void OnHide() => this.StopCoroutine(ref animation);

    protected override void WhenDisabled() => OnHide();

    IEnumerator Animate()
    {
        while (true)
        {
            img.Sprite = spriteNormal;
            CurrentTarget = 0;
            tweener.PlayForward();
            yield return Yield.FrameEnd;
            while (tweener.Enabled)
                yield return null;

            img.Sprite = spritePressed;
            // With three targets the step goes from -0.1 to 2.1, so the hand stays pressed for
            // about 1.5 seconds. With none the range is empty (-0.1 to -0.9) and the hand only
            // fades in and out.
            for (var step = -Rest; step <= Targets.Count - 1 + Rest; step += FrameTime.Delta * StepsPerSecond)
            {
                CurrentTarget = step;
                yield return null;
            }

            img.Sprite = spriteNormal;
            tweener.PlayReverse();
            while (tweener.Enabled)
                yield return null;
            EndCycle();
        }
    }
}
