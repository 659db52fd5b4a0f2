namespace Vantor.Game;

/// <summary>The kinds of digging work, each of which has its own discount.</summary>
public enum DiggerCategory
{
    None = 0,
    TreeFruit = 1,
    BushFruit = 2,
    Wood = 3,
    Garbage = 4,
    Rock = 5,
}
