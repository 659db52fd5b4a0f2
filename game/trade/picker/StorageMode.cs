namespace Vantor.Game;

/// <summary>What the player does in <see cref="UIStorage"/>.</summary>
public enum StorageMode : byte
{
    Browsing = 0,

    /// <summary>The player picks an item and an amount.</summary>
    Selecting = 1,

    /// <summary>The player picks an item only.</summary>
    SingleSelecting = 2,
}
