namespace Vantor.Game;

/// <summary>Shows the orders of a merge board as cards, and sends them.</summary>
public class UIMergeDelivery : WindowBase
{
    [Description("the ad tag of the video that doubles a reward")] public string AdTag = "merge_delivery_double";
    [Stored, Description("a list of UIMergeDeliveryItem")] GUIList deliveryTargets;

    MergeContext context;
    EntityDelivery delivery;

    public void Open(EntityDelivery delivery, MergeContext context)
    {
        (this.delivery, this.context) = (delivery, context);
        Open();
    }

    public void RefreshTargets()
    {
        var orders = delivery.OpenOrders();
        deliveryTargets.Clear(orders.Count, false);
        for (var i = 0; i < orders.Count; i++)
            deliveryTargets.GetItem<UIMergeDeliveryItem>(i).Init(orders[i], delivery.TargetOf(orders[i]), context, this);
    }

    public void TryCompleteQuest(QuestInfo quest)
    {
        var items = PlayerItems.Current;
        items.ItemUpdatedEventOverride += ShowAtPointer;
        DeliveryController.CompleteRequest(delivery, quest);
        items.ItemUpdatedEventOverride -= ShowAtPointer;
        RefreshTargets();
    }

    public void TryCompleteQuestDoubled(QuestInfo quest)
    {
        // Otherwise the doubling would be left for some later order.
        if (delivery.OpenOrders().Contains(quest) && quest.Ready)
            DeliveryOnBuyController.MakeNextRewardDoubled();
        TryCompleteQuest(quest);
    }

    /// <summary>Buys what an order lacks without sending it.</summary>
    public void BuyNeedItems(QuestInfo quest)
    {
        if (PlayerItems.Current.NotEnought(quest.Tasks) is not { } missing)
            return;
        Payment.Pay(new Item(Item.Gem, GamePricing.ItemPrice(missing)), () =>
        {
            PlayerItems.Current.AddItems(missing, SceneObject, ProcessMethod.NoCheck);
            RefreshTargets();
        }, null, SceneObject, "");
    }

    public override void OnOpen()
    {
        Payment.OnConfirmationRequested += RequestClose;
        DeliveryController.OnGenerate += OnOrdersChanged;
        RefreshTargets();
    }

    public override void OnClose()
    {
        Payment.OnConfirmationRequested -= RequestClose;
        DeliveryController.OnGenerate -= OnOrdersChanged;
    }

    protected override bool TryOpen() => delivery != null;

    protected override void WhenDestroyed()
    {
        OnClose();
        base.WhenDestroyed();
    }

    // The rewards would otherwise come from the building, which the board covers.
    static void ShowAtPointer(ref int id, ref double count, ref SceneObject source, ref DisplayType type)
    {
        source = null;
        if (count < 0)
            type = DisplayType.DoNotShow;
    }

    void OnOrdersChanged(EntityDelivery building) => RefreshTargets();

    void RequestClose(List<Item> items, Action onAccept, Action onDecline, Item price, PaymentTag tag) => Close();
}
