namespace Vantor.Game;

/// <summary>The steps that all buttons which sell a lootbox have in common.</summary>
static class LootboxPurchase
{
    const float MessageSeconds = 2.5f;

    /// <summary>The lootbox's id is also its owner's, so that a row of <see cref="LootboxData.characters"/> can name its presenter.</summary>
    public static bool Open(int lootboxId, Action onCollected = null) =>
        new LootboxBuilder(lootboxId).SetOwnerId(lootboxId).SetCollectedCallback(onCollected).TryOpen();

    /// <summary>Takes no price for a lootbox that could not be opened.</summary>
    public static void Pay(int lootboxId, Item price, string paymentTag, Action onPaid)
    {
        if (LootboxData.GetLootboxRecord(lootboxId) != null)
            Payment.Pay(price, onPaid, null, null, paymentTag);
    }

    public static void ShowVideo(string adsTag, Action onWatched) => AdsVantor.ShowRewardVideo(isWatched =>
    {
        if (isWatched)
            onWatched();
        else
            SoaringText.Show("ads_skipped".Localize(), MessageSeconds);
    }, adsTag);
}
