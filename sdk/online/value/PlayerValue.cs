namespace Vantor.SDK;

/// <summary>
/// Records the player's purchases for real money and sorts the player into segments by them. The shop sets <see cref="FindBundle"/> and
/// <see cref="IsSubscribed"/>, and calls <see cref="PurchaseValidated"/> before it announces the purchase.
/// </summary>
public class PlayerValue : PlayerStored<PlayerValue>
{
    [Flags]
    public enum SpendingType { Unknown = 1, NotSpend = 2, WillSpend = 4, IsPaying = 8 }

    [Flags]
    public enum StayingType { Unknown = 1, NotStay = 2, WillStay = 4 }

    public enum SpendingValue { FreeCustomer = 0, PayingCustomer = 1, FormerSubscriber = 2, CurrentSubscriber = 3 }

    public new const string NameShort = "ltv", NameFull = "Life Time Value";
    const long SecondsPerDay = 86400;

    static readonly int[] customEventPoints = [1, 2, 3, 5, 8, 10, 15, 20, 30, 40, 50, 60, 70, 80, 90, 100, 110, 120, 130, 140, 150];
    static readonly int[] firstPurchaseDays = [0, 3, 7, 10, 14, 20, 30];

    [Description("spending power, of the level L and the sum S of all changes of gems")] public Expression whaleDefiner = new();
    [Description("gems that a player usually keeps, of the level L and the spending power SP")] public Expression gemStoringNorm = new();
    [Description("coins that a player usually keeps, of the level L")] public Expression coinStoringNorm = new();
    [Description("forecast of whether the player stays")] public StayingType willStay = StayingType.Unknown;
    [Description("forecast of whether the player pays")] public SpendingType willPay = SpendingType.NotSpend;

    readonly List<PurchaseData> PurchaseList = [];
    int currentFirstPurchaseDay = -1;
    double gemsSpent;

    /// <summary>Raised for a valid purchase with the product id, the price and the currency.</summary>
    public static event Action<string, float, string> OnPurchaseValidated;
    /// <summary>Raised with each threshold of the lifetime value that a purchase crosses.</summary>
    public static event Action<int> OnValueReached;
    /// <summary>Raised with the day mark that ends the period of a first purchase.</summary>
    public static event Action<int> OnFirstPurchaseInDays;

    /// <summary>Returns the catalogue's bundle of a product id, or null.</summary>
    public static Func<string, IPricedBundle> FindBundle { get; set; }

    /// <summary>Asks the store whether a product is subscribed; null means unknown. Without a store every player is a free customer.</summary>
    public static Func<string, bool?> IsSubscribed { get; set; }

    public List<PurchaseData> GetPurchaseList => PurchaseList;
    public bool isPaying => PurchaseList.Exists(purchase => purchase.IsPaid);
    public SpendingType Spending => isPaying ? SpendingType.IsPaying : willPay;
    public StayingType Staying => willStay;

    public SpendingValue SpendingCategory
    {
        get
        {
            if (!isPaying || IsSubscribed == null)
                return SpendingValue.FreeCustomer;
            foreach (var purchase in PurchaseList)
            {
                var isSubscribed = purchase.IsPaid ? IsSubscribed(purchase.packageName.Split('.')[0]) : null;
                if (isSubscribed == true)
                    return SpendingValue.CurrentSubscriber;
                if (isSubscribed == false && purchase.status == PurchaseStatus.Subscribed)
                    return SpendingValue.FormerSubscriber;
            }
            return SpendingValue.PayingCustomer;
        }
    }

    public float MaxPayment
    {
        get
        {
            var max = 0f;
            foreach (var purchase in PurchaseList)
                if (purchase.IsPaid)
                    max = Math.Max(max, purchase.BundlePrice);
            return max;
        }
    }

    /// <summary>The sum of the bundle prices of all of the current player's purchases.</summary>
    public float CrudeLTV => SumSince(long.MinValue);

    public double SpendingPower => whaleDefiner.Evaluate(Level, new("S", gemsSpent)) * (isPaying ? 5 : 1);
    public double GemStoringNorm => gemStoringNorm.Evaluate(Level, new("SP", SpendingPower));
    public double CoinStoringNorm => coinStoringNorm.Evaluate(Level);

    static Expression.Arg Level => new("L", Player.Current.level);

    /// <summary>The same sum over the last days; below 1 over a week.</summary>
    public float CrudeLTVDays(int pDays) => SumSince(Clocks.UnixTime - (pDays < 1 ? 7 : pDays) * SecondsPerDay);

    /// <summary>How often a product or bundle was bought; an empty tag counts all purchases.</summary>
    public int GetBuyCount(string _tag) => PurchasesOf(_tag).Count;

    /// <summary>What was paid for it, in hundredths.</summary>
    public int GetBuySum(string _tag)
    {
        var sum = 0f;
        foreach (var purchase in PurchasesOf(_tag))
            sum += purchase.localizedPrice;
        return (int)MathF.Round(sum * 100);
    }

    /// <summary>The Unix second of its latest purchase, or 0.</summary>
    public long GetLastBuy(string _tag)
    {
        var latest = 0L;
        foreach (var purchase in PurchaseList)
            if (purchase.IsCounted && purchase.IsOf(_tag))
                latest = Math.Max(latest, purchase.date);
        return latest;
    }

    /// <summary>Records a purchase that the store has checked, and saves at once.</summary>
    public void PurchaseValidated(string pSku, float pPrice, string pCurrency, bool isValid)
    {
        PurchaseList.Add(new PurchaseData
        {
            packageId = pSku,
            packageName = pSku,
            isoCurrencyCode = pCurrency,
            localizedPrice = pPrice,
            status = isValid ? PurchaseStatus.Valid : PurchaseStatus.NotValid,
            date = Clocks.UnixTime,
        });
        Player.Current.TrySave(true);
        if (isValid)
            OnPurchaseValidated.Execute(pSku, pPrice, pCurrency);
    }

    /// <summary>Raises <see cref="OnFirstPurchaseInDays"/> at most once for each day mark.</summary>
    public void TryRegisterFirstPurchaseInDays()
    {
        var days = Player.Current.DaysPlayed;
        var mark = Array.FindIndex(firstPurchaseDays, day => day >= days);
        if (currentFirstPurchaseDay >= days || mark < 0)
            return;
        currentFirstPurchaseDay = firstPurchaseDays[mark];
        OnFirstPurchaseInDays.Execute(currentFirstPurchaseDay);
    }

    public override JsonObject Serialize()
    {
        var data = new JsonObject { ["gem"] = gemsSpent.ToString(CultureInfo.InvariantCulture), ["fpd"] = currentFirstPurchaseDay };
        if (PurchaseList.Count > 0)
            data["iaps"] = new JsonArray(PurchaseList.ConvertAll(purchase => purchase.Serialize()));
        return data;
    }

    /// <summary>A profile without purchases keeps those that this run has already seen.</summary>
    public override void Deserialize(JsonObject _data)
    {
        if (_data == null)
            return;
        gemsSpent = _data.Get("gem", 2.0 * Player.Current.level);
        currentFirstPurchaseDay = _data.Get("fpd", -1);
        if (_data["iaps"] is not JsonArray saved)
            return;
        PurchaseList.Clear();
        foreach (var element in saved)
        {
            var purchase = new PurchaseData();
            purchase.Deserialize(element as JsonObject);
            PurchaseList.Add(purchase);
        }
    }

    protected override void WhenCreated()
    {
        PlayerItems.ItemsUpdatedEventGlobal += updateSpending;
        GoodsController.OnPurchase += OnPurchase;
    }

    protected override void WhenDestroyed()
    {
        base.WhenDestroyed();
        PlayerItems.ItemsUpdatedEventGlobal -= updateSpending;
        GoodsController.OnPurchase -= OnPurchase;
    }

    /// <summary>Reports the thresholds that the recorded purchase of this bundle has crossed.</summary>
    void OnPurchase(IGoodsBundle bundle)
    {
        if (!Player.IsCurrent)
            return;
        var value = CrudeLTV;
        foreach (var threshold in customEventPoints)
            if (value >= threshold && value - bundle.GetPrice() < threshold)
                OnValueReached?.Invoke(threshold);
    }

    void updateSpending(Player player, int id, double count)
    {
        if (player.IsCurrent && id == Item.GemID)
            gemsSpent += count;
    }

    static float SumSince(long unixTime)
    {
        var sum = 0f;
        foreach (var purchase in Current.PurchaseList)
            if (purchase.IsCounted && purchase.date >= unixTime)
                sum += purchase.BundlePrice;
        return sum;
    }

    List<PurchaseData> PurchasesOf(string tag) => PurchaseList.FindAll(purchase => purchase.IsCounted && (string.IsNullOrEmpty(tag) || purchase.IsOf(tag)));
}
