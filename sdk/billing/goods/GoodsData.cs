namespace Vantor.SDK;

/// <summary>A bundle of the catalogue. Its name is its id. Nothing of it is saved: what lasts is what its triggers did.</summary>
[AssetHome("databases/goods")]
public class GoodsData : DatabaseEntry<GoodsDatabase, GoodsData, GoodsDatabase.CategorySettings>, IGoodsBundle
{
    [Stored] float price;
    [Stored] BundleType bundleType;
    [Stored, Description("how many seconds a timed bundle is active")] int timer;
    [Stored] List<PlatformType> disableOnPlatforms = [];
    [Stored] StringLocale _name = new(), description = new();
    [Stored, Description("what it grants")] List<TriggerCallRecord> triggersList = [];
    [Stored, Description("what it grants for as long as it is active")] List<TriggerCallRecord> syncList = [];

    float priceLoaded = -1;
    string priceText;
    bool canPurchase;
    Moment endTime;

    public string ShopTag => $"{GetID()}.{BundleDataBilling.Current.PaymentSuffix}";
    public float PriceLocal => price;
    public string PriceText => string.IsNullOrEmpty(priceText) ? $"{GetPrice()} {Currency}" : priceText;
    public string Currency { get; private set; } = "";
    public BundleType GetBundleType => bundleType;
    public bool IsPermanent => bundleType is BundleType.Permanent or BundleType.WebSyncPermanent;
    public int Timer => IsPermanent ? int.MaxValue : bundleType is BundleType.Timer or BundleType.WebSyncTimer ? timer : (int)(endTime - Clocks.time);
    public int ProductType => bundleType == BundleType.WebSyncTimer ? 2 : bundleType == BundleType.WebSyncPermanent ? 1 : 0;

    /// <summary>Whether a bundle that is not <see cref="BundleType.Single"/> has been bought since the program started.</summary>
    public bool IsActive { get; private set; }

    public string Name => _name.Text;
    public string Description => description.Text;
    public bool IsEmpty => triggersList.Count + syncList.Count == 0;

    public string GetID() => ObjectName;
    public string GetShopTag() => ShopTag;
    public float GetPrice() => priceLoaded >= 0 ? priceLoaded : price;
    public void SetPrice(float price) => priceLoaded = price;
    public string GetPriceText() => PriceText;
    public void SetPriceText(string text) => priceText = text;
    public void SetCurrency(string currency) => Currency = currency;
    public bool CanPurchase() => canPurchase;
    public void SetCanPurchase(bool canPurchase) => this.canPurchase = canPurchase;
    public bool IsAvailable() => !disableOnPlatforms.Contains(CurrentBundle.platform);
    public bool IsSubscribe() => ProductType == 2;
    public int GetSubscribeTime() => bundleType == BundleType.WebSyncPermanent ? int.MaxValue : timer < 1 ? 0 : Timer;
    public List<TriggerData> GetTriggers() => triggersList.ConvertAll(static record => record.trigger.Entry);
    public int GetPower(int index) => triggersList[index].power;

    public List<Item> GetItems()
    {
        var items = new List<Item>();
        foreach (var record in triggersList)
            items.AddRange(record.trigger.Entry.GetItems(record.power));
        return items;
    }

    /// <summary>Each effect once, those that last with the bundle first.</summary>
    public List<EffectData> GetEffects()
    {
        var effects = new List<EffectData>();
        foreach (var record in (List<TriggerCallRecord>)[.. syncList, .. triggersList])
            foreach (var effect in record.trigger.Entry.GetEffects)
                effects.AddOnce(effect);
        return effects;
    }

    public void Purchase()
    {
        triggersList.ForEach(static record => record.Fire(1));
        syncList.ForEach(static record => record.Fire(1));
        if (bundleType == BundleType.Single)
            return;
        SyncTimer(Clocks.time + Timer);
        IsActive = true;
    }

    public void SyncTimer(long endTime)
    {
        this.endTime = endTime;
        syncList.ForEach(record => record.Sync(endTime));
    }

    /// <summary>Only the store can end a subscription, so this does nothing.</summary>
    public void UnSubscribe() { }
}
