namespace Vantor.Game;

/// <summary>Where an order is in its life. A delivery building uses all four states; most other owners need only two.</summary>
public enum QuestState : byte
{
    /// <summary>It is not in play: it is new, dropped, or its reward was taken.</summary>
    None = 0,
    /// <summary>Its goods were handed in and are on their way.</summary>
    Pending = 1,
    /// <summary>It waits for its goods.</summary>
    Active = 2,
    Complete = 3,
}
