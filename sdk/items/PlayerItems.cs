namespace Vantor.SDK;

/// <summary>The goods of the player.</summary>
public abstract class PlayerItems
{
    /// <summary>One of the places where they lie.</summary>
    public abstract class Storage;
}
