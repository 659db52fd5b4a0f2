namespace Vantor.SDK;

/// <summary>What a window needs to show the countdown of an item that comes back.</summary>
/// <param name="IsActive">Whether a step is on its way.</param>
/// <param name="Timer">The controller's time, which for periodic steps is the length of the period.</param>
public readonly record struct RegeneratedItemData(bool IsActive, int Timer, ItemData Item, int SecondsTill);
