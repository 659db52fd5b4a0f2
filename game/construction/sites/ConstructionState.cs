namespace Vantor.Game;

public enum ConstructionState : byte
{
    /// <summary>It waits for deposits.</summary>
    Broken = 0,

    Construction = 1,

    /// <summary>The timer has ended, and it waits for the player's tap.</summary>
    Completed = 2,

    Normal = 3,

    /// <summary>The player is still placing it from the shop.</summary>
    Installing = 5,
}
