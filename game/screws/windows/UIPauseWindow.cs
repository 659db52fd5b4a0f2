namespace Vantor.Game;

/// <summary>The pause of the screw puzzle, from which the player can start again or go home.</summary>
public class UIPauseWindow : UIPausingWindow
{
    [Stored] Button homeButton, resetButton;
    [Stored] ValidatePurchaseAndToggleButton _retryPurchaseButton;

    public void Restart() => GamePlay.DoRestart(false);
    public void GoHome() => GamePlay.DoGoHome();

    public override void OnOpen()
    {
        base.OnOpen();
        if (_retryPurchaseButton != null)
            _retryPurchaseButton.Validate(PlayerBolts.Current.CurrentRestartPrice);
    }

    protected override void WhenCreated()
    {
        base.WhenCreated();
        resetButton.Clicks.Add(Restart);
        homeButton.Clicks.Add(GoHome);
    }
}
