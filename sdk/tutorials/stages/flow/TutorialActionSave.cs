namespace Vantor.SDK;

/// <summary>Saves the game, whatever blocks it.</summary>
public class TutorialActionSave : TutorialAction
{
    protected override void Begin()
    {
        Player.Current.TrySave(true);
        Complete();
    }
}
