namespace Vantor.Game;

/// <summary>Something whose price can be paid in parts.</summary>
public interface IDepositable
{
    /// <summary>What has been paid, measured against the full price.</summary>
    double DepositedCount { get; }

    /// <summary>Takes that many of the tool. Does nothing when the player has fewer.</summary>
    void Deposit(double value);
}
