namespace Vantor.Game;

/// <summary>Keeps a bubble over a delivery building: a timer while the vehicle is away, then its reward, and a sign when an order can be filled.</summary>
public class EntityDeliveryBubbleCreator : DeliveryViewBase
{
    public enum DeliveryState
    {
        None = 0,
        Timer = 1,
        GotRewards = 2,
        NotReady = 3,
        Ready = 4,
    }

    [Stored, Description("a cargo transport, if the building has one")] SceneComponent vehicle;
    public Bubble BubbleReady;
    public BubbleTimer BubbleTimer;
    public Bubble RewardsBubble;
    public int BubblePriority;

    DeliveryState currentState;
    long shownArrival;
    Action refresh;

    public ICargoTransport Vehicle => vehicle == null ? null : (ICargoTransport)vehicle;

    public List<QuestInfo> GetTasks() => owner.GetTasksToFill();

    public DeliveryState DetectCurrentState()
    {
        if (owner.NeedsRepair)
            return DeliveryState.None;
        if (owner.IsTimerInProgress)
            return DeliveryState.Timer;
        if (Vehicle is { IsMoving: true })
            return DeliveryState.None;
        if (owner.IsWaitTakeReward)
            return DeliveryState.GotRewards;
        if (!owner.IsWaitRequests || (Vehicle != null && owner.IsTimerFinished))
            return DeliveryState.None;
        return GetTasks().Exists(static task => task is { State: QuestState.Active, Ready: true }) ? DeliveryState.Ready : DeliveryState.NotReady;
    }

    /// <summary>Refreshes once in a later frame, however many changes come.</summary>
    public void RefreshBubble() => Delay.CallIn(refresh ??= RefreshBubbleInstant, 0f, this);

    public void RefreshBubbleInstant()
    {
        if (owner == null || owner.BubbleNode is var node && node == null)
            return;
        var state = DetectCurrentState();
        if (state == DeliveryState.Timer)
            Delay.CallIn(RefreshBubbleInstant, owner.arriveTime, this);
        if (state == currentState && (state != DeliveryState.Timer || shownArrival == owner.arriveTime))
            return;
        (currentState, shownArrival) = (state, owner.arriveTime);
        node.GroupRemove(this);
        var template = state switch
        {
            DeliveryState.Ready => BubbleReady,
            DeliveryState.GotRewards => RewardsBubble,
            DeliveryState.Timer => BubbleTimer,
            _ => null,
        };
        if (template != null && node.GroupAdd(this, BubblePriority).AddPrefab(template) is BubbleTimer timer)
            timer.Init(owner.arriveTime);
    }

    protected override void Subscribe()
    {
        DeliveryController.OnGenerate += OnDeliveryStateChanged;
        DeliveryController.OnReset += OnDeliveryStateChanged;
        DeliveryController.OnAllRequestComplete += OnDeliveryStateChanged;
        DeliveryController.OnTransportInPark += OnDeliveryStateChanged;
        DeliveryController.OnArriveTimeChanged += OnDeliveryStateChanged;
        DeliveryController.OnGetReward += OnGotReward;
        owner.OnRepaired += OnDeliveryStateChanged;
        QuestInfo.OnStateChange += OnQuestStateChanged;
        PlayerItems.OnGlobalItemsUpdate += OnItemsChanged;
        RefreshBubble();
    }

    protected override void Unsubscribe()
    {
        DeliveryController.OnGenerate -= OnDeliveryStateChanged;
        DeliveryController.OnReset -= OnDeliveryStateChanged;
        DeliveryController.OnAllRequestComplete -= OnDeliveryStateChanged;
        DeliveryController.OnTransportInPark -= OnDeliveryStateChanged;
        DeliveryController.OnArriveTimeChanged -= OnDeliveryStateChanged;
        DeliveryController.OnGetReward -= OnGotReward;
        owner.OnRepaired -= OnDeliveryStateChanged;
        QuestInfo.OnStateChange -= OnQuestStateChanged;
        PlayerItems.OnGlobalItemsUpdate -= OnItemsChanged;
    }

    void OnDeliveryStateChanged(EntityDelivery building)
    {
        if (building == owner)
            RefreshBubble();
    }

    void OnGotReward(EntityDelivery building, QuestInfo request) => OnDeliveryStateChanged(building);
    void OnItemsChanged(int id, double count, SceneObject source) => RefreshBubble();

    void OnQuestStateChanged(QuestInfo quest)
    {
        if (Array.IndexOf(owner.Requests, quest) >= 0 || (owner.HasCustomComponent(typeof(CCDeliveryTaskGroup)) && GetTasks().Contains(quest)))
            RefreshBubble();
    }
}
