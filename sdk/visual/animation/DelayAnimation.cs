namespace Vantor.SDK;

/// <summary>Starts an animator late.</summary>
public class DelayAnimation : SceneComponent
{
    [Stored] Animator animator;

    [Stored, Description("seconds")]
    float delay;

    public void Restart()
    {
        if (animator == null)
            return;
        animator.Enabled = false;
        Delay.CallIn(() =>
        {
            if (animator != null)
                animator.Enabled = true;
        }, delay);
    }

    protected override void WhenStarted() => Restart();
}
