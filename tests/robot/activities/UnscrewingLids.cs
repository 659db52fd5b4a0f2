namespace Cloverfold.Tests;

/// <summary>Plays the clock's puzzle by the lids' solutions, whenever the clock is awake and a goal asks for it.</summary>
sealed class UnscrewingLids : Activity
{
    public override bool Act() => Usable<EntityScrewGame>() is [var tower, ..] && !PlayerBolts.Current.IsCoolingDown
        && Goals.Ask<QuestLogicQuestsComplete>(goal => goal.Type == tower.GetTaskGenerator().ID) && Try("unscrews the clock's lids", () =>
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
