namespace Vantor.SDK;

/// <summary>A number that grows with a level that the player buys step by step. Its owner saves it.</summary>
public class UpgradeableValue : ISerializable<JsonObject>
{
    [Stored] int level;
    [Stored] int maxLevel = 100;
    [Stored, Description("the value at level 0")] double valueBase;
    [Stored, Description("what each level adds")] double valueIncrement;
    [Stored, Description("the value as a formula of the level LVL")] Expression valueExpression = new("30 + LVL * 10");
    [Stored, Description("the formula counts instead of base and increment")] bool useExpression;
    [Stored] string paymentTag = "storage";

    [Description("the price bands in ascending order; the price grows by a band's items with each level in it")]
    public List<UpgradeItemsLevel> UpgradeItems = [];

    public UpgradeableValue() { }

    public UpgradeableValue(UpgradeableValue _source, int _level, bool _deepCopy = false)
    {
        (level, maxLevel, valueBase, valueIncrement) = (_level, _source.maxLevel, _source.valueBase, _source.valueIncrement);
        (useExpression, valueExpression.Formula) = (_source.useExpression, _source.valueExpression.Formula);
        UpgradeItems = _deepCopy ? _source.UpgradeItems.ConvertAll(static band => band.Clone()) : _source.UpgradeItems;
    }

    /// <summary>A level was bought. The argument is the new level.</summary>
    public event Action<int> OnUpgrade;

    public int Level
    {
        get => level;
        set => level = value;
    }

    public int MaxLevel => maxLevel;
    public string PaymentTag => paymentTag;
    public double Value => SizeAtLevel(level);
    public double NextValue => SizeAtLevel(level + 1);
    public bool CanUpgrade => level < maxLevel;

    public static implicit operator double(UpgradeableValue _value) => _value.Value;

    public double SizeAtLevel(int _level) => useExpression ? valueExpression.EvaluateToInt(new("LVL", _level)) : valueBase + valueIncrement * _level;

    public List<Item> UpgradePrice() => UpgradePrice(level);

    /// <summary>The price of leaving that level, or null if there are no price bands.</summary>
    public List<Item> UpgradePrice(int _level)
    {
        if (UpgradeItems.Count == 0)
            return null;
        var price = new List<Item>();
        var top = _level;
        var hasBand = false;
        for (var i = UpgradeItems.Count - 1; i >= 0; i--)
        {
            var band = UpgradeItems[i];
            var levels = top - band.Level + 1;
            top = Math.Min(_level, band.Level - 1);
            if (levels < 1 || (hasBand && !band.Inherited))
                continue;
            hasBand = true;
            foreach (var item in band.UpgradeItems)
                price.AddItem(new Item(item.id, item.Count * levels));
        }
        return price;
    }

    /// <summary>Buys the next level. The caller tests <see cref="CanUpgrade"/>. Without price bands it declines.</summary>
    public void TryUpgrade(SceneObject _source, Action _onUpgrade = null, Action _onDecline = null, bool _showBuyDialog = true)
    {
        if (UpgradePrice() is not { } price)
        {
            _onDecline.Execute();
            return;
        }
        Payment.Pay(price, () =>
        {
            level++;
            OnUpgrade?.Invoke(level);
            _onUpgrade.Execute();
        }, _onDecline, _source, _showBuyDialog, DisplayType.Normal, paymentTag);
    }

    public JsonObject Serialize() => new() { ["l"] = level };

    public void Deserialize(JsonObject _data) => level = _data.Get("l", 0);

    public override string ToString() => Value.ToStringShortened();

    public class UpgradeItemsLevel
    {
        [Description("the first level of the band")] public int Level;
        [Description("the band still counts when a higher one applies")] public bool Inherited = true;
        public List<ItemLight> UpgradeItems = [];

        internal UpgradeItemsLevel Clone() =>
            new() { Level = Level, Inherited = Inherited, UpgradeItems = UpgradeItems.ConvertAll(static item => new ItemLight(item.Data, item.Count)) };
    }
}
