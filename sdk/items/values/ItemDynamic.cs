namespace Vantor.SDK;

/// <summary>An amount whose count is a formula. Designers write `coin L * 10`.</summary>
public class ItemDynamic : IMadeFromText
{
    [Stored("item"), Id(typeof(ItemDatabase))] public int id = -1;
    public Expression Count = new("1");

    public ItemDynamic() { }

    public ItemDynamic(int _id, string _pCount) => (id, CountFormula) = (_id, _pCount);

    public ItemDynamic(int _id, double _pCount = 1) : this(_id, AsFormula(_pCount)) { }

    public ItemDynamic(ItemDynamic _item) : this(_item?.Data, _item is null ? "1" : _item.CountFormula) { }

    public ItemDynamic(ItemData _data, string _count) : this(Item.IdOf(_data), _count) { }

    public static ItemData Experience => Item.Experience;
    public static ItemData Coin => Item.Coin;
    public static ItemData Gem => Item.Gem;
    public static int ExperienceID => Item.ExperienceID;
    public static int CoinID => Item.CoinID;
    public static int GemID => Item.GemID;

    public int Id => id;

    public ItemData Data
    {
        get => Item.Get(id);
        set => id = Item.IdOf(value);
    }

    public Sprite Icon => Data == null ? null : Data.Icon;
    public string Name => Item.NameOf(Data, id);

    public string CountFormula
    {
        get => Count.Formula;
        set => Count.Formula = value;
    }

    public static ItemData Get(int id) => Item.Get(id);

    public static explicit operator ItemDynamic(Item item) => new(item.id, item.Count);

    /// <summary>Compares only the kinds. A value without a definition equals null.</summary>
    public static bool operator ==(ItemDynamic f1, ItemDynamic f2) => f1?.Data == f2?.Data;
    public static bool operator !=(ItemDynamic f1, ItemDynamic f2) => !(f1 == f2);

    public static bool IsIdentical(ItemDynamic _first, ItemDynamic _second) => ReferenceEquals(_first, _second)
        || (_first is not null && _second is not null && _first.id == _second.id && _first.CountFormula == _second.CountFormula);

    public static ItemDynamic[] AsItemsDynamic(Item[] array) => array?.Select(static item => (ItemDynamic)item);

    public static Item[] AsItems(ItemDynamic[] array, params Expression.Arg[] args) => array?.Select(item => item.AsItem(args));

    /// <summary>The formula's value as a whole number; halves go to the even neighbour.</summary>
    public double GetCount(params Expression.Arg[] args) => Math.Round(Count.Evaluate(args));

    public void SetCount(double count) => CountFormula = AsFormula(count);

    public double GetWeight(params Expression.Arg[] args) => ItemData.WeightGet(Data, GetCount(args));

    public bool GotArgument(string _name) => Count.GotArgument(_name);

    public Item AsItem(params Expression.Arg[] args) => new(Data, GetCount(args));

    public ItemDynamic Clone() => new(this);

    public override bool Equals(object obj) => obj is null or ItemDynamic && this == (ItemDynamic)obj;
    public override int GetHashCode() => id;
    public override string ToString() => Name + " x" + CountFormula;

    // Formulas have a decimal point in every culture, and no exponent.
    internal static string AsFormula(double number) => number.ToString("0.###############", CultureInfo.InvariantCulture);

    void IMadeFromText.MakeFromText(string text)
    {
        (id, var formula) = ItemText.Split(text);
        ((IMadeFromText)Count).MakeFromText(formula);
    }
}
