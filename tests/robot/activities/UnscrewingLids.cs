namespace Cloverfold.Tests;

/// <summary>Plays the clock's puzzle by the lids' solutions: about once a day, and as often as it can when a goal asks for it.</summary>
sealed class UnscrewingLids : Activity
{
    long nextGame;

    public override bool Act() => Usable<EntityScrewGame>() is [var tower, ..] && !PlayerBolts.Current.IsCoolingDown
        && (Clocks.time >= nextGame || Goals.Ask<QuestLogicQuestsComplete>(goal => goal.Type == tower.GetTaskGenerator().ID))
        && Try("unscrews the clock's lids", () =>
        {
            nextGame = Clocks.time + 20 * 3600;
            Hands.Tap(tower);
            if (!Solve(GamePhase.SoftPlay) || !ClockTower.WaitFor(GamePhase.HardPlay))
                return false;
            if (Level > 14 && ClockTower.Lid.corks is { Length: > 0 } && !Robot.SeenWindows.Contains("clock-time-up"))
                return Dawdle();
            if (!Solve(GamePhase.HardPlay) || !ClockTower.WaitFor(GamePhase.ShowWin))
                return false;
            Hands.Tap("Body/Buttons/Take");
            return ClockTower.WaitFor(GamePhase.None);
        });

    public override bool Leave()
    {
        if (Hands.Window is UITimeUpWindow)
        {
            Hands.Tap("Again");
            Hands.WaitUntil(static () => GamePlay.isPlaying);
        }
        if (Hands.Window is UIGameWindow && GamePlay.isPlaying)
            Hands.Tap("Controls/Pause");
        if (Hands.Window is not UIPauseWindow)
            return false;
        Hands.Tap("Body/Home");
        ClockTower.WaitFor(GamePhase.None);
        return true;
    }

    /// <summary>Looks at the prices of the cork and of a booster, and lets the time run out.</summary>
    static bool Dawdle()
    {
        ClockTower.Tap(ClockTower.Lid.corks.Split(' ')[0]);
        Play.Wait(Hands.Pause);
        Hands.Close();
        for (var taps = 0; taps < 20 && Hands.Window is UIGameWindow; taps++)
        {
            ClockTower.Move(ClockTower.Lid.Moves[0][0], ClockTower.Lid.Moves[0][1]);
            Hands.Tap("CancelMove");
        }
        Hands.Close();
        return Hands.WaitUntil(static () => Hands.Window is UITimeUpWindow, 600);
    }

    static bool Solve(GamePhase phase)
    {
        if (!ClockTower.WaitFor(phase))
            return false;
        ClockTower.Solve();
        return true;
    }
}
