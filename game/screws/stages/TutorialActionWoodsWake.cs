namespace Vantor.Game;

/// <summary>Ends the clock's rest, so that nobody asks for a puzzle that cannot be played for hours.</summary>
public class TutorialActionWoodsWake : TutorialAction
{
    protected override void Begin()
    {
        PlayerBolts.Current.NextTimeAvailable = -1;
        Complete();
    }
}
