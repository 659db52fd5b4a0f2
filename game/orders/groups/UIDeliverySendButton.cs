namespace Vantor.Game;

/// <summary>Sends the vehicle of the groups window. While orders are open, it offers to leave them behind or to buy them off.</summary>
public class UIDeliverySendButton : SceneComponent
{
    [Stored, Description("an IHaveTaskGroup")] SceneComponent monoOwner;
    [Stored] Button button;
    [Stored, Description("an IUIDeliverySendHint")] SceneComponent monoHint;
    [Stored, Description("the payment tag of buying the open orders off")] string paymentTag = "";

    IHaveTaskGroup owner => (IHaveTaskGroup)monoOwner;
    IUIDeliverySendHint requestHint => (IUIDeliverySendHint)monoHint;
    TaskGroup[] Groups => Array.FindAll(owner?.GetTaskGroups() ?? [], static group => group.MainTask != null);

    public void TrySend()
    {
        foreach (var group in Groups)
        {
            if (group.MainTask.State != QuestState.Pending)
            {
                requestHint.Open(CanSendPartial() ? PartialSend : null, SendWithBuy, CalculateSendPrice());
                return;
            }
            // Setting the state again makes the building check whether it can leave.
            group.MainTask.State = QuestState.Pending;
        }
        button.SceneObject.SetActive(false);
    }

    public bool CanSendPartial() => Array.Exists(Groups, static group => group.MainTask.State == QuestState.Pending);

    /// <summary>The gems for all goods of the open members, whatever the player has of them.</summary>
    public Item CalculateSendPrice()
    {
        var goods = new List<Item>();
        foreach (var group in Groups)
            foreach (var member in group.OpenTasks)
                Item.AddItemsToListWithoutDuplicates(member.Tasks, goods);
        return new Item(Item.Gem, GamePricing.ItemPrice(goods));
    }

    public void PartialSend()
    {
        requestHint.Hide();
        foreach (var group in Groups)
            if (group.MainTask.State == QuestState.Active)
                group.MainTask.State = QuestState.None;
    }

    public void SendWithBuy()
    {
        Payment.Pay([CalculateSendPrice()], OnPaid, requestHint.Hide, SceneObject, false, DisplayType.Normal, paymentTag);

        void OnPaid()
        {
            requestHint.Hide();
            foreach (var group in Groups)
            {
                var main = group.MainTask;
                foreach (var member in group.OpenTasks)
                    TaskGroup.Fill(member, SceneObject);
                if (main.State == QuestState.Active)
                    main.State = QuestState.Pending;
            }
        }
    }

    protected override void WhenCreated()
    {
        button.Clicks.Add(TrySend);
        owner?.OnInit += OnInit;
    }

    protected override void WhenDestroyed() => owner?.OnInit -= OnInit;

    void OnInit(object element) => button.SceneObject.SetActive(true);
}
