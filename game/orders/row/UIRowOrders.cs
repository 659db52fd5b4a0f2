namespace Vantor.Game;

/// <summary>The window of a building whose orders form a row: numbered steps, some with a prize, and below them the open orders.</summary>
public class UIRowOrders : DeliveryWindowBase, IPriceProvider, IViewModel
{
    [Stored, Description("the steps")] GUIList ordersList;
    [Stored, Description("the open orders")] GUIList itemsList;
    [Stored, Description("shows the prize of a step")] SceneObject bubble;
    [Stored] GUIList bubbleList;
    [Stored, Description("the most units of missing goods that are offered for a video")] int maxADItemCount = 1;
    [Stored, Description("the price of swapping an order")] Item rerollCost = new();
    [Stored] string _paymentRerollTag = "delivery_reroll";
    [Stored, Description("the most open orders that are shown at once")] byte maxDiplayedOrders;

    readonly List<QuestInfo> displayedRequests = [];

    public event Action<IPriceProvider, IReadOnlyList<Item>> OnPriceUpdate;

    /// <summary>The time for which the orders stay open.</summary>
    public BDString WaitTimer { get; } = new();

    public BDItem RerollItem { get; } = new();

    public Item RerollCost => rerollCost;
    public PaymentTag PaymentRerollTag => _paymentRerollTag;

    /// <summary>A building with waiting rewards or empty slots is first given a new row, and the window opens in the next frame.</summary>
    public override bool TryOpen(EntityBase entity)
    {
        if (entity is not EntityDelivery { IsTimerInProgress: false } building)
            return false;
        if (HasRow(building))
            return true;
        building.GetCustomComponent<CCDeliveryTaskRow>()?.ForceGenerate();
        Delay.Call(() =>
        {
            if (this != null && !building.IsDestroyed && HasRow(building))
                Open(building);
        });
        return false;
    }

    public override void OnOpen()
    {
        base.OnOpen();
        bubble.SetActive(false);
        OnTick();
        UpdateView();
    }

    public override void OnAfterClose()
    {
        if (!IsOpened)
            itemsList.Clear();
    }

    public void OnRewarded() => UpdateADResource();

    public void UpdateView()
    {
        RerollItem.Value = rerollCost;
        displayedRequests.Clear();
        var requests = Array.IndexOf(Building.Requests, null) < 0 ? Building.Requests : [];
        ordersList.Clear(requests.Length, false);
        for (var i = 0; i < requests.Length; i++)
        {
            var step = ordersList.GetItem<UIRowOrderView>(i);
            step.Init(Building);
            step.OnHintRequest -= OnHintRequest;
            step.OnHintRequest += OnHintRequest;
        }

        displayedRequests.AddRange(Array.FindAll(requests, static request => request is { State: QuestState.Active, Ready: true }));
        displayedRequests.AddRange(Array.FindAll(requests, static request => request is { State: QuestState.Active, Ready: false }));
        if (displayedRequests.Count > maxDiplayedOrders)
            displayedRequests.RemoveRange(maxDiplayedOrders, displayedRequests.Count - maxDiplayedOrders);
        itemsList.Clear();
        for (var i = 0; i < displayedRequests.Count; i++)
            itemsList.GetItem<UIRowOrderItem>(i).Init(Building, displayedRequests[i]);
        UpdateADResource();
    }

    protected override void Subscribe()
    {
        DeliveryController.OnAllRequestComplete += CloseFor;
        QuestInfo.OnStateChange += OnStateChange;
        Clocks.OnTick += OnTick;
    }

    protected override void Unsubscribe()
    {
        DeliveryController.OnAllRequestComplete -= CloseFor;
        QuestInfo.OnStateChange -= OnStateChange;
        Clocks.OnTick -= OnTick;
        GameCamera.OnPreClick -= OnPreClick;
    }

    static bool HasRow(EntityDelivery building) => Array.IndexOf(building.Requests, null) < 0 && !building.IsWaitTakeReward;

    void UpdateADResource()
    {
        foreach (var request in displayedRequests)
            if (request.Tasks.Find(static task => !PlayerItems.Current.CanRemoveItem(task)) is { } missing)
            {
                OnPriceUpdate?.Invoke(this, [new Item(missing.id, Math.Min((int)missing.Count, maxADItemCount))]);
                return;
            }
        OnPriceUpdate?.Invoke(this, null);
    }

    void OnTick() => WaitTimer.Value = Language.SecToTime(Building.SecondsAvailable);

    void OnStateChange(QuestInfo info)
    {
        if (Array.IndexOf(Building.Requests, info) >= 0)
            Post(UpdateView);
    }

    void OnHintRequest(SceneObject element, List<QuestReward> items)
    {
        bubble.SetActive(true);
        bubble.Transform.Position = element.Transform.Position;
        bubbleList.ShowItems(items);
        // The press that has opened the bubble must not close it.
        GameCamera.OnPreClick -= OnPreClick;
        Delay.Call(() =>
        {
            if (this != null && IsOpened)
                GameCamera.OnPreClick += OnPreClick;
        });
    }

    void OnPreClick(bool isClicksAllowed)
    {
        GameCamera.OnPreClick -= OnPreClick;
        bubble.SetActive(false);
    }
}
