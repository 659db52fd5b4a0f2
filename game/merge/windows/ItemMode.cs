namespace Vantor.Game;

/// <summary>How a step of a chain is shown. The values are the modes of the switchers of <see cref="MergeHintItem"/>.</summary>
public enum ItemMode
{
    Known = 0,
    Unknown = 1,
    Locked = 2,
}
