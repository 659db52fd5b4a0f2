namespace Vantor.Game;

/// <summary>What a queued call can wait for.</summary>
[Flags]
public enum QueueConditions
{
    /// <summary>No scene event blocks the queue.</summary>
    Events = 1,

    /// <summary>Nothing is being carried on the map.</summary>
    NoDragging = 2,

    /// <summary>Nothing blocks the interface.</summary>
    UIClickable = 4,

    /// <summary>No window is open, except secondary ones.</summary>
    Windows = 8,
    Default = 15,
    All = 15,
}
