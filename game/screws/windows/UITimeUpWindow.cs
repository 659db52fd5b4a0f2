namespace Vantor.Game;

/// <summary>Opens when the countdown ends. It offers more time, a restart and the way home.</summary>
public class UITimeUpWindow : UIPausingWindow
{
    [Stored] Button addTimeButton, adButton, retryButton, closeButton;
    [Stored, Description("the ad tag and the payment tag")] string adTag = "woods_bonus_time";
    [Stored, Description("the price of more time")] Item timePrice = new(-1);
    [Stored] ItemPrefab price;

    public void Restart() => GamePlay.DoRestart(false);
    public void GoHome() => GamePlay.DoGoHome();
    public void AddSecondsForAdd() => ShowVideo(adTag, AddTime);
    public void AddSecondsForItem() => Payment.Pay(timePrice, AddTime, null, SceneObject, adTag);

    public override void OnOpen()
    {
        base.OnOpen();
        retryButton.Clicks.Add(Restart);
        adButton.Clicks.Add(AddSecondsForAdd);
        addTimeButton.Clicks.Add(AddSecondsForItem);
        closeButton.Clicks.Add(GoHome);
        adButton.SceneObject.SetActive(AdsVantor.RewardVideoReady(adTag));
        price.Init(timePrice, useFontColorSettings: false);
    }

    public override void OnClose()
    {
        retryButton.Clicks.Remove(Restart);
        adButton.Clicks.Remove(AddSecondsForAdd);
        addTimeButton.Clicks.Remove(AddSecondsForItem);
        closeButton.Clicks.Remove(GoHome);
        base.OnClose();
    }

    protected override void WhenCreated()
    {
        base.WhenCreated();
        GamePlay.OnGameTimeOut += OnGameTimeOut;
    }

    protected override void WhenDestroyed()
    {
        GamePlay.OnGameTimeOut -= OnGameTimeOut;
        base.WhenDestroyed();
    }

    // The player unscrews in haste until the last moment, and "Start again" opens where the screws are.
    void OnGameTimeOut()
    {
        PressGuard.MarkInterruption();
        Open();
    }

    void AddTime()
    {
        GamePlay.AddBonusTime();
        Close();
    }
}
