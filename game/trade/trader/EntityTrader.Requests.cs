namespace Vantor.Game;

// Two ways to get one particular item: a request for the next stock, and a search during a hire contract.
public partial class EntityTrader
{
    [Description("the price of the first, second and later requests of a day; the last one repeats")]
    public ItemLight[] RequestPrices = [];

    [Description("how many offers of a requested item the next stock holds; other items cannot be requested")]
    public CountByTag RequestGetCount = new();

    public HirePrice[] HirePrices = [];

    [Description("the seconds between two searches")]
    public int SearchTimeout = 3600;

    [Description("the range of the amount for each offer that a search finds")]
    public IntPair[] searchItemCount = [];

    [Description("the factor on those amounts; P is the item's basic price")]
    public Expression searchItemCountKoef = new("clamp(5-(P-11)*0.1,1,5)");

    [Description("the range of the factor on the basic price of found offers")]
    public FloatPair foundItemPrices = new(2, 2.5f);

    readonly OfToday<int> requestsMade = new();
    Moment contractEnd, nextSearch;

    public event Action OnHired;

    public ItemData ItemRequested { get; set; }

    public long ContractEndTime { get => contractEnd; private set => contractEnd = value; }

    public long NextSearchTime { get => nextSearch; private set => nextSearch = value; }

    /// <summary>The offers of the last search, or null.</summary>
    public ItemFlagged[] FoundItems { get; private set; }

    public bool IsHired => Clocks.time < ContractEndTime;

    public bool IsSearchAvailable => NextSearchTime < Clocks.time;

    /// <summary>Null while an item is requested, because changing the request is free.</summary>
    public Item GetRequestPrice() =>
        ItemRequested != null || RequestPrices.Length == 0 ? null : RequestPrices[Math.Min(requestsMade.Value, RequestPrices.Length - 1)].AsItem;

    /// <summary>Returns whether the request stands now. The player may first be asked about its price.</summary>
    public bool Request(ItemData _item, Action _onRequested = null)
    {
        if (RequestGetCount.GetByItem(_item) <= 0)
        {
            Messages.Show(Language.Get("cantrequest", _item.ObjectName.CapitalLocalize()), 2.5f);
            return false;
        }
        if (GetRequestPrice() is not { } price)
            Accept();
        else
            Pay(price, () =>
            {
                requestsMade.Value++;
                Accept();
            });
        return ItemRequested == _item;

        void Accept()
        {
            ItemRequested = _item;
            _onRequested?.Invoke();
        }
    }

    /// <summary>A contract that is bought while one runs extends it.</summary>
    public void Hire(HirePrice _contract) => Pay(_contract.Price, () =>
    {
        ContractEndTime = Math.Max(ContractEndTime, Clocks.time) + _contract.Hours * 3600L;
        OnHired?.Invoke();
    });

    /// <summary>Returns null without a contract, or too soon after the last search.</summary>
    public ItemFlagged[] Search(ItemData _item)
    {
        if (!IsHired || !IsSearchAvailable)
            return null;
        var factor = searchItemCountKoef.Evaluate(new Expression.Arg("P", _item.BasicPrice));
        NextSearchTime = Clocks.time + SearchTimeout;
        return FoundItems = Array.ConvertAll(searchItemCount, range =>
            new ItemFlagged(_item, (int)MathF.Round((float)(range.GetRandom() * factor))) { PriceKoef = foundItemPrices.GetRandom() });
    }

    /// <summary>Buys a found offer, which ends the search.</summary>
    public void BuyHired(ItemFlagged _item)
    {
        if (!Inventory.CanAddItem(_item.id, _item.Count))
        {
            Inventory.StorageRequestUpgrade(_item);
            return;
        }
        Pay(_item.PriceItem, () =>
        {
            Inventory.AddItem(_item, ViewGameObject, ProcessMethod.NoCheck);
            FoundItems = null;
        });
    }
}
