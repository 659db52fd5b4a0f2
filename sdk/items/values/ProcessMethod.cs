namespace Vantor.SDK;

/// <summary>What adding an item does when its storage is full.</summary>
public enum ProcessMethod
{
    /// <summary>Stores what fits and reports the rest.</summary>
    Truncate = 0,
    /// <summary>Stores all or nothing.</summary>
    Reject = 1,
    /// <summary>Ignores the capacity. Use it for everything that the player has earned or paid for.</summary>
    NoCheck = 2,
}
