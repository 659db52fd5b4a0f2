namespace Vantor.SDK;

/// <summary>The ordinary amount of one kind of goods.</summary>
public abstract class Item : IItem
{
    public abstract Sprite Icon { get; }
    public abstract string Label { get; }
}
