/*
 * Turns queue events into one animator state at a time. Jobs and products first go through
 * SelectAnimator, which subclasses override to swap the controller or model and which may call
 * back later; the callback then reaches SetVisualState through Refresh or ShowDropCount. Two
 * fields carry memory between calls: indexPrevious suppresses repeats of a growth stage, and
 * lastAnim holds the flag or trigger to clear before the next.
 */
namespace Vantor.Game;

/// <summary>
/// Draws a field through one animator with the states "empty", "grow", "ready", "get" and "dead" and the numbers "stage" and "drop".
/// </summary>
public class EntityFarmView : JobQueueView
{
    public enum ControlModeType
    {
        trigger = 0,
        boolean = 1,
        name = 2,
    }

    static readonly int empty = Maths.Hash("empty"), grow = Maths.Hash("grow"), ready = Maths.Hash("ready"), get = Maths.Hash("get"),
        dead = Maths.Hash("dead"), growStage = Maths.Hash("stage"), dropStage = Maths.Hash("drop");

    public Animator Anim;

    [Description("the number of stages of growth after stage 0; the last one is reached in the last second")]
    public int growPhaseCount = 2;

    [Description("whether a state is set as a trigger, as a flag or by playing it")]
    public ControlModeType controlMode = ControlModeType.boolean;

    /// <summary>The stage of growth that is shown, or -1.</summary>
    protected int indexPrevious = -1;

    int? lastAnim;

    bool IsBroken => Queue.Entity.CurrentEntityState == EntityState.BROKEN;

    EntityDrop FirstDrop => Queue.GotDrop() ? Queue.drop[0] : null;

    /// <summary>Chooses the look for a job or a product, then calls back.</summary>
    protected virtual void SelectAnimator(EntityProduction prod, Action onSelect)
    {
        // Forgets the shown stage, so that Refresh in the callback writes to a newly chosen
        // animator even if the stage is the same. An override that skips this call loses that.
        indexPrevious = -1;
        onSelect();
    }

    protected override void ShowState()
    {
        if (Queue.GetCurrentJob() is { } job)
            ShowJob(job);
        else if (Queue.GotDrop())
            ShowRipe();
        else
            SetVisualState(IsBroken ? dead : empty);
    }

    protected override void OnJobBegin(ComponentJobQueueData queue, EntityJob job, bool inQueue) => ShowJob(job);

    protected override void OnJobUpdate(ComponentJobQueueData queue, EntityJob job) => Refresh(job);

    protected override void OnJobFinish(ComponentJobQueueData queue, EntityJob job) => ShowRipe();

    protected override void OnDropClaimed(ComponentJobQueueData queue, EntityDrop drop)
    {
        if (Anim == null)
            return;
        ShowDropCount(get);
        Delay.Call(AfterCollect);
    }

    /// <summary>
    /// The job is captured, not its stage, so a late callback shows the growth reached by then.
    /// </summary>
    void ShowJob(EntityJob job) => SelectAnimator(job, () => Refresh(job));

    void ShowRipe() => SelectAnimator(FirstDrop, () => ShowDropCount(ready));

    void ShowDropCount(int state)
    {
        if (Anim == null)
            return;
        Anim.SetInt(dropStage, (int)(FirstDrop?.Count ?? 0));
        SetVisualState(state);
    }

    void Refresh(EntityJob job)
    {
        if (job == null)
            return;
        // With Length 10 and growPhaseCount 2, Timer 10 gives 0.1 and stage 0, Timer 6 gives 0.5
        // and stage 1, Timer 1 gives 1 and stage 2. A Length of 0 counts as fully grown, which
        // avoids the division.
        var grown = job.Length <= 0 ? 1 : 1 - (job.Timer - 1) / (double)job.Length;
        var stage = Math.Clamp((int)(grown * growPhaseCount), 0, growPhaseCount);
        if (stage == indexPrevious)
            return;
        indexPrevious = stage;
        if (Anim == null)
            return;
        Anim.SetInt(growStage, stage);
        Anim.SetInt(dropStage, 0);
        SetVisualState(grow);
    }

    void AfterCollect()
    {
        // The delayed call can arrive after the view was destroyed, when Queue is null.
        if (Queue == null)
            return;
        indexPrevious = -1;
        // Unlike in ShowState, broken comes first here, and a waiting product goes before a
        // running job.
        if (IsBroken)
            SetVisualState(dead);
        else if (Queue.GotDrop())
            ShowRipe();
        else if (Queue.GotJob())
            Refresh(Queue.GetCurrentJob());
        else
            SetVisualState(empty);
    }

    void SetVisualState(int id)
    {
        if (Anim == null || Anim.Controller == null)
            return;
        switch (controlMode)
        {
            case ControlModeType.name:
                Anim.Play(id);
                return;
            case ControlModeType.boolean:
                // Clears the last flag first, so that two states are not flagged at once.
                if (lastAnim.HasValue)
                    Anim.SetBool(lastAnim.Value, false);
                Anim.SetBool(id, true);
                break;
            default:
                // A trigger that the animator has not consumed yet could otherwise still fire
                // later.
                if (lastAnim.HasValue)
                    Anim.ResetTrigger(lastAnim.Value);
                Anim.SetTrigger(id);
                break;
        }
        lastAnim = id;
    }
}
