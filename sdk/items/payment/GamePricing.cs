namespace Vantor.SDK;

/// <summary>Turns time, coins and items into prices in gems, and keeps the item values that upgrades change.</summary>
public partial class GamePricing : SceneComponent
{
    /// <summary>A running timer that can be sped up.</summary>
    public interface IHandle
    {
        /// <summary>The seconds that remain.</summary>
        int Timer { get; }

        /// <summary>Its category selects the formulas.</summary>
        DatabaseEntry Entry { get; }
    }

    public delegate void SpeedUpPriceDelegate(ref double _price);

    public static readonly Recalculator<double> PriceMultiplier = new(), ExpMultiplier = new();
    public static readonly Recalculator<int> TimeMultiplier = new();

    static SpeedUpPriceDelegate coinPriceCalculate, timePriceCalculate;

    [Description("the price of skipping the remaining seconds")]
    public List<ValuePrice> TimeToGems = [];

    [Description("changes that price for a category; X is the price, V the seconds")]
    public ExpressionBySettings[] SettingsExpressions = [];

    [Description("the share that is taken off when NUM timers are skipped together")]
    public Expression MassDiscountDefault = new("0.2");

    [Description("that share for a category")]
    public ExpressionBySettings[] SettingsMassExpressions = [];

    [Description("the price of an amount of coins, and so of goods that are worth as much")]
    public List<ValuePrice> CoinToGems = [];

    [Description("the first of these that names a price for an item decides")]
    public ItemPriceOverride[] priceOverrides = [];

    [Description("the seconds that a tap takes off, by the remaining seconds")]
    public List<ValuePrice> TapSpeedup = [];

    [Description("changes those seconds for a category; X is the table's value")]
    public ExpressionBySettings[] TapSettingsExpressions = [];

    /// <summary>A price hook was added or removed: shown prices may be out of date.</summary>
    public static event Action PriceCalculationModified;

    /// <summary>A handler may change the price of coins.</summary>
    public static event SpeedUpPriceDelegate CoinPriceCalculate
    {
        add => SetHook(out coinPriceCalculate, coinPriceCalculate + value);
        remove => SetHook(out coinPriceCalculate, coinPriceCalculate - value);
    }

    /// <summary>A handler may change the price of time. Lessons set it to -1, which is free.</summary>
    public static event SpeedUpPriceDelegate TimePriceCalculate
    {
        add => SetHook(out timePriceCalculate, timePriceCalculate + value);
        remove => SetHook(out timePriceCalculate, timePriceCalculate - value);
    }

    public static GamePricing instance { get; private set; }

    public static double SpeedUpPrice(int _length) => Hooked(timePriceCalculate, instance == null ? 0 : FindValue(instance.TimeToGems, _length));

    public static double SpeedUpPrice(int _length, DatabaseEntry _entry)
    {
        var price = SpeedUpPrice(_length);
        if (instance != null && FindFormula(instance.SettingsExpressions, _entry) is { } formula && formula.IsDefined())
            price = formula.EvaluateToInt(new("X", price), new("V", _length));
        return Hooked(timePriceCalculate, price);
    }

    public static double SpeedUpPrice(IHandle _handle) => _handle == null ? 0 : SpeedUpPrice(_handle.Timer, _handle.Entry);

    /// <summary>The price of skipping several timers together, with the discount.</summary>
    public static double SpeedUpPrice(IEnumerable<IHandle> _handles)
    {
        var sum = 0d;
        foreach (var handle in _handles ?? [])
            sum += SpeedUpPrice(handle);
        return sum <= 0.1f ? 0 : Math.Max(0, Math.Floor(sum * (1 - MassSpeedUpDiscount(_handles))));
    }

    public static float MassSpeedUpDiscount(IEnumerable<IHandle> _entries)
    {
        if (_entries == null || instance == null)
            return 0;
        var count = 0;
        Expression formula = null;
        foreach (var handle in _entries)
        {
            if (handle == null)
                continue;
            count++;
            formula ??= FindFormula(instance.SettingsMassExpressions, handle.Entry);
        }
        return count == 0 ? 0 : (float)(formula ?? instance.MassDiscountDefault).Evaluate(new("NUM", count));
    }

    public static double CoinPrice(double _coinCount) => Hooked(coinPriceCalculate, instance == null ? 0 : FindValue(instance.CoinToGems, _coinCount));

    /// <summary>The price of the amount in gems. Goods cost at least one gem each.</summary>
    public static double ItemPrice(IItem _item)
    {
        var data = _item?.Data;
        if (data == null)
            return 0;
        var least = data.Settings.IsCurrency ? 0 : _item.Count;
        if (instance != null)
            foreach (var source in instance.priceOverrides)
                if (source != null && source.ItemPrice(data) is var price and > 0)
                    return Math.Max(price, least);
        return Math.Max(CoinPrice(_item.Count * data.BasicPrice), least);
    }

    public static double ItemPrice(IEnumerable<IItem> _items)
    {
        var sum = 0d;
        foreach (var item in _items ?? [])
            sum += ItemPrice(item);
        return sum;
    }

    /// <summary>The seconds that one tap takes off a timer with that many left.</summary>
    public static int TapSpeedUpTime(long _length) => instance == null ? 0 : (int)FindValue(instance.TapSpeedup, _length);

    public static int TapSpeedUpTime(long _length, DatabaseEntry _entry)
    {
        var time = TapSpeedUpTime(_length);
        return instance != null && FindFormula(instance.TapSettingsExpressions, _entry) is { } formula && formula.IsDefined()
            ? formula.EvaluateToInt(new("X", time))
            : time;
    }

    public static double GetFinalPrice(ItemData _item) => PriceMultiplier.GetValue(_item);
    public static double GetFinalExp(ItemData _item) => ExpMultiplier.GetValue(_item);
    public static int GetFinalTime(ItemData _item) => TimeMultiplier.GetValue(_item);

    /// <summary>Drops all modifiers that were registered before.</summary>
    protected override void WhenEnabled()
    {
        instance = this;
        var items = ItemDatabase.EnumerateEntries().ToList();
        PriceMultiplier.Init(items.ConvertAll(static item => (item.ID, item.BasicPrice)));
        TimeMultiplier.Init(items.ConvertAll(static item => (item.ID, item.BasicTime)));
        ExpMultiplier.Init(items.ConvertAll(static item => (item.ID, item.ExpOnUse)));
    }

    static void SetHook(out SpeedUpPriceDelegate hook, SpeedUpPriceDelegate handlers)
    {
        hook = handlers;
        PriceCalculationModified?.Invoke();
    }

    static double Hooked(SpeedUpPriceDelegate hook, double price)
    {
        hook?.Invoke(ref price);
        return price;
    }

    static double FindValue(List<ValuePrice> table, double value)
    {
        if (value <= 0 || table.Count == 0)
            return 0;
        var index = 0;
        while (index < table.Count - 1 && table[index].Value < value)
            index++;
        var row = table[index];
        return row.Expression.IsDefined()
            ? row.Expression.Evaluate(new("L", Player.Current == null ? 1 : Player.Current.level), new("V", value))
            : row.Price;
    }

    static Expression FindFormula(ExpressionBySettings[] rows, DatabaseEntry entry)
    {
        if (entry != null)
            foreach (var row in rows)
                if (row.Entry.Entry is var example && example != null && example.Settings == entry.Settings)
                    return row.Expression;
        return null;
    }

    /// <summary>A row of a price table. Rows are listed in ascending order, and the last one also holds for everything above it.</summary>
    public class ValuePrice
    {
        [Description("the row holds up to this many seconds or coins")] public int Value;
        public int Price;
        [Description("replaces Price; L is the player's level, V the seconds or coins")] public Expression Expression = new();
    }

    public class ExpressionBySettings
    {
        [Description("any entry of the category, such as EntityDatabase/bakery")] public DatabaseEntry.Reference Entry;
        public Expression Expression = new();
    }
}
