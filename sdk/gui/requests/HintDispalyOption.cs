namespace Vantor.SDK;

/// <summary>Whether a hint stands beside its target, or above or below it.</summary>
public enum HintDispalyOption
{
    None = 0,
    Horizontal = 1,
    Vertical = 2,
}
