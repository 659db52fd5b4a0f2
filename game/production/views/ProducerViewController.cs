/*
 * Reads the producer's condition afresh in CheckState instead of tracking it, so the handlers can
 * ignore what exactly changed. Init finds the producer, adds the idle bubble and subscribes;
 * without a job queue it does neither. Init does not call CheckState itself: WhenStarted,
 * WhenEnabled and the events do, and a call before Init returns at once because owner is null.
 */
namespace Vantor.Game;

/// <summary>Shows whether a producer works: it sets "on" in its animators, and lets an idle one doze.</summary>
public class ProducerViewController : SceneComponent, IEntityView
{
    static readonly int On = Maths.Hash("on");

    [Stored, Description("their parameter \"on\" is true while a job runs")]
    Animator[] animators = [];

    [Stored, Description("shows a bubble while the producer has nothing to do")]
    bool useFreeBubble = true;

    [Stored, Description("the bubble that shows while it is idle")] BubbleType FreeBubbleType = BubbleType.Zzz;

    EntityProducer owner;
    Bubble freeBubble;

    public virtual void Init(EntityBase entity, EntityData entityData)
    {
        Release();
        owner = entity as EntityProducer;
        if (owner == null || owner.jobs == null)
            return;
        // The var pattern also matches null, hence the second test.
        if (useFreeBubble && entity.BubbleNode is var node && node != null)
        {
            var group = node.GroupAdd(FreeBubbleType, 0, true);
            freeBubble = group.AddPrefab(FreeBubbleType);
            group.OnShow += OnGroupShown;
        }
        EntityBase.OnComplete += OnEntityComplete;
        owner.OnStateChangedEvent += OnStateChanged;
        owner.jobs.OnDropUpdate += OnDropUpdate;
    }

    /// <summary>Brings the bubble and the animators up to date. Call it after a repair, too.</summary>
    public virtual void CheckState()
    {
        if (owner == null)
            return;
        var isWorking = owner.IsWorking();
        if (freeBubble != null)
        {
            // Idle means more than not working: a producer that has something ready, is not
            // complete, or is broken or in need of repair does not doze.
            if (isWorking || owner.IsReady() || !owner.isComplete || owner.NeedsRepair || owner.CurrentEntityState == EntityState.BROKEN)
                freeBubble.Hide();
            else
                freeBubble.Show();
        }
        foreach (var animator in animators)
        {
            if (animator == null || !animator.IsActiveAndEnabled || animator.Controller == null)
                break;
            animator.SetBool(On, isWorking);
        }
    }

    protected override void WhenStarted() => CheckState();

    // An animator forgets its parameters while it is switched off.
    protected override void WhenEnabled() => CheckState();

    protected override void WhenDestroyed() => Release();

    void Release()
    {
        // Mirrors the early return in Init, after which nothing was subscribed. ReferenceEquals
        // looks past an overloaded ==, so handlers are removed even from an owner that compares
        // equal to null.
        if (ReferenceEquals(owner, null) || ReferenceEquals(owner.jobs, null))
            return;
        EntityBase.OnComplete -= OnEntityComplete;
        owner.OnStateChangedEvent -= OnStateChanged;
        owner.jobs.OnDropUpdate -= OnDropUpdate;
    }

    void OnEntityComplete(EntityBase entity)
    {
        // The event is static and tells of other entities too.
        if (entity == owner)
            CheckState();
    }

    void OnGroupShown(BubbleGroup group) => CheckState();
    void OnStateChanged(EntityBase entity, EntityState state) => CheckState();
    void OnDropUpdate(ComponentJobQueueData queue) => CheckState();
}
