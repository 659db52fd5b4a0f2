namespace Vantor.Game;

/// <summary>Something whose price the player's effects can lower.</summary>
public interface IDiscountable
{
    /// <summary>The share that is taken off, from 0 to 1.</summary>
    float Discount { get; }

    /// <summary>Whether an effect that will end takes part in it.</summary>
    bool IsDiscount { get; }
}
