/*
 * Turns the calls of a unit into animator states. WhenCreated finds the animator and notes which
 * optional parameters it has. The first OnMove of a walk enters the move state and later ones only
 * set the speed, while OnStop draws an idle state. Whenever the unit stands, one routine feeds the
 * random parameter; it ends by itself after IsMoving becomes true. Subclasses supply the mirroring
 * and the turning.
 */
namespace Vantor.SDK;

/// <summary>Drives an animator: the state "Move" while the unit walks, and a random idle state while it stands.</summary>
public abstract partial class UnitAppearance : SceneComponent, IUnitAppearance, ITemplateLoaded
{
    public static readonly int IdMove = Maths.Hash("Move"), IdSpeed = Maths.Hash("speed"), IdRandom = Maths.Hash("random");

    const float ForcedStartTime = 0.04f;

    [Description("is mirrored to face the other way; left out, the unit's object")]
    public Transform ScalingNode;

    [Description("states are reached by triggers of their names")]
    public bool CallWithTriggers;

    [Stored, Description("one of these is played when the unit stops")]
    List<UnitPath.AnimationState> _idleAnimationStates = [];

    public StringHashed OnPauseAnimation = new();

    [Description("the picture faces right when it is not mirrored")]
    public bool IsFlipped;

    [Stored, Description("the older form of _idleAnimationStates")]
    List<StringHashed> idleAnimationStates;

    Animator animator;
    bool gotSpeedParam, gotRandomParam;
    Coroutine randomUpdater;

    public abstract bool Reverted { get; set; }
    public bool IsMoving { get; private set; }
    public List<UnitPath.AnimationState> IdleAnimationStates => _idleAnimationStates;
    public bool IsAnimatorReady => animator != null && animator.IsInitialized;
    public Vector3 Forward => Transform.Forward;
    public int ActiveState => State.Hash;
    /// <summary>
    /// When this is zero, Unit.GetRandomWaitTime leaves its drawn wait unchanged.
    /// </summary>
    public float CurrentAnimationTime => State.Length;
    public float CurrentAnimationTimeLeft => TimeLeft(State);

    protected Animator Animator => animator;

    AnimatorState State => animator == null ? default : animator.Current();

    public abstract void TurnToward(Vector3 position);

    public virtual void TurnToPlayer() => TurnToward(Transform.Position + Vector3.One);

    /// <summary>
    /// Only an empty node is filled in, so one that is already set outlasts a change of unit.
    /// </summary>
    public void OnAssigned(Unit unit)
    {
        if (ScalingNode == null)
            ScalingNode = unit.Transform;
    }

    public virtual void TriggerState(string name) => TriggerState(Maths.Hash(name), false);

    /// <summary>
    /// The hash names a trigger or a state, depending on CallWithTriggers. With triggers, isForced
    /// has no effect.
    /// </summary>
    public virtual void TriggerState(int hash, bool isForced)
    {
        if (!IsAnimatorReady)
            return;
        if (CallWithTriggers)
            animator.SetTrigger(hash);
        else if (isForced)
            animator.PlayAt(hash, 0, ForcedStartTime);
        else
            animator.Play(hash, 0);
    }

    /// <summary>
    /// The time runs on over all cycles: a normalized time of 2.25 with a length of 2 gives 4.5
    /// seconds.
    /// </summary>
    public void GetStateInfo(out int hash, out float time, out float length)
    {
        var state = State;
        (hash, time, length) = (state.Hash, state.NormalizedTime * state.Length, state.Length);
    }

    public virtual void OnMove(Vector3 position, float speed)
    {
        if (!IsAnimatorReady)
            return;
        // IsMoving stays false until the animator is ready, so a walk that began earlier still
        // gets its move state.
        if (!IsMoving)
        {
            IsMoving = true;
            TriggerState(IdMove, false);
        }
        SetSpeed(Math.Clamp(speed, 0.1f, 2.5f));
    }

    public virtual void OnStop()
    {
        // Cleared before the ready check, so that the next walk triggers its move state in any
        // case.
        IsMoving = false;
        if (!IsAnimatorReady)
            return;
        // A move trigger that is still waiting would otherwise set the figure walking after the
        // stop.
        if (CallWithTriggers)
            animator.ResetTrigger(IdMove);
        if (_idleAnimationStates.Count == 0)
            return;
        StartRandomUpdater();
        // Forced, so that the idle state starts afresh even if it is already playing.
        TriggerState(_idleAnimationStates.GetRandom().Hash, true);
    }

    public virtual void OnPause()
    {
        if (OnPauseAnimation is { IsDefined: true })
            TriggerState(OnPauseAnimation.Hash, false);
    }

    public void SetSpeed(float speed)
    {
        // The flag is set only when an animator was found, so it also stands in for a null check.
        if (gotSpeedParam)
            animator.SetFloat(IdSpeed, speed);
    }

    /// <summary>Starts a routine to wait on. A precise one ends when another state plays; the other ends with the state's first cycle.</summary>
    public Coroutine WaitForAnim(bool precise) => StartCoroutine(precise ? WaitForOtherState() : WaitForFirstCycle());

    void ITemplateLoaded.TemplateLoaded()
    {
        foreach (var name in idleAnimationStates ?? [])
            _idleAnimationStates.Add(new(name));
        // Emptied after the move, so that a second call adds nothing twice.
        idleAnimationStates = null;
    }

    protected override void WhenCreated()
    {
        // The animator must come first, because both flags and OnStop depend on it.
        animator = SceneObject.GetBelow<Animator>(true);
        gotRandomParam = animator != null && animator.HasParameter(IdRandom);
        gotSpeedParam = animator != null && animator.HasParameter(IdSpeed);
        OnStop();
    }

    protected override void WhenEnabled() => StartCoroutine(StartIdling());

    protected override void WhenDisabled()
    {
        this.StopCoroutine(ref randomUpdater);
        // Lets the first OnMove after switching on trigger the move state again.
        IsMoving = false;
    }

    /// <summary>
    /// For a length of 2 and a normalized time of 2.25 this gives 1.5. Exactly at the end of a
    /// cycle it gives a whole length, not zero.
    /// </summary>
    static float TimeLeft(AnimatorState state) => state.Length * (1 - state.NormalizedTime % 1);

    IEnumerator StartIdling()
    {
        yield return null;
        yield return null;
        IsMoving = false;
        StartRandomUpdater();
    }

    void StartRandomUpdater()
    {
        // The field keeps a routine that has ended, hence the test of IsRunning. After a walk of
        // less than a second the old routine may still run, and is kept.
        if (gotRandomParam && IsAnimatorReady && randomUpdater is not { IsRunning: true })
            randomUpdater = this.StartCoroutineSafe(UpdateRandom());
    }

    IEnumerator UpdateRandom()
    {
        var second = Yield.Seconds(1);
        while (!IsMoving)
        {
            animator.SetFloat(IdRandom, Dice.Value);
            yield return second;
        }
    }

    IEnumerator WaitForOtherState()
    {
        var state = ActiveState;
        while (animator != null && ActiveState == state)
            yield return null;
    }

    IEnumerator WaitForFirstCycle()
    {
        // Gives a state that was triggered just before a frame to become the present one.
        yield return null;
        // A state already past its first cycle ends the wait at once.
        if (State.NormalizedTime < 1)
            yield return Yield.Seconds(CurrentAnimationTimeLeft);
    }
}
