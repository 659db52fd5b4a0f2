namespace Vantor.Game;

/// <summary>Lets the gained items of sets fly to its object as soon as no window is open, while the object is shown.</summary>
public class CollectionOnGetItems : SceneComponent
{
    static readonly Delay.Condition[] NoWindows = [new QueueConditionWindows()];

    [Stored, MayBeLeftOut]
    Animator animator;

    [Stored, Description("the animator's trigger that is set when items start to fly")]
    string refillTrigger = "Refill";

    [Stored, Description("chooses the effect among the rules of the DropAnimator")]
    DisplayType refillType;

    readonly List<ItemData> items = [];
    bool invoked;

    protected override void WhenCreated() => EntityCollections.OnCollectionUpdated += OnUpdate;

    protected override void WhenDestroyed()
    {
        EntityCollections.OnCollectionUpdated -= OnUpdate;
        Delay.RemoveQueue(this);
    }

    void OnUpdate(ItemCollections record, ItemData item, bool increased)
    {
        if (!increased)
            items.Remove(item);
        else
            items.AddOnce(item);
        if (invoked)
            return;
        invoked = true;
        Delay.Queue.CallInQueue(this, OnRefill, NoWindows);
    }

    void OnRefill()
    {
        invoked = false;
        if (items.Count == 0)
            return;
        foreach (var item in SceneObject.ActiveInTree ? items : [])
            DropAnimator.PlayParticleEffect(item.ID, 1, null, Transform, refillType, useIndicator: false);
        items.Clear();
        animator.SetTrigger(refillTrigger);
    }
}
