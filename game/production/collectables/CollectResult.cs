namespace Vantor.Game;

public enum CollectResult
{
    Success = 0,

    /// <summary>A handler has refused, or the drops do not fit.</summary>
    StorageError = 1,

    /// <summary>The player has too few of the tool.</summary>
    RequiredItemError = 2,

    /// <summary>The object cannot be collected now, for example because its last collect is still being shown.</summary>
    UnknownError = 3,
}
