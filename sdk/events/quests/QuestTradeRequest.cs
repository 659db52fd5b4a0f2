namespace Vantor.SDK;

/// <summary>The items that a quest asks the player to hand over.</summary>
public class QuestTradeRequest : ITradeRequest
{
    public Item[] Request = [], Reward = [];

    IReadOnlyList<IItem> ITradeRequest.Request => Request;
    IReadOnlyList<IItem> ITradeRequest.Reward => Reward;
}
