namespace Vantor.SDK;

/// <summary>One way to subscribe.</summary>
public class SubscribeGood
{
    [Stored, Description("the same bundle for different platforms; the first that is available is sold")] GoodsData[] goodsData = [];

    GoodsData _good;

    public GoodsData[] GoodsData => goodsData;

    /// <summary>Null when this platform sells none of them.</summary>
    public GoodsData Good => _good != null ? _good : _good = Array.Find(goodsData, static goods => goods.IsAvailable());

    public void Subscribe()
    {
        if (Good != null)
            GoodsController.Purchase(Good.ShopTag);
    }
}
