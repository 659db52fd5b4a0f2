namespace Vantor.SDK;

/// <summary>Lists items, with the owned counts or with buttons that buy what is missing when the record asks for that.</summary>
public class UIDialogItems : UIDialogList
{
    public override void Init(UIDialog owner, UIDialog.Data data)
    {
        var list = (UIDialog.ItemList)data;
        Begin(list.Message);
        foreach (var entry in list.Items ?? [])
            if (list is UIDialog.ItemListBuy offer)
                AddBuyCell(entry as Item ?? new Item(((IItem)entry).id, ((IItem)entry).Count), offer.PaymentTag);
            else if (entry is IItem item)
                Items.GetItem<ItemPrefab>().Init(item, list.ShowCurrentCount, true, list.ShowCurrentCount);
            else
                Items.GetItem<ItemPrefab>().Init(entry);
        FitView();
    }

    void AddBuyCell(Item item, string paymentTag)
    {
        var cell = Items.GetItem<BuyItemPrefab>();
        var buyer = Player.Current.SceneObject;
        cell.Init(item, () => cell.Init(item, null, buyer), buyer, paymentTag);
    }
}
