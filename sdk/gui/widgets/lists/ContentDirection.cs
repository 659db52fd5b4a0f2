namespace Vantor.SDK;

/// <summary>Where the lines of a <see cref="PooledScrollPanel"/> follow one another.</summary>
public enum ContentDirection
{
    Down,
    Up,
    Right,
    Left,
}
