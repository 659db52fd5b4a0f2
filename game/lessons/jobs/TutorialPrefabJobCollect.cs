/*
 * Gives the base lesson its test for collecting: a target is served when its queue holds no drop.
 * A claim on any queue calls the base's check, which completes the lesson once the queues of all
 * remaining targets pass.
 */
namespace Vantor.Game;

/// <summary>Guides the player to collect the products of the targets.</summary>
public class TutorialPrefabJobCollect : TutorialPrefabJobAction
{
    [Description("from the target, or its bubbles, to the tip of the arrow")]
    public Vector3 arrowDirection = Vector3.UnitY;

    public float arrowRotation;

    Func<bool> checkEvent;

    protected override bool CheckComplete(ComponentJobQueueData queue) => !queue.GotDrop();

    /// <summary>
    /// The base subscribes before it adds its stages, so clearing Item here makes the drag step
    /// pick the basket.
    /// </summary>
    protected override void Subscribe(Func<bool> callback)
    {
        (Item, checkEvent) = (null, callback);
        ComponentJobQueueData.OnGlobalDropsClaimed += DropsClaimed;
    }

    protected override void Unsubscribe() => ComponentJobQueueData.OnGlobalDropsClaimed -= DropsClaimed;

    /// <summary>
    /// The target is looked up when the stage runs, because a failed try filters the list.
    /// </summary>
    protected override void ShowTapArrow() => AddCall(() =>
    {
        FloatingGUI.Hide(Root);
        if (GetTarget<EntityBase>() is not { } target)
            return;
        var bubbles = target.BubbleNode;
        FloatingGUI.ArrowShow(Root, bubbles != null && bubbles.Count > 0 ? bubbles.Transform : target.ViewObjectTransform, arrowDirection, arrowRotation);
    });

    void DropsClaimed(ComponentJobQueueData queue) => checkEvent();
}
