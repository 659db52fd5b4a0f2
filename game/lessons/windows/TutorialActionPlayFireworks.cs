namespace Vantor.Game;

/// <summary>Starts the fireworks and does not wait for them.</summary>
public class TutorialActionPlayFireworks : TutorialAction
{
    protected override void Begin()
    {
        FestivalFireworks.Play();
        Complete();
    }
}
