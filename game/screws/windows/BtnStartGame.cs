namespace Vantor.Game;

/// <summary>Makes the button of its object start the screw puzzle, even during a cooldown.</summary>
public class BtnStartGame : SceneComponent
{
    protected override void WhenCreated() => SceneObject.Get<Button>().Clicks.Add(GamePlay.StartGame);
}
