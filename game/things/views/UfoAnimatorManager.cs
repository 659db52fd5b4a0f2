namespace Vantor.Game;

/// <summary>While a workshop works, a saucer flies to four spots in turn and drops what it has fetched into a box.</summary>
public class UfoAnimatorManager : JobQueueView
{
    const float TakeOffTime = 4, FetchTime = 1.5f, ReturnTime = 2;
    static readonly string[] flights = ["right_down", "left_up", "right_up", "left_down"];

    [Stored, Description("has the states start, in, in2 and end")]
    Animator boxAnimator;

    [Stored, Description("has the states korob, off, stay, right_down, left_up, right_up and left_down")]
    Animator ufoAnimator;

    [Stored, Description("has the state off, and start_, on_ and end_ with the numbers 1 to 4")]
    Animator floorAnimator;

    public EntityBusiness Owner { get; private set; }

    public override void Init(EntityBase entity, EntityData entityData)
    {
        Owner = entity as EntityBusiness;
        if (Owner != null)
            base.Init(entity, entityData);
    }

    public void TurnOff()
    {
        boxAnimator.SceneObject.SetActive(false);
        ufoAnimator.Play("off");
    }

    public IEnumerator PlayBeginAnimation()
    {
        ufoAnimator.Play("korob");
        yield return Yield.Seconds(TakeOffTime);
        boxAnimator.SceneObject.SetActive(true);
        boxAnimator.Play("start");
        yield return null;
        yield return RestOf(boxAnimator);
        yield return TurnOn();
    }

    public IEnumerator TurnOn()
    {
        yield return null;
        var boxState = "in";
        while (Queue.GotJob())
            for (var spot = 1; spot <= flights.Length; spot++)
            {
                floorAnimator.Play($"start_{spot}");
                yield return null;
                yield return RestOf(floorAnimator);
                floorAnimator.Play($"on_{spot}");
                ufoAnimator.Play(flights[spot - 1]);
                yield return Yield.Seconds(FetchTime);
                floorAnimator.Play($"end_{spot}");
                yield return Yield.Seconds(ReturnTime);
                boxAnimator.Play(boxState, 0, 0);
                boxState = "in2";
                yield return null;
                yield return RestOf(boxAnimator);
            }
    }

    public IEnumerator PlayEndAnimation()
    {
        floorAnimator.Play("off");
        if (!ufoAnimator.Current().Is("stay"))
            yield return RestOf(ufoAnimator);
        ufoAnimator.Play("stay");
        boxAnimator.Play("end");
        yield return null;
        yield return RestOf(boxAnimator);
        TurnOff();
    }

    protected override void ShowState()
    {
        if (!IsActiveAndEnabled)
            return;
        StopAllCoroutines();
        TurnOff();
        if (Queue.GotJob())
            StartCoroutine(PlayBeginAnimation());
    }

    protected override void OnJobBegin(ComponentJobQueueData queue, EntityJob job, bool inQueue)
    {
        // A job that follows at once replaces the landing, which would otherwise hide the box of the new flight.
        if (!inQueue || !boxAnimator.SceneObject.ActiveSelf)
        {
            ShowState();
            return;
        }
        StopAllCoroutines();
        StartCoroutine(GoOn());
    }

    protected override void OnJobFinish(ComponentJobQueueData queue, EntityJob job)
    {
        StopAllCoroutines();
        StartCoroutine(PlayEndAnimation());
    }

    /// <summary>Waits until the current cycle of the animator's state ends.</summary>
    static object RestOf(Animator animator) =>
        animator.IsActiveAndEnabled && animator.Current() is var state ? Yield.Seconds(state.Length * (1 - state.NormalizedTime % 1)) : null;

    IEnumerator GoOn()
    {
        yield return PlayEndAnimation();
        yield return PlayBeginAnimation();
    }
}
