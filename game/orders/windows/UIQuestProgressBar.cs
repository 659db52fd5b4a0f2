namespace Vantor.Game;

/// <summary>Shows in the orders window how long the chosen slot still waits, for a new order or for the vehicle, and offers to end the wait.</summary>
public class UIQuestProgressBar : SceneComponent
{
    [Stored] SpeedUpTimer timer;
    [Stored, Description("mode 0 is the wait for a new order, mode 1 the trip")] ModeSwitcher waitModeSwitcher;

    QuestInfo questInfo;

    static EntityDelivery Building => UIOrdersInterface.questManager;

    bool IsTrip => questInfo.State == QuestState.Pending;

    public void SetActive(bool isActive) => SceneObject.SetActive(isActive);

    public void Init(QuestInfo order)
    {
        questInfo = order;
        waitModeSwitcher.Mode = IsTrip ? 1 : 0;
        SetProgress(IsTrip ? Building.arriveTime : order.time);
    }

    public void SetProgress(long endTime) => timer.Show(endTime, IsTrip ? Building.DeliveryTime : Building.Timeout, SpeedUp);

    public void SpeedUp()
    {
        if (IsTrip)
            DeliveryController.SpeedUp(Building);
        else
            DeliveryController.SpeedUpDroppedTask(Building, questInfo);
    }

    protected override void WhenCreated() => timer.OnFinished += static () => UIOrdersInterface.Instance.Refresh(Building);
}
