namespace Vantor.Game;

/// <summary>Shows what a special offer holds, its old and new price, and the time that is left.</summary>
public class SpecialOfferView : LimitedOfferView<SpecialOffer>, IViewModel
{
    [Stored] Button purchaseButton;
    [Stored] Text oldPrice, newPrice, discountText;
    [Stored] string discountPattern = "-{0}%";
    [Stored, Description("the key of the text for an offer without a discount")] string discountReplaceText = "sale_off";
    [Stored] ItemPrefab mainItem;
    [Stored] UITimeSlider timer;
    [Stored, Description("shows the items, and then the boxes")] GUIList items;

    public BDList<EffectData> BundleEffects { get; } = new();
    public BDList<TaskData> BundleTasks { get; } = new();

    /// <summary>Without the main item.</summary>
    public BDList<Item> BundleItems { get; } = new();

    public override void Init(ILimitedOffer offer)
    {
        base.Init(offer);
        var (goods, sale) = ((GoodsData)this.offer.MainBundle, this.offer.SaleAmount);
        oldPrice.SceneObject.SetActive(sale > 0);
        (oldPrice.text, newPrice.text) = (this.offer.BaseBundle?.GetPriceText() ?? "", goods.GetPriceText());
        discountText.text = sale is >= 1 and <= 100 ? string.Format(discountPattern, sale) : discountReplaceText.Localize();
        timer.Set(this.offer.SecondsLeft, this.offer.OfferTime, true);
        Clocks.OnTick += OnTick;
        BundleEffects.Replace(goods.GetEffects());
        var boxes = new List<TaskData>();
        goods.GetTriggers().ForEach(trigger => boxes.AddRange(trigger.GetLootboxTasks));
        BundleTasks.Replace(boxes);
        ShowItems(goods.GetItems().ConvertAll(static item => new Item(item.Data, Math.Truncate(item.Count))), boxes);
    }

    public override void Deinit()
    {
        Clocks.OnTick -= OnTick;
        base.Deinit();
    }

    protected override void WhenCreated()
    {
        base.WhenCreated();
        purchaseButton.Clicks.Add(Buy);
    }

    void ShowItems(List<Item> goods, List<TaskData> boxes)
    {
        if (goods.Count > 0 && offer.IsFirstItemMain && mainItem != null)
        {
            mainItem.Init(goods[0]);
            goods.RemoveAt(0);
        }
        BundleItems.Replace(goods);
        if (items == null)
            return;
        items.Clear();
        var number = 0;
        ItemPrefab NextCell()
        {
            var cell = items.GetItem<ItemPrefab>();
            cell.index = ++number;
            return cell;
        }
        goods.ForEach(item => NextCell().Init(item.Data, item.Count.ToString(CultureInfo.InvariantCulture)));
        boxes.ForEach(box => NextCell().Init(box.Icon, null, false));
    }

    void OnTick() => timer.Set(offer.SecondsLeft, offer.OfferTime, false);

    void Buy()
    {
        // The window still takes taps while it fades out after a purchase.
        if (offer?.MainBundle is { } bundle)
            GoodsController.Purchase(bundle.GetShopTag());
        else if (SceneObject.GetAbove<WindowBase>() is var window && (window == null || window.IsOpened))
            EngineLog.Error("Special offer is null", this);
    }
}
