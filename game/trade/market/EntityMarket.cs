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

    /// <summary>The second of the clock at which the slots become free.</summary>
    public long endSellTimer { get; set; }

    /// <summary>The second of the clock at which the cycle ends; 0 before the first one.</summary>
    public long endTimer { get; set; }

    /// <summary>The item's id for each unit that was sold.</summary>
    public List<int> sellableItems { get; } = [];

    public int completedRewards { get; set; }

    public int soldItems => sellableItems.Count;

    public override void Init()
    {
        base.Init();
        Clocks.OnSetBack += OnClockSetBack;
        MarketController.AfterInit(this);
    }

    public override void Destroy(bool isClearing = false, bool removeViewObject = true)
    {
        base.Destroy(isClearing, removeViewObject);
        Clocks.OnSetBack -= OnClockSetBack;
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
        (endTimer, endSellTimer) = (_data.Get("tm", 0L), _data.Get("stm", 0L));
        completedRewards = _data.Get("cp", 0);
        sellableItems.Clear();
        foreach (var piece in _data.Get("sl", "").Split(';'))
            if (int.TryParse(piece, CultureInfo.InvariantCulture, out var id) && id != 0)
                sellableItems.Add(id);
        ShortenWaits();
        base.Deserialize(_data);
        MarketController.AfterDeserialize(this);
    }

    /// <summary>After the clock was set back, no timer is longer than it was at its start, and one that had ended does not run again.</summary>
    void ShortenWaits()
    {
        endTimer = Math.Min(endTimer, Clocks.time + (MarketController.CanProduce(this) ? cycleTime : 0));
        endSellTimer = Math.Min(endSellTimer, Clocks.time + (soldItems > 0 ? sellTimer : 0));
    }

    void OnClockSetBack()
    {
        ShortenWaits();
        MarketController.TimerStart(this);
    }
}
