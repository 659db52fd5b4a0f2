/*
 * Refresh matches the rows to the open orders of the current delivery: it sorts the orders, picks
 * a character for each, removes the rows of orders that have gone and initializes the others
 * again. The rows' buttons come back here to complete, buy or drop an order, and each such call
 * ends in a Refresh. While shown, the view also refreshes on OrderViews.OnRefresh. Complete
 * surrounds the payment with two temporary handlers, which share rewardSource to show the exchange
 * at the paid row.
 */
namespace Vantor.Game;

/// <summary>
/// Lists the orders beside the board, the ready ones first.
/// </summary>
public class MergeDeliveryOrdersView : UIMergeDeliveryPart
{
    const float FlightSeconds = 0.4f, MessageSeconds = 2.5f;

    [Stored, Description("a list of MergeDeliveryOrdersItem")] GUIList tasksList;
    [Stored, Description("the first premade order of this generator always comes from the same person")] TaskData premadeTask;
    [Stored, Description("that person's index among the delivery's targets")] int premadeViewTargetID;
    [Stored, Description("an order that lacks pieces can be completed for gems")] bool allowPurchasing = true;
    [Stored, Description("such an order opens the hint of its first missing piece instead, which sells it")] bool useHintForPurchase;
    [Stored, Description("an order keeps the place that it had when the board opened, and a new one takes that of the order that has gone")] bool keepsPlaces;
    [Stored, Sound] string completeSound = "";
    [Stored, Description("an image that flies from each handed piece to its order; may be left out")] SceneObject flyingPiece;

    /// <summary>The delivery's slots from the top down, in the order that they have had since the board opened.</summary>
    readonly List<int> slots = [];

    // The row whose order is being paid.
    SceneObject rewardSource;

    /// <inheritdoc cref="OrderViews.OnUpdate"/>
    public static event Action<QuestInfo, SceneObject> OnUpdate
    {
        add => OrderViews.OnUpdate += value;
        remove => OrderViews.OnUpdate -= value;
    }

    /// <inheritdoc cref="OrderViews.OnRefresh"/>
    public static Action CallOnRefresh => OrderViews.CallOnRefresh;

    /// <summary>Completes an order that lacks pieces, in place of the usual payment.</summary>
    public static Action<QuestInfo> CallOnPurchase { get; set; }

    public override void Refresh()
    {
        // The rows are noted before any is removed or moved, because the steps below compare this
        // earlier state with the new order.
        var shown = tasksList.ToList().ConvertAll(static row => (MergeDeliveryOrdersItem)row);
        var orders = CurrentDelivery.OpenOrders();
        // Comparing b with a puts true before false, and the stable sort keeps the delivery's slot
        // order among equals.
        orders.StableSort(static (a, b) => b.Ready.CompareTo(a.Ready));
        if (keepsPlaces)
        {
            // New slots are appended in the order sorted above, and known ones keep their place.
            // If slot 2 alone is ready among 0, 1 and 2 at opening, slots becomes [2, 0, 1]. An
            // order that later arrives in slot 0 is therefore shown second, ready or not.
            slots.AddRange(orders.ConvertAll(SlotOf).FindAll(slot => !slots.Contains(slot)));
            orders.StableSort((a, b) => slots.IndexOf(SlotOf(a)).CompareTo(slots.IndexOf(SlotOf(b))));
        }
        var targets = FormDeliveryTargets(orders);
        foreach (var row in shown.FindAll(row => !orders.Contains(row.Quest)))
            tasksList.RemoveItem(row);
        // A tap that is on its way to another order's button does nothing to the one that comes there.
        foreach (var row in shown)
            if (orders.IndexOf(row.Quest) != row.Transform.SiblingIndex)
                PressGuard.MarkChanged(row.SceneObject);
        for (var i = 0; i < orders.Count; i++)
        {
            // An order keeps its row, so that only a new one is seen to appear.
            var row = tasksList.GetItem<MergeDeliveryOrdersItem>(other => ((MergeDeliveryOrdersItem)other).Quest == orders[i], false);
            if (row == null)
                row = tasksList.GetItem<MergeDeliveryOrdersItem>();
            row.Transform.SiblingIndex = i;
            // A kept row still has its former mode, from which it can tell that its order has just
            // become ready.
            row.Init(orders[i], targets[i], this);
            OrderViews.Report(orders[i], row.SceneObject);
        }

        int SlotOf(QuestInfo order) => Array.IndexOf(CurrentDelivery.Requests, order);
    }

    /// <summary>The character that is shown for each order.</summary>
    public List<DeliveryTarget> FormDeliveryTargets(List<QuestInfo> questInfos)
    {
        var targets = questInfos.ConvertAll(order => CurrentDelivery.TargetOf(order));
        var premade = premadeTask == null ? null : premadeTask.PremadeQuests.First();
        var index = premade == null ? -1 : questInfos.FindIndex(order => order.ComplexID == premade.ComplexID);
        if (index < 0 || CurrentDelivery.GetDeliveryTargets().Get(premadeViewTargetID) is not { } person || targets[index] == person)
            return targets;
        // The two orders trade characters, so the person is not shown twice: with [A, P, C] and
        // the premade order at 0, the result is [P, A, C]. The old entry must be copied before the
        // next step overwrites it.
        if (targets.LastIndexOf(person) is var other and >= 0)
            targets[other] = targets[index];
        targets[index] = person;
        return targets;
    }

    public void TryCompleteSelectedDeliveryTask(QuestInfo quest)
    {
        // The order may have gone since the row was drawn; then nothing is paid and the list is
        // just refreshed.
        if (CurrentDelivery.OpenOrders().Contains(quest))
        {
            var missing = PlayerItems.Current.NotEnought(quest.Tasks);
            if (missing == null)
                Complete(quest);
            else if (useHintForPurchase)
                MergeItemHintWindow.Show(Board, ElementDatabase.GetElementDataFromItemData(missing[0].Data), true);
            else if (allowPurchasing)
                (CallOnPurchase ?? Complete)(quest);
        }
        Refresh();
    }

    public void Drop(QuestInfo quest)
    {
        // The wait is announced only if the order was really dropped.
        if (DeliveryController.DropRequest(CurrentDelivery, quest))
            Messages.Show(Language.Get("orders_next_in", Language.SecToTime(CurrentDelivery.Timeout)), MessageSeconds);
        Refresh();
    }

    protected override void OnShow()
    {
        OrderViews.OnRefresh += Refresh;
        DeliveryController.OnRequestComplete += OnRequestComplete;
        base.OnShow();
    }

    protected override void OnHide()
    {
        OrderViews.OnRefresh -= Refresh;
        DeliveryController.OnRequestComplete -= OnRequestComplete;
        base.OnHide();
        tasksList.Clear();
        // The next opening starts without remembered places, so ready orders come first again.
        slots.Clear();
    }

    void Complete(QuestInfo quest)
    {
        var items = PlayerItems.Current;
        // The row is looked up before the payment, because both handlers read it while the request
        // is being completed.
        rewardSource = tasksList.GetItem(row => ((MergeDeliveryOrdersItem)row).Quest == quest, false).SceneObject;
        // The handlers are attached for this one call, so other item changes keep their own
        // source. They see only what CompleteRequest does before it returns.
        items.ItemUpdatedEventOverride += ShowAtRow;
        BoardView.OnElementRemoved += FlyToRow;
        DeliveryController.CompleteRequest(CurrentDelivery, quest);
        BoardView.OnElementRemoved -= FlyToRow;
        items.ItemUpdatedEventOverride -= ShowAtRow;
    }

    void OnRequestComplete(EntityDelivery building, QuestInfo order)
    {
        // The event also tells of other deliveries, which must not be heard here.
        if (building == CurrentDelivery)
            Sound.Play(completeSound);
    }

    void FlyToRow(IElement element, Vector2 position)
    {
        if (flyingPiece == null)
            return;
        // The clone is placed under the board view so that the piece's position can serve as its
        // anchored position.
        var picture = flyingPiece.Clone(BoardView.Transform);
        picture.Get<Image>().Sprite = element.Data.EntryIcon;
        ((RectTransform)picture.Transform).AnchoredPosition = position;
        Motion.Move(picture.Transform, rewardSource.Transform.Position, FlightSeconds, Easing.Curve(EaseType.easeInOutQuad));
        Destroy(picture, FlightSeconds);
    }

    // The rewards would otherwise come from the building, which the window covers.
    void ShowAtRow(ref int id, ref double count, ref SceneObject source, ref DisplayType type)
    {
        source = rewardSource;
        // A negative count is what the player hands over, so just the gains are displayed.
        if (count < 0)
            type = DisplayType.DoNotShow;
    }
}
