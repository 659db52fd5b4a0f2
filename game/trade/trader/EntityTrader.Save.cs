namespace Vantor.Game;

// Saving and loading.
public partial class EntityTrader
{
    // A saved time has the bit that marks it as local, and the ticks of universal time.
    const long LocalTimeBit = long.MinValue, TicksMask = (1L << 62) - 1;

    // Sent goods of a kind that this version does not know. They are written back as they were.
    List<ItemTimed> unknownGoods = [];

    public override JsonObject Serialize()
    {
        var data = base.Serialize();
        if (!IsRepaired)
            return data;
        if (IsSaleRunning)
            (data["t"], data["tl"], data["st"]) = (FrameTime.UtcNow.AddSeconds(SaleSecondsLeft).Ticks | LocalTimeBit, NextAvailableDuration, SaleTime);
        OnTick();
        if (IsCooldown)
            data["ntg"] = NextTimeGenerate;
        if (Items.Count > 0)
            data["g"] = _ISerializeableHelpers.Serialize(Items);
        if (unknownGoods.Count > 0 || FindGoods(static item => item.TimerStarted).Count > 0)
            data["sl"] = _ISerializeableHelpers.Serialize<ItemTimed>([.. itemsSelling, .. unknownGoods]);
        if (FoundItems is { Length: > 0 })
            data["f"] = _ISerializeableHelpers.Serialize(FoundItems);
        if (ItemRequested != null)
            data["rq"] = ItemRequested.ID;
        WritePositive("p", BuyPaidSlotCount);
        WritePositive("sp", SellPaidSlotCount);
        WritePositive("c", IsHired ? ContractEndTime : 0);
        WritePositive("s", Clocks.time < NextSearchTime ? NextSearchTime : 0);
        WritePositive("rqm", requestsMade);
        WritePositive("pr", promoteTimes);
        return data;

        void WritePositive(string key, long value)
        {
            if (value > 0)
                data[key] = value;
        }
    }

    public override void Deserialize(JsonObject _data)
    {
        // Loading a finished repair raises its event, which must not draw a stock in place of the saved one.
        ComponentRepairable.OnRepaired -= OnRepaired;
        // During a sale "st" holds the sale's time in place of the entity's state.
        var hasSale = _data.ContainsKey("t");
        base.Deserialize(hasSale ? new JsonObject(_data) { ["st"] = (int)EntityState.IDLE } : _data);
        StopTimer();
        if (!IsRepaired)
        {
            ComponentRepairable.OnRepaired += OnRepaired;
            return;
        }
        NextAvailableDuration = _data.Get("tl", 0);
        saleTime = hasSale ? _data.Get<Moment>("st") : 0;
        saleEnd = hasSale ? Moment.ReadUniversal((_data.Get("t", 0L) & TicksMask) / TimeSpan.TicksPerSecond) : 0;
        (requestsMade.Value, promoteTimes.Value) = Player.IsDateChangedInScene ? (0, 0) : (_data.Get("rqm", 0), _data.Get("pr", 0));
        ItemRequested = ItemDatabase.Get(_data.Get("rq", -1));
        (BuyPaidSlotCount, SellPaidSlotCount) = (_data.Get("p", 0), _data.Get("sp", 0));
        (contractEnd, nextSearch) = (_data.Get<Moment>("c"), _data.Get<Moment>("s"));
        FoundItems = _data.ContainsKey("f") ? ReadOffers(_data, "f") : null;
        ReadStock(_data);
        ReadSlots(_data);
        TryCall();
    }

    static ItemFlagged[] ReadOffers(JsonObject data, string key) =>
        Array.FindAll(_ISerializeableHelpers.Deserialize<ItemFlagged>(data, key), static offer => offer.Data != null);

    void ReadStock(JsonObject data)
    {
        NextTimeGenerate = IsRestockHours ? GetClosestRestockHourInSeconds() : data.Get<Moment>("ntg");
        var isDue = IsRestockHours ? Array.Exists(RestockHours, Player.IsTimeReachedOffline) : Clocks.time >= NextTimeGenerate;
        if (isDue || !data.ContainsKey("g"))
        {
            GenerateItems(true);
            return;
        }
        Items.Clear();
        Items.AddRange(ReadOffers(data, "g"));
        foreach (var offer in Items)
            if (offer.IsAdsMode)
                offer.AdTag = adTag;
        if (IsRestockHours && RestockHours.Length == 0)
            GenerateItems(false);
    }

    void ReadSlots(JsonObject data)
    {
        var saved = _ISerializeableHelpers.Deserialize<ItemTimed>(data, "sl");
        itemsSelling = Array.FindAll(saved, static item => item.Data != null);
        unknownGoods = [.. Array.FindAll(saved, static item => item.Data == null)];
        foreach (var item in unknownGoods)
            EngineLog.Warning($"A sell slot of {name} holds the unknown item {item.id}. It is kept.", this);
        RefreshSellingSlots();
    }
}
