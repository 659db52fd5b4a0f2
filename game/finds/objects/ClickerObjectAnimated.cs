namespace Vantor.Game;

/// <summary>A find that plays states of its animator: now and then while it waits, and once when it is taken.</summary>
public class ClickerObjectAnimated : ClickerObject
{
    [Description("the least and the most seconds between two idle states")]
    public FloatPair AnimationChangeTimer = new(3, 5);

    [Description("the seconds from the tap until it shrinks")]
    public float DestroyTimeout = 1;

    [Description("the animation that plays when it appears")] public string SpawnAnims = "";
    [Description("one of them is chosen at random")] public string[] IdleAnims = ["Idle"], ClickAnims = ["Click"];

    [Stored, Description("left out, the first below it")]
    Animator animator;

    protected override void OnInit()
    {
        base.OnInit();
        Play(SpawnAnims);
    }

    protected override void OnCollected()
    {
        IsClickable = false;
        StopAllCoroutines();
        if (animator == null)
        {
            base.OnCollected();
            return;
        }
        Play(ClickAnims.GetRandom());
        this.CallTimeout(base.OnCollected, DestroyTimeout);
    }

    protected override void WhenCreated()
    {
        base.WhenCreated();
        if (animator == null)
            animator = SceneObject.GetBelow<Animator>();
    }

    protected override void WhenEnabled()
    {
        base.WhenEnabled();
        if (IdleAnims.Length > 0)
            StartCoroutine(IdleRoutine());
    }

    protected override void WhenDisabled()
    {
        base.WhenDisabled();
        StopAllCoroutines();
    }

    void Play(string state)
    {
        if (animator != null && !string.IsNullOrEmpty(state))
            animator.Play(state, 0, 0);
    }

    IEnumerator IdleRoutine()
    {
        while (true)
        {
            yield return Yield.Seconds(AnimationChangeTimer.GetRandom());
            Play(IdleAnims.GetRandom());
        }
    }
}
