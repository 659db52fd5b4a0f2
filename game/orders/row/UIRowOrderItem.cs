namespace Vantor.Game;

/// <summary>One open order in the window of a row. The player hands it in, or swaps it for gems or a video.</summary>
public class UIRowOrderItem : GUIItem, IViewModel
{
    const int MostRerolls = 3;

    public enum ElementState
    {
        HasResources = 0,
        NotEnough = 1,
    }

    [Stored] GUIList requestsList;
    [Stored, MayBeLeftOut, Description("shows what the order pays")] GUIList rewardsList;
    [Stored, Description("swaps the order for a video")] UIVideoButton updateButton;
    [Stored, Description("GetBadColor is the colour of bad numbers instead of white")] bool badColorOnNotEnough;

    QuestInfo questInfo;
    EntityDelivery delivery;

    public BDAction GiveAction { get; } = new();
    public BDEnum<ElementState> State { get; } = new();

    /// <summary>The gems that the missing goods cost.</summary>
    public BDItem CostItem { get; } = new();

    /// <summary>It has no action for an order that may not be skipped.</summary>
    public BDAction RerollAction { get; } = new();

    public BDItem RerollItem { get; } = new();
    public Color GetBadColor => badColorOnNotEnough ? BadColor : Color.White;

    static UIRowOrders Window => GUIManager.Instance.GetWindow<UIRowOrders>();

    public void Init(EntityDelivery building, QuestInfo order)
    {
        Init();
        (delivery, questInfo) = (building, order);
        GiveAction.Value = CompleteRequest;
        RerollAction.Value = order.IsSkipable ? UpdateRequestPaid : null;
        RerollItem.Value = Window.RerollCost;
        updateButton.SceneObject.SetActive(order.IsSkipable);
        // The row may show another order by the time the video ends.
        updateButton.Init(() => UpdateRequest(building, order));
        rewardsList.ShowItems(order.ShownRewards);
        UpdateItem();
    }

    public void UpdateItem()
    {
        var inventory = PlayerItems.Current;
        requestsList.ShowItems(questInfo.Tasks, true);
        State.Value = inventory.CanRemoveItems(questInfo.Tasks) ? ElementState.HasResources : ElementState.NotEnough;
        if (State.Value == ElementState.NotEnough)
            CostItem.Value = new Item(Item.Gem, GamePricing.ItemPrice(inventory.NotEnought(questInfo.Tasks)));
    }

    public void CompleteRequest() => DeliveryController.CompleteRequest(delivery, questInfo);

    public void UpdateRequestPaid()
    {
        var (building, order) = (delivery, questInfo);
        if (order.State == QuestState.Active)
            Payment.Pay([Window.RerollCost], () => UpdateRequest(building, order), null, SceneObject, true, DisplayType.Normal, Window.PaymentRerollTag,
                () => order.State == QuestState.Active);
    }

    /// <summary>Swaps an order, and again a few times while the new one asks for nothing else.</summary>
    public static void UpdateRequest(EntityDelivery building, QuestInfo order)
    {
        var asked = order.Tasks;
        var slot = Array.IndexOf(building.Requests, order);
        for (var attempt = 0; attempt < MostRerolls && DeliveryController.DropRequest(building, order); attempt++)
        {
            DeliveryController.GenerateRequests(building);
            order = building.Requests[slot];
            if (order.Tasks.Exists(task => !asked.Exists(old => old.id == task.id)))
                return;
        }
    }

    protected override void WhenEnabled() => PlayerItems.ItemsUpdatedEventGlobal += OnItemsUpdated;
    protected override void WhenDisabled() => PlayerItems.ItemsUpdatedEventGlobal -= OnItemsUpdated;

    void OnItemsUpdated(Player player, int id, double count)
    {
        if (IsInitialized)
            UpdateItem();
    }
}
