namespace Cloverfold.Tests;

/// <summary>Plays the screw puzzle of the real game by taps.</summary>
static class ClockTower
{
    public static BoltsLevel Board => BoltsLevel.Instance;
    public static Lid Lid => Board.SceneObject.Get<Lid>();

    public static Vector2 PlaceOf(Transform part)
    {
        var point = GUIManager.PositionConvert(part, CoordSpace.ScreenSpace);
        return new(point.X, point.Y);
    }

    public static void Tap(string hole) => Play.Tap(PlaceOf(Lid.HoleAt(hole).Transform));

    public static void Move(string from, string to)
    {
        Tap(from);
        Tap(to);
        Workbench.Settle(Board);
    }

    /// <summary>Plays the lid's solution, or what is left of it.</summary>
    public static void Solve(int firstMove = 0)
    {
        foreach (var move in Lid.Moves[firstMove..])
            Move(move[0], move[1]);
    }

    /// <summary>Waits for a phase, and then until the screen is ready for taps.</summary>
    public static bool WaitFor(GamePhase phase)
    {
        var isReached = Hands.WaitUntil(() => GamePlay.CurrentPhase == phase);
        Play.Wait(1.3f);
        return isReached;
    }
}
