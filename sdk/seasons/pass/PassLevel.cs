namespace Vantor.SDK;

public class PassLevel
{
    [Stored, Description("the points that reach it, counted from the start of the pass")] double itemCount;
    [Stored] PassReward freeReward = new(), paidReward = new();
    [Description("has no effect")] public int passId, number;

    public double ItemCount => itemCount;

    /// <summary>Its position in the pass, from 1.</summary>
    public int Number { get; internal set; }

    public PassData PassData { get; internal set; }
    public PassReward FreeReward => Link(freeReward, true);
    public PassReward PaidReward => Link(paidReward, false);

    public PassReward GetReward(bool isFree) => isFree ? FreeReward : PaidReward;

    PassReward Link(PassReward reward, bool isFree)
    {
        (reward.PassLevel, reward.IsFree) = (this, isFree);
        return reward;
    }
}
