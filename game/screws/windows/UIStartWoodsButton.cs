namespace Vantor.Game;

/// <summary>Lets a button start the screw puzzle.</summary>
public class UIStartWoodsButton : SceneComponent
{
    /// <summary>Starts a game, or offers to end the cooldown if one is running.</summary>
    public static void StartOrOfferSpeedUp()
    {
        if (PlayerBolts.Current.IsCoolingDown)
            WindowBase.Open<UIWoodsSpeedUp>();
        else
            GamePlay.StartGame();
    }

    public void StartGame() => StartOrOfferSpeedUp();
}
