namespace Vantor.SDK;

/// <summary>What <see cref="PlayerValue"/> needs to know of a bundle of the shop's catalogue.</summary>
public interface IPricedBundle
{
    string GetID();

    /// <summary>The catalogue price in real money, the same in every country.</summary>
    float GetPrice();
}
