namespace Vantor.Game;

/// <summary>The card of one order in <see cref="UIMergeDelivery"/>.</summary>
public class UIMergeDeliveryItem : GUIItem
{
    public Image TaskGiverIcon;
    public Text TaskGiverName;
    [Stored, Description("sends the order for twice its reward; shown only while a video is ready")] Button adsDoubleButton;
    [Stored] Button tryCompleteTask;
    [Stored, Description("sends the order and buys what is missing")] Button dokupka;
    [Stored, Description("the price of what is missing")] Text dokupkaPrice;
    [Stored, Description("a list of GUIMergeItem")] GUIList tasks;
    [Stored, Description("a list of icon cells")] GUIList rewards;
    [Stored, Description("mode 1 when the player has all pieces")] ModeSwitcher completeStatus;

    QuestInfo quest;
    UIMergeDelivery window;

    public void Init(QuestInfo quest, DeliveryTarget target, MergeContext context, UIMergeDelivery window)
    {
        (this.quest, this.window) = (quest, window);
        var items = PlayerItems.Current;
        var missing = items.NotEnought(quest.Tasks);
        completeStatus.Mode = missing == null ? 1 : 0;
        adsDoubleButton.SceneObject.SetActive(missing == null && AdsVantor.RewardVideoReady(window.AdTag));
        dokupkaPrice.text = $"{GamePricing.ItemPrice(missing)}";
        TaskGiverIcon.Enabled = target != null;
        TaskGiverIcon.Sprite = target?.Image;
        TaskGiverName.text = target?.Name.Text ?? "";
        tasks.Clear();
        foreach (var task in quest.Tasks)
            tasks.GetItem<GUIMergeItem>().Init(context, task.Data, quest.IsComplete || items.CanRemoveItem(task), task.Count);
        rewards.ShowRewards(quest);
        Init();
    }

    protected override void WhenCreated()
    {
        tryCompleteTask.Clicks.Add(Send);
        dokupka.Clicks.Add(Send);
        adsDoubleButton.Clicks.Add(SendDoubled);
    }

    void Send() => window.TryCompleteQuest(quest);

    void SendDoubled()
    {
        var order = quest;
        AdsVantor.ShowRewardVideo(isWatched =>
        {
            if (isWatched && window != null)
                window.TryCompleteQuestDoubled(order);
        }, window.AdTag);
    }
}
