/*
 * Pairs the boxes with the building's requests by index and keeps them in step with the delivery's
 * events. Subscribe converts the stored components, attaches the handlers and binds the boxes, and
 * a new generation or a level-up binds them again. When the last order is complete the boxes are
 * locked and hidden after a delay, and the end of the timer unlocks them. OnMapClick and
 * OnSelectFirst share isBoxTapped, through which a tap on a box is kept from the building.
 */
namespace Vantor.Game;

/// <summary>Shows each slot of a delivery building as a box. A tap on a box hands its order in or takes its reward.</summary>
public class DeliveryBoxesViewController : DeliveryViewBase
{
    [Stored, Description("an ITaskChest for each slot")] SceneComponent[] _boxes = [];
    [Stored, Description("the boxes are gone while the vehicle is away")] bool hideBoxesAfterPending = true;
    [Stored, Description("the seconds between the last order and that")] int delayBeforeHideBoxes;

    List<ITaskChest> boxes = [];
    ComponentMapObjectData map;
    bool isBoxTapped;

    public QuestInfo[] Requests => owner == null ? null : owner.Requests;

    protected override void Subscribe()
    {
        // A component that is not an ITaskChest becomes null but keeps its place, so the indexes
        // still match the requests. This is why the loops test each box for null.
        boxes = [.. Array.ConvertAll(_boxes, static box => box as ITaskChest)];
        map = owner.GetData<ComponentMapObjectData>();
        map.OnSelectFirst += OnSelectFirst;
        Map.OnClick += OnMapClick;
        DeliveryController.OnGenerate += OnGenerate;
        DeliveryController.OnAllRequestComplete += OnAllRequestComplete;
        DeliveryController.OnTimerFinished += OnTimerFinished;
        Player.OnLevelUp += OnLevelUp;
        BindBoxes();
        // The vehicle may have left before this view subscribed, and then no completion event
        // comes to hide the boxes.
        if (hideBoxesAfterPending && owner.IsWaitArrive && owner.arriveTime >= 1)
            HideBoxes(true);
    }

    protected override void Unsubscribe()
    {
        map.OnSelectFirst -= OnSelectFirst;
        Map.OnClick -= OnMapClick;
        DeliveryController.OnGenerate -= OnGenerate;
        DeliveryController.OnAllRequestComplete -= OnAllRequestComplete;
        DeliveryController.OnTimerFinished -= OnTimerFinished;
        Player.OnLevelUp -= OnLevelUp;
    }

    void BindBoxes()
    {
        // The shorter list sets the count: with 3 boxes and 5 requests, the last two requests get
        // no box.
        for (var i = 0; i < Math.Min(boxes.Count, Requests.Length); i++)
            boxes[i]?.Init(Requests[i], OnBoxTap);
    }

    void HideBoxes(bool force)
    {
        foreach (var box in boxes)
        {
            box?.Lock = true;
            box?.Hide(force);
        }
    }

    void OnBoxTap(QuestInfo request)
    {
        if (request != null)
            DeliveryBoxesController.BoxTap(owner, request);
    }

    // The map gives a tap on a box to its building as well, whose window must not open then.
    void OnMapClick(Transform target, bool clicksAllowed) => isBoxTapped = target != null && target.SceneObject.GetAbove<ITaskChest>() != null;

    bool OnSelectFirst(bool isOwner)
    {
        // The flag is read and cleared together, so one tap on a box uses up one selection and the
        // next can reach the building.
        var isUsedUp = isBoxTapped;
        isBoxTapped = false;
        return isUsedUp;
    }

    void OnLevelUp(Player player) => BindBoxes();

    void OnGenerate(EntityDelivery building)
    {
        if (building == owner)
            BindBoxes();
    }

    void OnAllRequestComplete(EntityDelivery building)
    {
        if (building == owner && hideBoxesAfterPending)
            DeliveryController.Schedule(() => HideBoxes(false), this, Clocks.time + delayBeforeHideBoxes);
    }

    void OnTimerFinished(EntityDelivery building)
    {
        if (building != owner)
            return;
        // A short trip may be over before the boxes were hidden.
        Delay.RemoveQueue(this);
        // This lifts only the lock. A BoardTaskView becomes visible again in Init, which BindBoxes
        // calls.
        foreach (var box in boxes)
            box?.Lock = false;
    }
}
