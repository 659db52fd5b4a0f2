namespace Vantor.SDK;

/// <summary>An offer of items for other items.</summary>
public interface ITradeRequest
{
    /// <summary>What the player is asked for.</summary>
    IReadOnlyList<IItem> Request { get; }

    /// <summary>What the player gets.</summary>
    IReadOnlyList<IItem> Reward { get; }
}
