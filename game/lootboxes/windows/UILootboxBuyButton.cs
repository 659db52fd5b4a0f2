namespace Vantor.Game;

/// <summary>Sells one more lootbox in the reward window.</summary>
public class UILootboxBuyButton : GUIItem, IViewModel
{
    const string PaymentTag = "collection_lootbox_reroll";

    [Stored, Description("the key of its text when it is the only offer")]
    string buyAnotherLocale = "";

    ICollectionLootbox current;
    UILootboxReward parent;

    // Null when it costs a video.
    Item price;

    public BDItem Price { get; } = new();
    public BDItem ReRollPrice { get; } = new();
    public BDSprite MainLootbox { get; } = new();
    public BDString Description { get; } = new();
    public BDEnum<UILootboxReward.OnOff> PriceMode { get; } = new();

    /// <param name="thisChest">It offers the lootbox that has just been opened, which may have a price of its own.</param>
    /// <param name="description">It shows its own text instead of the lootbox's.</param>
    public void Init(ICollectionLootbox item, UILootboxReward window, bool thisChest, bool description)
    {
        Init();
        (current, parent) = (item, window);
        Price.Value = item.Price;
        ReRollPrice.Value = item.PriceReRoll;
        var hasNewPrice = thisChest && item.PriceReRoll.Data != null && item.PriceReRoll.Count != item.Price.Count;
        PriceMode.Value = item.IsAds ? UILootboxReward.OnOff.Ads : hasNewPrice ? UILootboxReward.OnOff.NewPrice : UILootboxReward.OnOff.On;
        price = item.IsAds ? null : hasNewPrice ? item.PriceReRoll : item.Price;
        MainLootbox.Value = item.Icon;
        Description.Value = description ? buyAnotherLocale : item.Description;
    }

    public void PricedReRoll()
    {
        var id = current.LootboxId;
        if (price is null)
            LootboxPurchase.ShowVideo(current.AdsTag, () => OpenNext(id));
        else
            LootboxPurchase.Pay(id, price, PaymentTag, () => OpenNext(id));
    }

    // The window holds the new lootbox by the time it is asked to close, so it stays open and shows that one.
    void OpenNext(int lootboxId)
    {
        LootboxPurchase.Open(lootboxId);
        if (parent != null)
            parent.CollectAndClose();
    }
}
