using System.ComponentModel;

namespace Vantor.Game;

/// <summary>Shows the order of the selected target in the city delivery window, and sends it, drops it or takes its reward.</summary>
public class DeliveryTargetDetails : SceneComponent, IPriceProvider
{
    const float MessageSeconds = 1, MarkDelay = 0.1f;

    public enum TargetMode
    {
        Choice = 0,
        Details = 1,
        Cooldown = 2,
        Reward = 3,
    }

    [Stored] Text targetName;
    [Stored, MayBeLeftOut] Image targetImage;
    [Stored, MayBeLeftOut] Text targetDescription;
    [Stored, Description("the first one also serves the targets that none lists")] TargetDescription[] descriptionList = [];
    [Stored] GUIList rewardList;
    [Stored] GUIList taskList;
    [Stored] Button sendButton, deleteButton, takeButton;
    [Stored, MayBeLeftOut, Description("mode 1 while goods are missing")] ModeSwitcher shortageSwitcher;
    [Stored] UIVideoButton takeDoubleButton;
    [Stored] UIValueSlider cooldownSlider;
    [Stored] Text speedUpPrice;
    [Stored] Button speedUpButton;
    [Stored] StringLocale questSkipTag = new("questCantSkip");
    [Stored] StringLocale transportBusyTag = new("flyingship_busy");
    [Stored, Description("its modes are no target, an open order, the wait after a drop, and a sent order")] ModeSwitcher switcher;

    EntityDelivery entity;
    DeliveryTargetObserver observer;

    public event Action<IPriceProvider, IReadOnlyList<Item>> OnPriceUpdate;

    /// <summary>Raised after the player has pressed the send button, whether or not the goods were paid.</summary>
    public event Action OnCompleteRequest;

    public TargetMode Mode { set => switcher.Mode = (int)value; }

    QuestInfo Request => observer?.Quest;

    /// <param name="shown">Null when no target is selected.</param>
    public void Init(EntityDelivery building, DeliveryTargetObserver shown)
    {
        Deinit();
        (entity, observer) = (building, shown);
        observer?.PropertyChanged += OnObserverChanged;
        Refresh();
    }

    public void Deinit()
    {
        Clocks.OnTick -= OnTick;
        observer?.PropertyChanged -= OnObserverChanged;
        (entity, observer) = (null, null);
    }

    public void Refresh()
    {
        Clocks.OnTick -= OnTick;
        if (Request == null || observer.State == DeliveryTargetState.NoQuest)
        {
            DeselectTarget();
            return;
        }
        Mode = observer.State switch
        {
            DeliveryTargetState.None => TargetMode.Cooldown,
            DeliveryTargetState.Active or DeliveryTargetState.Ready => TargetMode.Details,
            _ => TargetMode.Reward,
        };
        ShowButtons();
        ShowTarget(observer.Target);
        rewardList.ShowItems(Request.ShownRewards);
        ShowTasks();
        if (observer.State != DeliveryTargetState.None)
            return;
        Clocks.OnTick += OnTick;
        OnTick();
    }

    public void DeselectTarget()
    {
        Mode = TargetMode.Choice;
        OnPriceUpdate?.Invoke(this, null);
    }

    /// <summary>Returns the key of a target's description, or an empty text when there are none.</summary>
    public string GetDescription(string tag) =>
        (Array.Find(descriptionList, entry => entry.TargetTags.Contains(tag)) ?? descriptionList.First())?.Description ?? "";

    public void OnRewarded() => Refresh();

    public void Send()
    {
        if (!entity.IsWaitAnyRequests)
        {
            Say(transportBusyTag);
            return;
        }
        // The window closes first, so that it cannot take a dialog about missing goods with it.
        var (building, request) = (entity, Request);
        OnCompleteRequest?.Invoke();
        DeliveryController.CompleteRequest(building, request);
    }

    public void Delete()
    {
        if (!DeliveryController.DropRequest(entity, Request))
            Say(questSkipTag);
    }

    public void Take() => Take(entity, Request);
    public void TakeWithAds() => TakeWithAds(entity, Request);

    public void SpeedUp()
    {
        if (observer.State == DeliveryTargetState.None)
            DeliveryController.SpeedUpDroppedTask(entity, Request, observer.CheckQuestTime);
    }

    protected override void WhenCreated()
    {
        sendButton.Clicks.Add(Send);
        deleteButton.Clicks.Add(Delete);
        takeButton.Clicks.Add(Take);
        speedUpButton.Clicks.Add(SpeedUp);
    }

    protected override void WhenDestroyed() => Deinit();

    static void Say(StringLocale message) => Messages.Show(message.Get(), MessageSeconds);

    void Take(EntityDelivery building, QuestInfo request)
    {
        if (request is not { IsComplete: true })
            Say(transportBusyTag);
        else if (DeliveryController.GetReward(building, request))
            building.GetCustomComponent<CCLootboxForTasksCompletion>()?.TryOpen(request.OwnerID);
    }

    void TakeWithAds(EntityDelivery building, QuestInfo request)
    {
        // When the doubled rewards do not fit, they wait, and another video must not double them again.
        if (request is { IsComplete: true, IsBoosted: false })
        {
            request.IsBoosted = true;
            foreach (var reward in request.Rewards)
                reward?.Count *= 2;
            DeliveryController.GetAdsBonus(building);
        }
        Take(building, request);
        Refresh();
    }

    void ShowButtons()
    {
        var (building, request) = (entity, Request);
        sendButton.SceneObject.SetActive(building.IsWaitAnyRequests);
        shortageSwitcher.Mode = observer.State == DeliveryTargetState.Ready ? 0 : 1;
        takeButton.SceneObject.SetActive(request.IsComplete);
        takeDoubleButton.SceneObject.SetActive(request.IsComplete && !request.IsBoosted);
        takeDoubleButton.Init(() => TakeWithAds(building, request));
    }

    void ShowTarget(DeliveryTarget target)
    {
        targetName.text = target.Name.Get();
        targetImage.Sprite = target.Image;
        targetDescription.text = GetDescription(target.Name.Tag) is { Length: > 0 } key ? key.Localize() : "";
    }

    void ShowTasks()
    {
        var missing = new List<Item>();
        taskList.Clear();
        for (var i = 0; i < Request.Tasks.Count; i++)
        {
            var task = Request.Tasks[i];
            var owned = PlayerItems.Current.ItemCount(task.id);
            taskList.GetItem<MarkedItemPrefab>(i).Init(task.Data, task.Count, owned, MarkDelay * (i + 1));
            if (owned < task.Count)
                missing.Add(task);
        }
        OnPriceUpdate?.Invoke(this, entity.IsWaitAnyRequests ? missing : null);
    }

    void OnTick()
    {
        var remaining = Clocks.SecondsTill(Request.time);
        speedUpPrice.text = GamePricing.SpeedUpPrice(remaining).ToStringShortened();
        cooldownSlider.Set(remaining, Math.Max(remaining, entity.Timeout), true);
        observer.CheckQuestTime();
    }

    void OnObserverChanged(object sender, PropertyChangedEventArgs change)
    {
        if (change.PropertyName == nameof(DeliveryTargetObserver.State))
            Refresh();
    }

    public class TargetDescription
    {
        [Stored] StringLocale description = new();
        [Stored, Description("the name keys of the targets that it describes")] string[] targetTags = [];

        public string Description => description.Tag;
        public IList<string> TargetTags => targetTags;
    }
}
