namespace Vantor.SDK;

/// <summary>The direction in which the lines of a <see cref="PooledScrollPanel"/> follow one another.</summary>
public enum ContentDirection
{
    Down,
    Up,
    Right,
    Left,
}
