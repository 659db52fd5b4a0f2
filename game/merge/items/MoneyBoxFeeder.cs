namespace Vantor.Game;

/// <summary>Drops a reward into the running money box for something that the player does on a merge board.</summary>
public abstract class MoneyBoxFeeder : SceneComponent
{
    [Stored, Description("it counts only if it is the box's currency")] Item reward = new();
    [Stored, Description("which offers count as the money box")] LimitedOfferFilter filter = new(typeof(MoneyBox));

    protected void AddCurrency() => (filter.GetOffer() as MoneyBox)?.TryAddCurrency(reward.id, reward.Count);
}
