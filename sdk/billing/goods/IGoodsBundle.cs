namespace Vantor.SDK;

/// <summary>Something that the store sells.</summary>
public interface IGoodsBundle : IPricedBundle
{
    /// <summary>0 for a consumable, 1 for something that is bought for good, 2 for a subscription.</summary>
    int ProductType { get; }

    /// <summary>The id with the payment suffix of the build.</summary>
    string GetShopTag();

    void SetPrice(float price);
    string GetPriceText();
    void SetPriceText(string text);
    void SetCurrency(string currency);
    bool CanPurchase();
    bool IsAvailable() => true;
    void SetCanPurchase(bool canPurchase);
    bool IsSubscribe();
    int GetSubscribeTime();

    /// <summary>Grants the bundle without any payment. To sell it, call <see cref="GoodsController.Purchase"/>.</summary>
    void Purchase();

    /// <summary>Sets the end of what the bundle grants for a time.</summary>
    void SyncTimer(long endTime);
}
