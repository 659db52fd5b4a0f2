namespace Cloverfold;

/// <summary>Finds the clicks that the windowing library has lost. It leaves out those that have only not reached the library yet.</summary>
sealed class LostClicks
{
    static readonly TimeSpan longestDelay = TimeSpan.FromMilliseconds(50);

    // The presses that the X server has reported and the library has not; negative if the library was faster.
    int missing;
    TimeSpan? missingSince;

    /// <summary>Call it for each press that the library reports.</summary>
    public void AddSeen() => missing--;

    /// <summary>Call it while the mouse is outside the window, where clicks are not the game's.</summary>
    public void Forget() => (missing, missingSince) = (0, null);

    /// <summary>Takes the presses that the X server has reported since the last call. Returns true when a finished click is lost.</summary>
    public bool Find(int presses, bool isHeld, TimeSpan now)
    {
        missing += presses;
        if (missing <= 0 || isHeld)
        {
            missingSince = null;
            return false;
        }
        missingSince ??= now;
        if (now - missingSince <= longestDelay)
            return false;
        (missing, missingSince) = (0, null);
        return true;
    }
}
