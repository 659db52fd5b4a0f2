namespace Vantor.SDK;

/// <summary>From which side the lines of a <see cref="PooledScrollPanel"/> are filled.</summary>
public enum ContentAlignment
{
    Left,
    Center,
    Right,
}
