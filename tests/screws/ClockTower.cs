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

    /// <summary>Plays the lid's solution. A released plate gets a random push, so one may still catch on a screw; then that screw is moved too.</summary>
    public static void Solve()
    {
        foreach (var move in Lid.Moves)
            Move(move[0], move[1]);
        for (var moves = 0; moves < 12 && GamePlay.isPlaying; moves++)
        {
            var from = Board.holes.Find(static hole => !hole.IsFree && IsAtAPlate(hole));
            var to = Board.holes.FindLast(static hole => hole.CanInsertScrew && !IsAtAPlate(hole));
            if (from == null || to == null)
                return;
            if (Screw.Current != from.CurrentScrew)
                Tap(from.ObjectName);
            Tap(to.ObjectName);
            Workbench.Settle(Board);
        }
    }

    /// <summary>Waits for a phase, and then until the screen is ready for taps.</summary>
    public static bool WaitFor(GamePhase phase)
    {
        var isReached = Hands.WaitUntil(() => GamePlay.CurrentPhase == phase);
        Play.Wait(1.3f);
        return isReached;
    }

    static bool IsAtAPlate(Hole hole) => Board.irons.Exists(iron => iron.IsOnBoard && iron.SceneObject.Get<Shape2D>().Distance(hole.Point) < 0.2f);
}
