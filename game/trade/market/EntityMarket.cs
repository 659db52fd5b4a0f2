namespace Vantor.Game;

/// <summary>
/// A building that earns rewards by itself, and buys a limited number of goods at their full price. <see cref="MarketController"/> has
/// its rules.
/// </summary>
public class EntityMarket : EntityBase
{
    [Description("what each cycle earns")]
    public Item[] rewards = [];

    [Description("the seconds of one cycle")]
    public int cycleTime = 1;

    [Description("the most cycles whose rewards may wait")]
    public int maxRewards = 1;

    [Id(typeof(ItemDatabase)), Description("what it pays for goods")]
    public int currency;

    [Description("the units that it buys until its timer ends")]
    public int sellSlots = 10;

    [Description("the seconds from the first sale until all slots are free again")]
    public long sellTimer = 72000;

    Moment cycleEnd, sellEnd;

    /// <summary>The second of the clock at which the slots become free.</summary>
    public long endSellTimer { get => sellEnd; set => sellEnd = value; }

    /// <summary>The second of the clock at which the cycle ends; 0 before the first one.</summary>
    public long endTimer { get => cycleEnd; set => cycleEnd = value; }

    /// <summary>The item's id for each unit that was sold.</summary>
    public List<int> sellableItems { get; } = [];

    public int completedRewards { get; set; }

    public int soldItems => sellableItems.Count;

    public override void Init()
    {
        base.Init();
        MarketController.AfterInit(this);
    }

    public override void Destroy(bool isClearing = false, bool removeViewObject = true)
    {
        base.Destroy(isClearing, removeViewObject);
        MarketController.AfterDestroy(this);
    }

    public string GetInfo() =>
        $"DEBUG:\nTimer - {MarketController.Time(this)}\nTimer Sell - {MarketController.TimeSell(this)}\nsold - {soldItems}\ncompletedRewards - {completedRewards}";

    public override JsonObject Serialize()
    {
        var data = base.Serialize();
        (data["tm"], data["stm"], data["cp"], data["sl"]) = (endTimer, endSellTimer, completedRewards, string.Join(';', sellableItems));
        return data;
    }

    public override void Deserialize(JsonObject _data)
    {
        (cycleEnd, sellEnd) = (_data.Get<Moment>("tm"), _data.Get<Moment>("stm"));
        completedRewards = _data.Get("cp", 0);
        sellableItems.Clear();
        foreach (var piece in _data.Get("sl", "").Split(';'))
            if (int.TryParse(piece, CultureInfo.InvariantCulture, out var id) && id != 0)
                sellableItems.Add(id);
        base.Deserialize(_data);
        MarketController.AfterDeserialize(this);
    }
}
