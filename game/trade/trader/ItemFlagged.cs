namespace Vantor.Game;

/// <summary>An offer of a trader.</summary>
public class ItemFlagged : Item
{
    public ItemFlagged() { }

    public ItemFlagged(int id, double count) : base(id, count) { }

    public ItemFlagged(Item item) : base(item) { }

    public ItemFlagged(ItemData data, int count) : base(data, count) { }

    public double BuyCount { get; set; }

    public float PriceKoef { get; set; } = 1;

    /// <summary>When it is set, it replaces the price that <see cref="PriceKoef"/> gives.</summary>
    public ItemDynamic FormulaPrice { get; set; }

    /// <summary>The player pays by watching a video.</summary>
    public bool IsAdsMode { get; set; }

    public string AdTag { get; set; } = "";

    /// <summary>The amount that is left. Read as an <see cref="Item"/>, the offer has its full count.</summary>
    public new double Count => base.Count - BuyCount;

    public bool IsBought => BuyCount >= base.Count;

    /// <summary>The price of all that is left.</summary>
    public Item PriceItem => FormulaPrice is not null
        ? FormulaPrice.AsItem(new("L", Player.Current.level), new("C", BuyCount))
        : new Item(Coin, Math.Max(Math.Max(1, Count), Math.Round(Count * Data.BasicPrice * PriceKoef)));

    public override JsonObject Serialize()
    {
        var data = base.Serialize();
        (data["k"], data["bc"]) = (PriceKoef, BuyCount);
        if (FormulaPrice is not null)
            (data["fid"], data["fcf"]) = (FormulaPrice.Id, FormulaPrice.CountFormula);
        data["ad"] = IsAdsMode;
        return data;
    }

    public override void Deserialize(JsonObject _data)
    {
        base.Deserialize(_data);
        PriceKoef = _data.Get("k", 1f);
        // Older saves only tell whether it was bought.
        BuyCount = Math.Round(_data.Get("bc", _data.Get("b", false) ? base.Count : 0));
        if (_data.ContainsKey("fid"))
            FormulaPrice = new ItemDynamic(_data.Get("fid", -1), _data.Get("fcf", "1"));
        IsAdsMode = _data.Get("ad", false);
    }
}
