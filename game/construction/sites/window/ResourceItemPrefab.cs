namespace Vantor.Game;

/// <summary>One item of a site's price, with a button that hands it in. In the mask, {0} is a colour, {1} what is there and {2} what is needed.</summary>
public class ResourceItemPrefab : ItemPrefabCustom
{
    public enum BuyButtonModes
    {
        Deposit = 0,
        Completed = 1,
        BuyItems = 2,
        BuyCoins = 3,

        /// <summary>All that the site needs is there, so the window's own button hands it in. A layout without this mode shows the first one.</summary>
        Ready = 4,
    }

    [Stored] string paymentTag = "construct";
    [Stored] bool badColorOnNotEnough;

    UIConstruction construction;

    public BDAction AddResource { get; } = new();
    public BDItem GemPrice { get; } = new();

    IConstructionSite Site => (construction != null ? construction : construction = SceneObject.GetAbove<UIConstruction>(true)).Site;

    protected override void ApplyDataContext(object _data)
    {
        if (_data is Item item)
            Init(item);
        else
            base.ApplyDataContext(_data);
    }

    /// <param name="held">The item, with the count that the player owns.</param>
    void Init(Item held)
    {
        Item.Value = held;
        if (Site?.Price.Find(held.IsSameType) is not { id: not -1 } needed)
        {
            Init(held.Icon, held.Data);
            return;
        }
        var deposited = Site.GetDeposited(held.id);
        var lacking = needed.Count - deposited - held.Count;
        var mode = deposited >= needed.Count ? BuyButtonModes.Completed
            : lacking > 0 ? held.id == SDK.Item.CoinID ? BuyButtonModes.BuyCoins : BuyButtonModes.BuyItems
            : construction.BuyButtonMode.Value == UIConstruction.BuyButtonModes.Deposit ? BuyButtonModes.Ready : BuyButtonModes.Deposit;
        var color = lacking <= 0 ? GoodColor : badColorOnNotEnough ? BadColor : StandartColor;
        Init(held.Icon, held.Data, mode == BuyButtonModes.Completed ? needed.Label
            : ApplyMask(ToHex(color), (deposited + held.Count).ToStringShortened(), needed.Label));
        if (mode == BuyButtonModes.BuyItems)
            GemPrice.Value = new Item(SDK.Item.GemID, GamePricing.ItemPrice(new Item(held.id, lacking)));
        AddResource.Value = Deposit;
        SetMode(mode.ToString());
    }

    static string ToHex(Color color) => ((Color32)color).ToString()[..6];

    void Deposit()
    {
        if (Site?.GetMissingItems().Find(item => item.id == EntryID) is { } missing)
            Site.Process.TryDepositItem(missing, SceneObject, paymentTag);
    }
}
