namespace Vantor.Game;

/// <summary>Shows the chosen order in the orders window, and sends or drops it.</summary>
public class UIOrderDetailPanel : SceneComponent
{
    const float MessageSeconds = 2.5f, MarkDelay = 0.1f;

    public enum ModeX2
    {
        Ready = 0,
        NotReady = 1,
    }

    [Stored, MayBeLeftOut] Text title;
    [Stored, Description("plays while the order can be sent, if there is one")] Particles sendReadyEffect;
    [Stored] GUIList rewardList;
    [Stored] GUIList needList;
    [Stored] Button sendButton;
    [Stored, MayBeLeftOut, Description("mode 1 while sending would buy missing goods")] ModeSwitcher shortageSwitcher;
    [Stored, MayBeLeftOut, Description("what the missing goods cost in gems")] Text shortagePrice;
    [Stored] Button deleteButton;
    [Stored, MayBeLeftOut, Description("how long a new order takes after this one is dropped")] Text deleteTime;
    [Stored, Description("sends the order after a video that doubles its reward")] Button adsButton;
    [Stored] string x2AdsTag = "desk_x2";
    [Stored, Description("premade orders can be doubled too")] bool doublePremade = true;
    [Stored, Description("mode 0 offers the doubling video, mode 1 does not")] ModeSwitcher x2ModeSwitcher;
    [Stored, Description("mode 0 shows an order, mode 1 a slot that waits for one")] ModeSwitcher stateModeSwitcher;
    [Stored, Description("the progress towards a lootbox, if the window shows it")] Text bonusCount;
    [Stored] Slider bonusProgress;
    [Stored] StringLocale shipBusyTextTag = new("wait_for_car");
    [Stored] StringLocale questCantSkipTextTag = new("questCantSkip");

    QuestInfo currentQuest;

    static EntityDelivery Building => UIOrdersInterface.questManager;

    public void SetActive(bool isActive) => SceneObject.SetActive(isActive);

    public void Init(QuestInfo order)
    {
        // A quick second tap after sending the last order must not buy the goods of the next one.
        if (order != currentQuest)
            PressGuard.MarkNew(sendButton.SceneObject);
        currentQuest = order;
        RefreshDoubling();
        title.text = ((order as PremadeQuest)?.Title ?? (Building.TargetOf(order) ?? Building.DeliveryTargets.First())?.Name)?.Get() ?? "";
        rewardList.ShowItems(order.ShownRewards);
        needList.Clear(order.Tasks.Count, false);
        for (var i = 0; i < order.Tasks.Count; i++)
        {
            var (task, cell) = (order.Tasks[i], needList.GetItem<MarkedItemPrefab>(i));
            if (order.State == QuestState.Active && task.Data != null)
                cell.Init(task.Data, task.Count, PlayerItems.Current.ItemCount(task.id), MarkDelay * (i + 1));
            else
                cell.Init(task);
        }
        var missing = order.State == QuestState.Active && Building.IsWaitAnyRequests ? PlayerItems.Current.NotEnought(order.Tasks) : null;
        shortageSwitcher.Mode = missing == null ? 0 : 1;
        shortagePrice.text = $"{GamePricing.ItemPrice(missing)}";
        deleteTime.text = Language.SecToTime(Building.Timeout);
        if (bonusCount != null && bonusProgress != null && Building.GetCustomComponent<CCLootboxForTasksCompletion>()?.FirstCounter is { } bonus)
        {
            bonusCount.text = $"{bonus.TasksCurrent}/{bonus.TasksToOpen}";
            bonusProgress.Value = bonus.TasksCurrent / (float)bonus.TasksToOpen;
        }
        ShowReadyEffect(order.Ready);
        stateModeSwitcher.Mode = order.State == QuestState.None ? 1 : 0;
    }

    public void Send() => Send(Building, currentQuest);

    public void Delete()
    {
        if (DeliveryController.DropRequest(Building, currentQuest))
            UIOrdersInterface.Instance.Refresh(currentQuest);
        else
            SoaringText.Show(questCantSkipTextTag.Get(), MessageSeconds);
    }

    /// <summary>Makes sure that the player has the goods, shows a video, and then sends the order with its rewards doubled.</summary>
    public void SendWithAds()
    {
        var (building, order) = (Building, currentQuest);
        Payment.PurchaseShortage(order.Tasks.ToItems(), () => AdsVantor.ShowRewardVideo(MultiplyReward, x2AdsTag), null, null, true, building.PaymentTag);

        void MultiplyReward(bool isWatched)
        {
            if (!isWatched || building.IsDestroyed || order.State != QuestState.Active)
                return;
            foreach (var reward in order.Rewards)
                reward.Count *= 2;
            DeliveryController.GetAdsBonus(building);
            Send(building, order);
        }
    }

    protected override void WhenCreated()
    {
        sendButton.Clicks.Add(Send);
        deleteButton.Clicks.Add(Delete);
        adsButton.Clicks.Add(SendWithAds);
    }

    protected override void WhenEnabled() => AdsVantor.OnVideoReady += RefreshDoubling;
    protected override void WhenDisabled() => AdsVantor.OnVideoReady -= RefreshDoubling;

    void Send(EntityDelivery building, QuestInfo order)
    {
        if (order.IsComplete)
            DeliveryController.GetReward(building, order);
        else if (building.IsWaitAnyRequests)
            DeliveryController.CompleteRequest(building, order);
        else
            SoaringText.Show(shipBusyTextTag.Get(), MessageSeconds);
    }

    void RefreshDoubling()
    {
        var isOffered = currentQuest?.State == QuestState.Active && (doublePremade || currentQuest is not PremadeQuest)
            && Building.IsWaitAnyRequests && AdsVantor.RewardVideoReady(x2AdsTag);
        x2ModeSwitcher.Mode = (int)(isOffered ? ModeX2.Ready : ModeX2.NotReady);
    }

    void ShowReadyEffect(bool isReady)
    {
        if (sendReadyEffect == null)
            return;
        if (isReady)
            sendReadyEffect.Play();
        else
            sendReadyEffect.Stop();
    }
}
