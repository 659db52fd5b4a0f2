namespace Vantor.SDK;

/// <summary>Periodically gives an animator a new random number and sets its trigger "switch", so that it chooses its next state.</summary>
public class RandomAnimator : SceneComponent
{
    const float LeastInterval = 2;

    static readonly int switchHash = Maths.Hash("switch"), randomHash = Maths.Hash("random");

    [Stored, Description("the approximate seconds between two changes")] float triggerInterval = 2;

    Animator animator;
    bool gotSwitch;
    Coroutine routine;

    /// <summary>The approximate number of seconds between two changes.</summary>
    public float TriggerInterval { get => triggerInterval; set => triggerInterval = Math.Max(value, LeastInterval); }

    public void Randomize()
    {
        if (animator == null)
            Begin();
        animator.SetFloat(randomHash, Dice.Value);
        if (gotSwitch)
            animator.SetTrigger(switchHash);
    }

    protected override void WhenStarted()
    {
        if (animator == null)
            Begin();
    }

    protected override void WhenEnabled()
    {
        if (animator != null)
            this.StartCoroutine(Randomizing(), ref routine);
    }

    protected override void WhenDisabled() => this.StopCoroutine(ref routine);

    void Begin()
    {
        animator = SceneObject.Get<Animator>();
        gotSwitch = animator.HasParameter(switchHash);
        this.StartCoroutine(Randomizing(), ref routine);
    }

    IEnumerator Randomizing()
    {
        animator.SetFloat(randomHash, Dice.Value);
        yield return Yield.Seconds(triggerInterval * (1 + Dice.Value));
        while (true)
        {
            Randomize();
            yield return Yield.Seconds(triggerInterval * (0.85f + 0.3f * Dice.Value));
        }
    }
}
