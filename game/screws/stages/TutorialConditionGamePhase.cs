namespace Vantor.Game;

/// <summary>True while the screw puzzle is in a phase. If it is in that phase from the start, the condition stays true.</summary>
public class TutorialConditionGamePhase : ConditionPlayer
{
    public GamePhase Phase;

    protected override void OnLoaded(Player player)
    {
        IsTrue = Phase == GamePlay.CurrentPhase;
        if (!IsTrue)
            GamePlay.OnNewGamePhase += OnNewGamePhase;
    }

    protected override void OnUnloaded(Player player) => GamePlay.OnNewGamePhase -= OnNewGamePhase;

    void OnNewGamePhase(GamePhase phase) => IsTrue = phase == Phase;
}
