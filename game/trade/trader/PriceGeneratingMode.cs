namespace Vantor.Game;

/// <summary>Where the prices of a trader's offers come from.</summary>
public enum PriceGeneratingMode
{
    /// <summary>The item's basic price times a random factor.</summary>
    Coefficient = 0,
    Table = 1,
}
