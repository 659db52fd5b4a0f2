namespace Vantor.Game;

/// <summary>The plus on a counter, which opens the bank at its item. It shows from a level on, and only in a scene that has a bank.</summary>
[Needs(typeof(Button))]
public class BankButton : SceneComponent
{
    [Stored, Description("the currency at whose page the bank opens")] ItemData.Reference item;
    [Stored, Description("the player's level from which the button shows")] int level = 5;

    protected override void WhenCreated()
    {
        SceneObject.Get<Button>().Clicks.Add(() =>
        {
            // The button that skips a talk lies over the counters.
            if (!SeenPrice.IsUncovered)
                Payment.ShowBank(item.ID, 0, SceneObject);
        });
        UIMainInterface.callRefresh += Refresh;
        Refresh();
    }

    protected override void WhenDestroyed() => UIMainInterface.callRefresh -= Refresh;

    void Refresh()
    {
        var hasBank = Payment.OnBankWindowRequested != null || Payment.OnBankWindowRequestedFull != null;
        SceneObject.SetActive(hasBank && Player.Current != null && Player.Current.level >= level);
    }
}
