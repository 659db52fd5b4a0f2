namespace Vantor.Engine;

/// <summary>What the player did with something offered for sharing.</summary>
public enum ShareResult
{
    Unknown = 0,
    Shared = 1,
    NotShared = 2,
}
