namespace Vantor.SDK;

/// <summary>How many more entities of a type the player may now own.</summary>
public record struct EntityCapacity(EntityData Entity, int Count)
{
    /// <summary>The <see cref="Count"/> when there is no limit any more.</summary>
    public const int Unlimited = int.MaxValue;
}
