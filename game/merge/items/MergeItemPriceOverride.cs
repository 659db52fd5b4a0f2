namespace Vantor.Game;

/// <summary>Prices a missing piece by its bubble price, if that is given in coins.</summary>
public class MergeItemPriceOverride : ItemPriceOverride
{
    public override double ItemPrice(ItemData _item)
    {
        var data = ElementDatabase.GetElementDataFromItemData(_item);
        return data != null && data.BubblePrice?.id == Item.CoinID ? data.BubblePrice.Count : -1;
    }
}
