namespace Vantor.Game;

/// <summary>One lootbox on sale, with its price and the chances of its content.</summary>
public class UICollectionLootboxItem : GUIItem, IViewModel
{
    public enum CollectionLootboxMode
    {
        Ads = 0,
        Pay = 1,
        CannotPay = 2,
        AdsNotReady = 3,
    }

    ICollectionLootbox data;

    /// <summary>The price.</summary>
    public BDItem LootboxItem { get; } = new();

    public BDEnum<CollectionLootboxMode> ShowPriceMode { get; } = new();
    public BDAction Buy { get; } = new();
    public BDSprite LootboxIcon { get; } = new();
    public BDString Description { get; } = new();
    public BDNumber ItemDropCount { get; } = new();

    /// <summary>The chance of each group of the generator, in percent.</summary>
    public BDList<float> DropProbability { get; } = new();

    /// <summary>The icon of each group's first item, in the order of the chances.</summary>
    public BDList<Sprite> DropIcons { get; } = new();

    public void Init(ICollectionLootbox lootbox)
    {
        Init();
        data = lootbox;
        LootboxItem.Value = lootbox.Price;
        if (lootbox.Icon != null)
            LootboxIcon.Value = lootbox.Icon;
        Description.Value = lootbox.Description;
        Buy.Value = null;
        if (LootboxData.GetLootboxRecord(lootbox.LootboxId) != null)
        {
            var generator = LootboxData.GetRewardGenerator(lootbox.LootboxId);
            if (generator == null)
                return;
            ShowChances(generator);
        }
        if (lootbox.IsAds)
            ShowPriceMode.Value = AdsVantor.RewardVideoReady(lootbox.AdsTag) ? CollectionLootboxMode.Ads : CollectionLootboxMode.AdsNotReady;
        else
            ShowPriceMode.Value = PlayerItems.Current.CanRemoveItem(lootbox.Price) ? CollectionLootboxMode.Pay : CollectionLootboxMode.CannotPay;
        Buy.Value = Purchase;
    }

    public static bool TryBuyAndOpen(int lootboxId) => LootboxPurchase.Open(lootboxId);

    void Purchase()
    {
        var id = data.LootboxId;
        if (data.IsAds)
            LootboxPurchase.ShowVideo(data.AdsTag, () => TryBuyAndOpen(id));
        else
            LootboxPurchase.Pay(id, data.Price, "collection_" + LootboxController.GetLootboxName(id), () => TryBuyAndOpen(id));
    }

    // The generator gives a group's weight to each of its items, so a group with more items is drawn more often.
    void ShowChances(TaskData generator)
    {
        ItemDropCount.Value = TaskData.Calculate(generator.Settings.RewardSize);
        var groups = generator.RewardList.SourceList.FindAll(static group => group.GetItems().Count > 0);
        var weights = groups.ConvertAll(static group => group.Weight * group.GetItems().Count);
        var sum = 0d;
        foreach (var weight in weights)
            sum += weight;
        DropProbability.Value = [.. weights.ConvertAll(weight => (float)(weight * 100 / sum))];
        DropIcons.Value = [.. groups.ConvertAll(static group => group.GetItems()[0].Icon)];
    }
}
