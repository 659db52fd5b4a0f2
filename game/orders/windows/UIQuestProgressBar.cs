namespace Vantor.Game;

/// <summary>Shows in the orders window how long the chosen slot still waits, for a new order or for the vehicle, and offers to end the wait.</summary>
public class UIQuestProgressBar : SceneComponent
{
    [Stored] Text timeText, priceText;
    [Stored] UIValueSlider slider;
    [Stored] Button speedUpButton;
    [Stored, MayBeLeftOut, Description("mode 0 while the end of the wait is free, mode 1 while it has a price")] ModeSwitcher priceSwitcher;
    [Stored, MayBeLeftOut, Description("mode 0 is the wait for a new order, mode 1 the trip")] ModeSwitcher waitModeSwitcher;

    QuestInfo questInfo;
    Moment end;
    bool isRunning;

    static EntityDelivery Building => UIOrdersInterface.questManager;

    bool IsTrip => questInfo.State == QuestState.Pending;

    public void SetActive(bool isActive) => SceneObject.SetActive(isActive);

    public void Init(QuestInfo order)
    {
        questInfo = order;
        waitModeSwitcher.Mode = IsTrip ? 1 : 0;
        SetProgress(IsTrip ? Building.arriveTime : order.time);
    }

    public void SetProgress(long endTime)
    {
        end = endTime;
        var secondsLeft = Clocks.SecondsTill(end);
        var price = GamePricing.SpeedUpPrice(secondsLeft);
        slider.Set(secondsLeft, IsTrip ? Building.DeliveryTime : Building.Timeout, true);
        (timeText.text, priceText.text) = (Language.SecToTime(secondsLeft), price.ToStringShortened());
        priceSwitcher.Mode = price > 0 ? 1 : 0;
        isRunning = secondsLeft > 0;
        speedUpButton.SceneObject.SetActive(isRunning);
    }

    public void SpeedUp()
    {
        if (IsTrip)
            DeliveryController.SpeedUp(Building);
        else
            DeliveryController.SpeedUpDroppedTask(Building, questInfo);
    }

    protected override void WhenCreated() => speedUpButton.Clicks.Add(SpeedUp);
    protected override void WhenEnabled() => Clocks.OnTick += Tick;
    protected override void WhenDisabled() => Clocks.OnTick -= Tick;

    void Tick()
    {
        if (!isRunning)
            return;
        SetProgress(end);
        if (!isRunning)
            UIOrdersInterface.Instance.Refresh(Building);
    }
}
