namespace Vantor.Game;

/// <summary>How much trouble it is to get an item from a source. A score is a sum of these penalties and of the price, and the lowest is the best.</summary>
public enum ProducerInteractPrice
{
    Ok = 0,
    NotClickable = 10_000,
    NotEnoughResources = 100_000,
    NotVisible = 1_000_000,
    NotAvailable = 10_000_000,
}
