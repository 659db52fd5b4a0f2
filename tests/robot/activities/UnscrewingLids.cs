namespace Cloverfold.Tests;

/// <summary>Plays the clock's puzzle by the lids' solutions, when a goal asks for it, and once for its own sake.</summary>
sealed class UnscrewingLids : Activity
{
    public override bool Act() => Usable<EntityScrewGame>() is [var tower, ..] && !PlayerBolts.Current.IsCoolingDown
        && (PlayerBolts.Current.LevelNum == 1 || Goals.Ask<QuestLogicQuestsComplete>(goal => goal.Type == tower.GetTaskGenerator().ID))
        && Try("unscrews the clock's lids", () =>
        {
            Hands.Tap(tower);
            if (PlayerBolts.Current.LevelNum > 1 && !Robot.SeenWindows.Contains("clock-time-up"))
                Dawdle();
            var isWon = Solve(GamePhase.SoftPlay) && Solve(GamePhase.HardPlay) && ClockTower.WaitFor(GamePhase.ShowWin);
            if (isWon)
                Hands.Tap("Body/Buttons/Take");
            else
                Leave();
            return ClockTower.WaitFor(GamePhase.None) && isWon;
        });

    public override bool Leave()
    {
        if (Hands.Window is UIGameWindow && GamePlay.isPlaying)
            Hands.Tap("Controls/Pause");
        if (Hands.Find("Home") == null)
            return false;
        Hands.Tap("Home");
        return true;
    }

    /// <summary>Solves the small lid, and then looks at the booster's and the cork's price until the time is up.</summary>
    static void Dawdle()
    {
        if (!Solve(GamePhase.SoftPlay) || !ClockTower.WaitFor(GamePhase.HardPlay))
            return;
        ClockTower.Move(ClockTower.Lid.Moves[0][0], ClockTower.Lid.Moves[0][1]);
        for (var taps = 0; taps < 4 && Hands.Window is UIGameWindow; taps++)
            Hands.Tap("Replay");
        Hands.Close();
        ClockTower.Tap(ClockTower.Lid.corks);
        Play.Wait(Hands.Pause);
        Hands.Close();
        Hands.WaitUntil(static () => Hands.Window is UITimeUpWindow, 600);
        Play.Wait(Hands.Pause);
        Hands.Tap("Again");
    }

    static bool Solve(GamePhase phase)
    {
        if (!ClockTower.WaitFor(phase))
            return false;
        ClockTower.Solve();
        return true;
    }
}
