namespace Vantor.Game;

/// <summary>Starts the screw puzzle.</summary>
public class TutorialActionWoodsStartGame : TutorialAction
{
    protected override void Begin()
    {
        GamePlay.StartGame();
        Complete();
    }
}
