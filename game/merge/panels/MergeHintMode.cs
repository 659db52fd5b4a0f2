namespace Vantor.Game;

/// <summary>What the card of the selected piece shows. The values are the modes of its switcher.</summary>
public enum MergeHintMode
{
    SingleItem = 0,
    Source = 1,
    Timer = 2,
    Blocked = 3,
    Unselected = 4,
    UnlockState = 5,
    InBubble = 6,
    Box = 7,
    LevelConverter = 8,
    NoRecipe = 9,
}
