namespace Vantor.Game;

/// <summary>Keeps a snapshot of the board for the start and for each move.</summary>
public class UnDoController
{
    const float LowerSeconds = 0.5f;

    readonly List<UnDoBoard> states = [];
    Coroutine waiting;

    /// <summary>True while a restore waits for a lifted screw to go down.</summary>
    public bool IsRestoring => waiting != null;

    public void Reset(BoltsLevel level)
    {
        states.Clear();
        Remember(level);
    }

    public void Remember(BoltsLevel level)
    {
        var state = new UnDoBoard();
        state.Remember(level);
        states.Add(state);
    }

    /// <summary>Whether there is a move to take back.</summary>
    public bool HasMoves => states.Count > 1;

    /// <summary>Takes the last move back. The first snapshot always stays.</summary>
    public void RestoreLast(BoltsLevel level)
    {
        if (states.Count > 1)
            states.RemoveAt(states.Count - 1);
        if (states.Count == 0 || IsRestoring)
            return;
        if (Screw.Current == null)
            states[^1].Restore(level);
        else
            waiting = level.StartCoroutine(RestoreAfterLowering(level));
    }

    IEnumerator RestoreAfterLowering(BoltsLevel level)
    {
        Screw.Current = null;
        yield return Yield.Seconds(LowerSeconds);
        waiting = null;
        // The last plate may have fallen in the meantime, and a won level stays won.
        if (GamePlay.CurrentPhase is not (GamePhase.SoftDone or GamePhase.HardDone))
            states[^1].Restore(level);
    }
}
