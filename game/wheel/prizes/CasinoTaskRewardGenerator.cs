/*
 * Takes its prizes from the tasks that rewardGenerator produces. DrawItems turns one generated set
 * into a pool of items; dealing a wheel and replacing an unusable saved item both pick from such a
 * pool. No pool is kept between calls, so each draw generates new tasks.
 */
namespace Vantor.Game;

/// <summary>Fills the wheel with the goods that generated orders ask for. All sectors are equally likely.</summary>
public class CasinoTaskRewardGenerator : CasinoRewardGenerator
{
    const int FallbackCoins = 100;

    public TaskData rewardGenerator;

    public override bool UsePresetReward => false;

    public override IEnumerable<ICasinoReward> GenerateRewards(int count)
    {
        var (prizes, pool) = (new ICasinoReward[count], new List<Item>());
        for (var i = count - 1; i >= 0; i--)
        {
            // A dealt item leaves the pool, and only an empty pool is refilled. With 3 items per
            // draw and 8 sectors, that happens at i = 7, 4 and 1.
            if (pool.Count == 0)
                pool = DrawItems();
            var index = Dice.Range(0, pool.Count);
            prizes[i] = new CasinoTaskReward(pool[index]);
            pool.RemoveAt(index);
        }
        return prizes;
    }

    public override ICasinoReward DetermineReward(IEnumerable<ICasinoReward> prizes) => new List<ICasinoReward>(prizes).GetRandom();

    public override JsonObject Serialize(ICasinoReward reward) => reward is CasinoTaskReward prize ? new() { ["gi"] = prize.Item.Serialize() } : null;

    /// <summary>
    /// A record without "gi", or with an item whose Data is null, gives a random newly drawn item,
    /// so the sector still has a prize.
    /// </summary>
    public override ICasinoReward Deserialize(JsonObject data) =>
        new CasinoTaskReward(data.Get<JsonObject>("gi") is { } saved && new Item(saved) is var item && item.Data != null ? item : DrawItems().GetRandom());

    public override IEnumerable<ICasinoReward> Deserialize(JsonArray data) => data.ConvertAll(record => Deserialize(record as JsonObject));

    List<Item> DrawItems()
    {
        var items = new List<Item>();
        foreach (var asked in rewardGenerator.Generate()?.Tasks.ToItems() ?? [])
            if (asked is { Count: > 0 })
                items.Add(asked.Clone());
        if (items.Count > 0)
            return items;
        EngineLog.Error("Empty tasks generated for " + rewardGenerator.ObjectName);
        return [new Item(Item.Coin, FallbackCoins)];
    }
}
