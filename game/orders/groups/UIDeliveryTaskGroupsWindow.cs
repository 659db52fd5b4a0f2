namespace Vantor.Game;

/// <summary>The window of a building whose orders are filled through groups of smaller ones, such as the boat with its crates.</summary>
public class UIDeliveryTaskGroupsWindow : DeliveryWindowBase, IHaveTaskUser, IHaveTaskGroup, IPriceProvider
{
    public enum ViewMode : byte
    {
        WaitComplete = 0,
        WaitReturn = 1,
        WaitGetReward = 2,
    }

    [Stored] Button _closeButton;
    [Stored, Description("shows the time of the trip, or the time left for filling the orders")] UIValueSlider _timerText;
    [Stored, Description("replaces all orders for a video; may be left out")] UIVideoButton _updateTasksVideoButton;
    [Stored] GUIList _taskGroups;
    [Stored, Description("its modes are filling, away and back with rewards")] ModeSwitcher _modeSwitcher;
    [Stored] Button speedUpButton;
    [Stored] ItemPrefab speedUpPrice;
    [Stored] UIDeliveryCollectPanel rewardPanel;

    TaskGroup[] taskGroups = [];

    // The orders whose rewards the panel shows, one for each of its rows.
    QuestInfo[] delivered = [];

    public event Action<object> OnInit, OnDeInit;
    public event Action<object> OnSelected { add { } remove { } }
    public event Action<IPriceProvider, IReadOnlyList<Item>> OnPriceUpdate;

    public ViewMode Mode
    {
        get => (ViewMode)_modeSwitcher.Mode;
        set => _modeSwitcher.Mode = (int)value;
    }

    protected override bool AnnouncesEntity => false;

    public ITaskUserEx GetTaskUser() => Building;
    public TaskGroup[] GetTaskGroups() => taskGroups;
    public QuestInfo[] GetTasks() => Building.Requests;
    public TaskData GetTaskGenerator() => null;
    public bool IsRequestExists(QuestInfo quest) => Building != null && quest != null && Array.IndexOf(Building.Requests, quest) >= 0;
    public void OnRewarded() { }

    public override bool TryOpen(EntityBase entity)
    {
        if (entity is not EntityDelivery)
            EngineLog.Error("[UIDeskOrder] Вызов UI для некорректной сущности", this);
        return base.TryOpen(entity);
    }

    public override void OnOpen()
    {
        base.OnOpen();
        // No reward is paid here, but slots that were dropped without a cooldown become free.
        if (Building.IsAllRequestsComplete && !Building.IsTimerInProgress && !Building.IsSomeRequestsComplete)
            OnGetReward();
        Init();
    }

    public override void OnClose()
    {
        base.OnClose();
        foreach (UIDeliveryTaskGroup row in _taskGroups)
            row.DeInit();
        OnDeInit?.Invoke(this);
    }

    /// <summary>Shows the building as it is now.</summary>
    public void Init()
    {
        if (!IsOpened)
            return;
        taskGroups = Building.GetCustomComponent<CCDeliveryTaskGroup>()?.Groups ?? [];
        Mode = Building.IsWaitTakeReward ? ViewMode.WaitGetReward : Building.IsTimerInProgress ? ViewMode.WaitReturn : ViewMode.WaitComplete;
        UpdateTimer(true);
        if (Mode == ViewMode.WaitGetReward)
            ShowRewards();
        OnInit?.Invoke(this);
        PriceProvide();
    }

    /// <summary>Refreshes the groups, and offers one of the missing goods to the video button.</summary>
    public void PriceProvide()
    {
        var shortage = new List<Item>();
        if (Mode != ViewMode.WaitReturn)
        {
            _taskGroups.Clear(taskGroups.Length, false);
            for (var i = 0; i < taskGroups.Length; i++)
            {
                _taskGroups.GetItem<UIDeliveryTaskGroup>(i).Init(taskGroups[i], taskGroups[i].MainTask);
                foreach (var task in taskGroups[i].OpenTasks)
                    shortage.AddRange(PlayerItems.Current.NotEnought(task.Tasks) ?? []);
            }
        }
        OnPriceUpdate?.Invoke(this, shortage.Count == 0 ? null : [shortage.GetRandom()]);
    }

    public void UpdateTimer(bool instant)
    {
        if (Building == null)
            return;
        if (Building.arriveTime < 1)
        {
            _timerText.Set(Building.SecondsAvailable, Building.AvailableTimeout, instant);
            return;
        }
        _timerText.Set(Building.SecondsTillArrival, Building.DeliveryTime, instant);
        speedUpPrice.Init(Building.GetSpeedUpPrice);
        speedUpButton.SceneObject.SetActive(Building.IsTimerInProgress);
    }

    public void SpeedUp()
    {
        if (!IsOpened)
            return;
        Close();
        DeliveryController.SpeedUp(Building);
    }

    /// <summary>Replaces all orders that are not handed in.</summary>
    public void UpdateRequests()
    {
        if (Building == null)
            return;
        DeliveryController.GenerateRequests(Building, true);
        Init();
    }

    /// <summary>Gives the group of this order new members.</summary>
    public void UpdateRequest(QuestInfo quest)
    {
        if (Building == null)
            return;
        if (quest?.State != QuestState.Active || !IsRequestExists(quest) || Array.Find(taskGroups, group => group.MainTask == quest) is not { } replaced)
        {
            UIDeliveryTaskGroup.ShowVideoSkipped();
            return;
        }
        replaced.DeInit();
        replaced.Init(Building, quest);
        Init();
    }

    protected override void WhenCreated()
    {
        base.WhenCreated();
        if (_updateTasksVideoButton != null)
            _updateTasksVideoButton.Init(UpdateRequests);
        _closeButton.Clicks.Clear();
        _closeButton.Clicks.Add(Close);
        speedUpButton.Clicks.Add(SpeedUp);
        if (rewardPanel == null)
            return;
        rewardPanel.OnGetRewards += OnGetReward;
        rewardPanel.OnBoosted += row => delivered[row].IsBoosted = true;
    }

    protected override void Subscribe()
    {
        DeliveryController.OnAllRequestComplete += CloseFor;
        DeliveryController.OnTransportInPark += CloseFor;
        DeliveryController.OnTimerFinished += CloseFor;
        DeliveryController.OnGenerate += OnGeneratedRequests;
        PlayerItems.OnGlobalItemsUpdate += OnItemsUpdate;
        Clocks.OnTick += OnTick;
    }

    protected override void Unsubscribe()
    {
        DeliveryController.OnAllRequestComplete -= CloseFor;
        DeliveryController.OnTransportInPark -= CloseFor;
        DeliveryController.OnTimerFinished -= CloseFor;
        DeliveryController.OnGenerate -= OnGeneratedRequests;
        PlayerItems.OnGlobalItemsUpdate -= OnItemsUpdate;
        Clocks.OnTick -= OnTick;
    }

    void ShowRewards()
    {
        delivered = Array.FindAll(Building.Requests, static request => request is { IsComplete: true });
        rewardPanel.Init(Array.ConvertAll(delivered, static request => request.Rewards));
        for (var i = 0; i < delivered.Length; i++)
            if (delivered[i].IsBoosted)
                rewardPanel.Boost(i);
    }

    void OnGetReward()
    {
        for (var i = Building.Requests.Length - 1; i >= 0; i--)
            DeliveryController.GetReward(Building, Building.Requests[i]);
    }

    void OnTick() => UpdateTimer(false);

    void OnGeneratedRequests(EntityDelivery building)
    {
        if (building == Building)
            Post(Init);
    }

    void OnItemsUpdate(int id, double count, SceneObject source)
    {
        // A call that is pending already refreshes the offer too.
        if (Mode == ViewMode.WaitComplete && !Delay.GotCallIn(this))
            Post(PriceProvide);
    }
}
