/*
 * The dealt prizes are the objects of weightedRewards themselves, and both the search for unused
 * ones and the saved index rely on that identity. Dealing and loading both return a
 * WeightedRewardList, because DetermineReward draws only from that type and returns null for
 * another sequence.
 */
namespace Vantor.Game;

/// <summary>Deals the designers' prizes to the sectors, and ends a spin on one of them by its weight.</summary>
public class CasinoWeightedRewardGenerator : CasinoRewardGenerator
{
    [Stored, Description("at least as many as the wheel has sectors, or some stand on it twice")]
    CasinoWeightedReward[] weightedRewards = [];

    public IReadOnlyList<CasinoWeightedReward> WeightedRewards => weightedRewards;

    public override IEnumerable<ICasinoReward> GenerateRewards(int count)
    {
        var prizes = new WeightedRewardList();
        for (var i = 0; i < count; i++)
        {
            // With 6 different prizes and 8 sectors, the first 6 sectors get one each and the last
            // 2 fall back on ReuseReward.
            var unused = Array.FindAll(weightedRewards, reward => !prizes.Contains(reward));
            var prize = unused.Length > 0 ? unused.GetRandom() : ReuseReward();
            prizes.Add(prize, prize.Weight);
        }
        return prizes;
    }

    public override ICasinoReward DetermineReward(IEnumerable<ICasinoReward> prizes) => (prizes as WeightedRewardList)?.GetRandom();

    public override JsonObject Serialize(ICasinoReward reward) =>
        reward is CasinoWeightedReward prize ? new() { ["ri"] = Array.IndexOf(weightedRewards, prize) } : null;

    /// <summary>
    /// The save holds a position in weightedRewards, so reordering that array changes what existing
    /// saves load. If the lookup gives null, a random prize takes its place.
    /// </summary>
    public override ICasinoReward Deserialize(JsonObject data) => weightedRewards.Get(data.Get("ri", -1)) ?? ReuseReward();

    public override IEnumerable<ICasinoReward> Deserialize(JsonArray data)
    {
        var prizes = new WeightedRewardList();
        foreach (var record in data)
        {
            var prize = (CasinoWeightedReward)Deserialize(record as JsonObject);
            prizes.Add(prize, prize.Weight);
        }
        return prizes;
    }

    CasinoWeightedReward ReuseReward()
    {
        EngineLog.Warning("[CasinoWeightedRewardGenerator] WeightedRewards count is less than sectors count, reward was reused in generation");
        return weightedRewards.GetRandom();
    }
}
