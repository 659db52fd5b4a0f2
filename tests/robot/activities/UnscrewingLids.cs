namespace Cloverfold.Tests;

/// <summary>Plays the clock's puzzle by the lids' solutions, when a goal asks for it, and once for its own sake.</summary>
sealed class UnscrewingLids : Activity
{
    public override bool Act() => Usable<EntityScrewGame>() is [var tower, ..] && !PlayerBolts.Current.IsCoolingDown
        && (PlayerBolts.Current.LevelNum == 1 || Goals.Ask<QuestLogicQuestsComplete>(goal => goal.Type == tower.GetTaskGenerator().ID))
        && Try("unscrews the clock's lids", () =>
        {
            Hands.Tap(tower);
            var isWon = Solve(GamePhase.SoftPlay) && Solve(GamePhase.HardPlay) && ClockTower.WaitFor(GamePhase.ShowWin);
            if (isWon)
                Hands.Tap("Body/Buttons/Take");
            else if (GamePlay.isPlaying)
            {
                Hands.Tap("Controls/Pause");
                Hands.Tap("Body/Home");
            }
            return ClockTower.WaitFor(GamePhase.None) && isWon;
        });

    static bool Solve(GamePhase phase)
    {
        if (!ClockTower.WaitFor(phase))
            return false;
        ClockTower.Solve();
        return true;
    }
}
