namespace Vantor.SDK;

/// <summary>A window that asks for a price, of which a <see cref="SmartVideoButton"/> offers a part for a video.</summary>
public interface IPriceProvider
{
    /// <summary>Raised with the provider and the items that it asks for now; null or empty when it asks for none.</summary>
    event Action<IPriceProvider, IReadOnlyList<Item>> OnPriceUpdate;

    /// <summary>Called after the player has received the reward.</summary>
    void OnRewarded();
}
