namespace Vantor.Game;

/// <summary>The window of a building whose vehicle takes one order at a time: a board of sheets, and the chosen one in detail.</summary>
public class UIOrdersInterface : EntityWindowBase, IUIQuestBoard
{
    const float AppearSeconds = 0.5f;

    // Up to this many sheets hang in two columns, and larger.
    const int FewOrders = 4;

    [Stored] GUIList orderList;
    [Stored, Description("the scale of the list while it has few sheets")] float fewOrdersScale = 1;
    [Stored, MayBeLeftOut, Description("gets two columns for few orders, else three")] GridLayout grid;
    [Stored] Vector3 selectedScale = Vector3.One;
    [Stored] UIOrderDetailPanel detailPanel;
    [Stored] UIQuestProgressBar timerPanel;
    [Stored, Description("gives one unit of missing goods")] UIVideoButton _videoButton;
    [Stored, Description("mode 0 while an order is on the road, otherwise mode 1")] ModeSwitcher sendModeSwitcher;

    Coroutine loading;

    /// <summary>Raised when all sheets have appeared.</summary>
    public static event Action OnAllItemsLoad;

    public static UIOrdersInterface Instance { get; private set; }

    /// <summary>The building for which the window was last opened.</summary>
    public static EntityDelivery questManager { get; private set; }

    /// <summary>The chosen slot, or -1.</summary>
    public int Selected { get; private set; } = -1;

    public QuestInfo[] questList => questManager.Requests;

    public static List<QuestTask> GetNotContainItemForQuest(QuestInfo quest) =>
        quest?.Tasks.FindAll(static task => task.Count > PlayerItems.Current.ItemCount(task.id)) ?? [];

    public override bool TryOpen(EntityBase entity) => entity is EntityDelivery;

    /// <summary>The slot to choose at first: one that can be sent, else one without a timer.</summary>
    public int CurrentOrder()
    {
        var ready = Array.FindIndex(questList, static order => IsOpen(order) && order.Ready);
        return ready >= 0 ? ready : Math.Max(0, Array.FindIndex(questList, IsOpen));

        static bool IsOpen(QuestInfo order) => order is { State: QuestState.Active or QuestState.Complete } && order.time <= Clocks.time;
    }

    public void SelectQuest(QuestInfo quest) => SelectOrder(quest);
    public void SelectOrder(QuestInfo order) => SelectOrder(IndexOf(order));

    /// <summary>A negative index chooses <see cref="CurrentOrder"/>.</summary>
    public void SelectOrder(int index)
    {
        if (index < 0)
            index = CurrentOrder();
        if (!IsOpened || !questList.IsInRange(index))
            return;
        Selected = index;
        foreach (UIOrderItem card in orderList)
            if (card.index == index)
                card.OnSelected(selectedScale);
            else
                card.OnDeselected();
        if (questList[index] is { } order)
            ShowPanel(order);
    }

    /// <summary>Shows the slots as they are now, and chooses this order.</summary>
    public void Refresh(QuestInfo order) => Fill(IndexOf(order));

    /// <summary>Shows the slots as they are now, and keeps the chosen one.</summary>
    public void Refresh(EntityDelivery building)
    {
        if (building == questManager)
            Fill(Selected);
    }

    public override void OnOpen()
    {
        questManager = (EntityDelivery)currentEntity;
        // A vehicle that waits with its reward could take no order.
        DeliveryController.GetRewards(questManager);
        this.StartCoroutine(Load(), ref loading);
        DeliveryController.OnGenerate += Refresh;
        DeliveryController.OnArriveTimeChanged += Refresh;
        DeliveryController.OnRequestComplete += OnRequestComplete;
        DeliveryController.OnTimerFinished += CheckCompletedForPark;
        DeliveryController.OnGetReward += OnOrderChanged;
        DeliveryController.OnSpeedUpDroppedRequest += OnOrderChanged;
        PlayerItems.OnGlobalItemsUpdate += OnItemsUpdate;
        OrderViews.OnRefresh += ReportOrders;
        EntityBase.OnEntityDestroy += OnEntityDestroy;
        base.OnOpen();
    }

    public override void OnClose()
    {
        Unsubscribe();
        this.StopCoroutine(ref loading);
        isLoading = false;
        base.OnClose();
    }

    // The sheets stay while the window fades out.
    public override void OnAfterClose()
    {
        if (IsOpened)
            return;
        timerPanel.SetActive(false);
        detailPanel.SetActive(false);
        orderList.Clear();
    }

    protected override void WhenCreated()
    {
        base.WhenCreated();
        Instance = this;
    }

    protected override void WhenDestroyed()
    {
        Unsubscribe();
        base.WhenDestroyed();
    }

    int IndexOf(QuestInfo order) => order == null ? -1 : Array.IndexOf(questList, order);

    void Unsubscribe()
    {
        DeliveryController.OnGenerate -= Refresh;
        DeliveryController.OnArriveTimeChanged -= Refresh;
        DeliveryController.OnRequestComplete -= OnRequestComplete;
        DeliveryController.OnTimerFinished -= CheckCompletedForPark;
        DeliveryController.OnGetReward -= OnOrderChanged;
        DeliveryController.OnSpeedUpDroppedRequest -= OnOrderChanged;
        PlayerItems.OnGlobalItemsUpdate -= OnItemsUpdate;
        OrderViews.OnRefresh -= ReportOrders;
        EntityBase.OnEntityDestroy -= OnEntityDestroy;
        Delay.CancelCallIn(this);
    }

    IEnumerator Load()
    {
        isLoading = true;
        var emptySlot = Array.IndexOf(questList, null);
        if (emptySlot >= 0)
        {
            DeliveryController.GenerateRequests(questManager);
            questList[emptySlot]?.time = Clocks.time + questManager.Timeout;
        }
        orderList.Clear();
        Fill(-1);
        var cards = new List<GUIItem>(orderList);
        foreach (UIOrderItem card in cards)
            card.IsPaused = true;
        foreach (UIOrderItem card in cards)
        {
            card.IsPaused = false;
            yield return Yield.Seconds(AppearSeconds / cards.Count);
        }
        isLoading = false;
        ReportOrders();
        OnAllItemsLoad?.Invoke();
    }

    void Fill(int preferred)
    {
        if (!IsOpened)
            return;
        var isFew = questList.Length <= FewOrders;
        grid.Columns = isFew ? 2 : 3;
        orderList.Transform.LocalScale = new Vector3(isFew ? fewOrdersScale : 1);
        orderList.Clear(questList.Length, false);
        for (var i = 0; i < questList.Length; i++)
            orderList.GetItem<UIOrderItem>(i).Set(questList[i], i);
        SelectOrder(questList.IsInRange(preferred) ? preferred : -1);
        sendModeSwitcher.Mode = questManager.IsWaitAnyRequests || questManager.IsWaitTakeReward ? 1 : 0;
        if (!isLoading)
            ReportOrders();
    }

    void ShowPanel(QuestInfo order)
    {
        // A trip lasts until the vehicle has parked, a little longer than its countdown.
        var hasTimer = order.State == QuestState.Pending || order.time > Clocks.time;
        timerPanel.SetActive(hasTimer);
        detailPanel.SetActive(!hasTimer);
        if (hasTimer)
            timerPanel.Init(order);
        else
            detailPanel.Init(order);

        var missing = order.State == QuestState.Active ? GetNotContainItemForQuest(order).First() : null;
        _videoButton.SceneObject.SetActive(missing is not null);
        if (missing is not null)
            _videoButton.Init(new Item(missing.id, 1), () => Refresh(order));
    }

    void ReportOrders()
    {
        if (isLoading)
            return;
        foreach (var card in orderList)
            if (questList.Get(card.index) is { State: QuestState.Active } order)
                OrderViews.Report(order, card.SceneObject);
    }

    void CheckCompletedForPark(EntityDelivery building)
    {
        if (building != questManager)
            return;
        DeliveryController.GetRewards(building);
        Refresh(building);
    }

    void OnOrderChanged(EntityDelivery building, QuestInfo order) => Refresh(building);

    void OnItemsUpdate(int id, double count, SceneObject source) => Delay.CallIn(() => Refresh(questManager), 0f, this);

    void OnRequestComplete(EntityDelivery building, QuestInfo order)
    {
        if (building == questManager)
            Close();
    }

    void OnEntityDestroy(EntityBase entity, bool isClearing)
    {
        if (ReferenceEquals(entity, questManager))
            Close(true);
    }
}
