namespace Vantor.Game;

// A sale: sending the goods, waiting for them, and the vehicle.
public partial class EntityTrader
{
    [Description("all loaded goods leave together; otherwise each is sent when it is loaded")]
    public bool SellAsPack = true;

    [Description("the seconds of a sale; p is the value of the goods, l the player's level")]
    public Expression WaitTime = new("round(p / (1 + 0.1 * l)) * 30");

    [Description("the seconds that are left after a speed-up that is not instant")]
    public Expression SpeedupWaitTime = new("0");

    [Description("the gems of a speed-up for each slot on its way; below 1, the time left sets the price")]
    public int sellSpeedUpPrice = -1;

    [Stored] string _paymentSellTag = "entity_trader_sell";

    Vehicle _targetObject;
    Moment saleEnd;
    Coroutine routine;
    Moment saleTime;

    /// <summary>Raised when a sale has started.</summary>
    public event Action OnSend;

    /// <summary>Raised when it is ready for a new sale.</summary>
    public event Action OnAvailable;

    /// <summary>Raised when the times of the slots have changed.</summary>
    public event Action OnItemUpdate;

    /// <summary>Raised with goods that were sent one by one, when they are sold.</summary>
    public event Action<ItemTimed> OnRewardReady;

    /// <summary>The local time at which the sale ends.</summary>
    public DateTime NextAvailable => new(saleEnd * TimeSpan.TicksPerSecond);

    /// <summary>The length of the sale in seconds.</summary>
    public int NextAvailableDuration { get; private set; }

    /// <summary>The second of the clock at which goods that were sent one by one are sold.</summary>
    public long SaleTime { get => saleTime; private set => saleTime = value; }

    public bool IsSaleRunning => saleEnd > Clocks.time;

    public int SaleSecondsLeft => Clocks.SecondsTill(saleEnd);

    /// <summary>It has no vehicle, or its vehicle is at home.</summary>
    public bool IsAvailable => _targetObject == null || _targetObject.Available;

    public bool IsSold => !IsSaleRunning && IsAvailable;

    public double SellSpeedUpPrice => sellSpeedUpPrice >= 1 ? sellSpeedUpPrice * GetItemsBeeingSold().Count
        : SaleSecondsLeft > 0 ? GamePricing.SpeedUpPrice(SaleSecondsLeft) : 0;

    public int GetWaitTime(IEnumerable<Item> items) => GetWaitTime(WaitTime, items);

    public int GetWaitTime(Expression formula, IEnumerable<Item> items)
    {
        var value = 0d;
        foreach (var item in items)
            if (item is not null)
                value += Math.Max(item.Data.BasicPrice * item.Count, item.Count);
        return formula.EvaluateToInt(new("p", value), new("l", Player.level));
    }

    /// <summary>The view calls this with its vehicle when it is created, and with null when it is removed.</summary>
    public void SetVehicle(Vehicle vehicle)
    {
        if (_targetObject != null)
            _targetObject.OnReturnEvent -= OnReturn;
        _targetObject = vehicle;
        if (vehicle == null)
            return;
        vehicle.OnReturnEvent += OnReturn;
        // A new vehicle waits at the far end of its way.
        if (IsRepaired && !IsSaleRunning)
            vehicle.SummonInstant();
    }

    /// <summary>Sends the loaded goods, or offers to buy those that are missing. Returns whether the sale started now.</summary>
    public bool Sell(bool _forced)
    {
        var loaded = GetItemsSelling();
        if (loaded.Count == 0)
            return false;
        if (!_forced && !CanSell())
        {
            Payment.PurchaseShortage(loaded, () => Sell(false), UnloadUnsent, ViewGameObject, true, new PaymentTag(_paymentSellTag));
            return false;
        }
        var end = SellAsPack ? BeginSale(GetWaitTime(itemsSelling)) : JoinBatch();
        foreach (var item in loaded)
        {
            item.Time = end;
            Inventory.RemoveItem(item, ViewGameObject);
        }
        if (_targetObject != null)
            _targetObject.Send();
        OnSend?.Invoke();
        StartTimer();
        return true;
    }

    public void SellSpeedup(bool _forceInstant)
    {
        if (!IsSaleRunning)
            return;
        PayToHurry(SellSpeedUpPrice, () => IsSaleRunning, () =>
        {
            foreach (var item in GetItemsBeeingSold())
                item.Time = Clocks.time + (_forceInstant ? 0 : GetWaitTime(SpeedupWaitTime, [item]));
            RefreshAvailableTime();
            OnItemUpdate?.Invoke();
        });
    }

    public void RefreshAvailableTime()
    {
        var last = Clocks.time;
        foreach (var item in GetItemsBeeingSold())
            last = Math.Max(last, item.Time);
        saleEnd = last;
        if (!SellAsPack)
            SaleTime = last;
    }

    /// <summary>The timer runs on the player, so it goes on without a view.</summary>
    public void StartTimer()
    {
        if (routine is not { IsRunning: true })
            routine = Player.StartCoroutineSafe(SellAsPack ? TimerPack() : TimerMulti());
    }

    /// <summary>Brings the timer and the vehicle into line with the sale and the repair.</summary>
    public void TryCall()
    {
        if (!IsRepaired)
        {
            if (_targetObject != null)
                _targetObject.Send();
        }
        else if (IsSaleRunning)
            StartTimer();
        else
        {
            if (Items.Count == 0)
                GenerateItems(true);
            EndSale();
        }
    }

    void OnReturn() => OnAvailable?.Invoke();

    void StopTimer() => Player.StopCoroutine(ref routine);

    /// <summary>Returns the second of the clock at which it ends.</summary>
    long BeginSale(int seconds)
    {
        (NextAvailableDuration, saleEnd) = (seconds, Clocks.time + seconds);
        return saleEnd;
    }

    /// <summary>Goods that are sent while others are on their way are sold together with those.</summary>
    long JoinBatch()
    {
        if (GetItemsBeeingSold() is [var first, ..])
            return SaleTime = first.Time;
        var longest = 0;
        foreach (var item in itemsSelling)
            longest = Math.Max(longest, GetWaitTime([item]));
        return SaleTime = BeginSale(longest);
    }

    void EndSale()
    {
        // The slots count local seconds, which lag behind when the player has moved to another time zone.
        foreach (var item in GetItemsBeeingSold())
            item.Time = Clocks.time;
        if (IsAvailable)
            OnAvailable?.Invoke();
        else
            _targetObject.Summon();
        OnItemUpdate?.Invoke();
    }

    IEnumerator TimerPack()
    {
        var second = Yield.Seconds(1);
        while (IsSaleRunning)
            yield return second;
        routine = null;
        EndSale();
    }

    IEnumerator TimerMulti()
    {
        var second = Yield.Seconds(1);
        while (GetItemsBeeingSold().Count > 0)
        {
            var previous = Clocks.time;
            yield return second;
            foreach (var item in FindGoods(item => item.TimerReached && item.Time > previous))
                OnRewardReady?.Invoke(item);
        }
        (routine, saleEnd) = (null, Clocks.time);
        EndSale();
    }
}
