/*
 * Shows the owned and needed count of an item and turns a shortage into a purchase. Init with an
 * Item runs the form with two counts, which passes through the colour form and then picks mode and
 * price from the counts; only after that is the purchase callback stored. A press of either button
 * runs BuyItem, which works with the Entry and initialCount that Init left.
 */
namespace Vantor.SDK;

/// <summary>An item cell with a button that buys what is missing for gems: `interface/buy-cell`.</summary>
public class BuyItemPrefab : MarkedItemPrefab
{
    public new enum ItemMode : byte
    {
        TaskComplete = 0,
        TaskNotComplete = 1,
        /// <summary>Money is missing: the button leads to the bank.</summary>
        Currency = 2,
        CantBuy = 3,
    }

    public Button BuyItemButton;
    [Description("a second button that does the same as BuyItemButton")] public Button BuyItemAltButton;
    public Text Price;

    double initialCount;
    SceneObject buyObject;
    Action onBuy;
    string paymentTag;

    public new ItemMode Mode
    {
        get => (ItemMode)base.Mode;
        set => SelectMode((int)value);
    }

    /// <param name="buyObject">Where the spent gems are shown.</param>
    public void Init(Item item, Action onBuy, SceneObject buyObject, string paymentTag = null)
    {
        if (item is null)
        {
            IsInitialized = true;
            return;
        }
        // Runs before the callback is stored, because showing another item clears onBuy, buyObject
        // and paymentTag.
        Init(item.Data, item.Count, OwnedCount(item.Data));
        (this.onBuy, this.buyObject, this.paymentTag) = (onBuy, buyObject, paymentTag);
    }

    public override void Init(ItemData entry, Color color, string text, bool isActive = true, bool useFontColorSettings = true)
    {
        // A redraw of the same item after an inventory update keeps its purchase details.
        if (entry != Entry)
            (initialCount, onBuy, buyObject, paymentTag) = (0, null, null, null);
        base.Init(entry, color, text, isActive, useFontColorSettings);
        ChooseMode(isActive);
    }

    public override void Init(ItemData entryData, double needed, double owned, bool isActive = true, bool useFontColorSettings = true)
    {
        base.Init(entryData, needed, owned, isActive, useFontColorSettings);
        initialCount = needed;
        // Replaces the mode that the colour form chose from isActive and the former initialCount.
        ChooseMode(owned >= needed);
    }

    /// <summary>
    /// For items other than money the owned count is read anew, so a press does nothing once it
    /// reaches initialCount.
    /// </summary>
    public void BuyItem()
    {
        if (Entry == null)
            return;
        if (Entry.Settings.IsCurrency)
            Payment.ShowBank(EntryID, 0, buyObject, paymentTag);
        else if (OwnedCount(Entry) < initialCount)
            Payment.PurchaseShortage(new Item(Entry, initialCount), onBuy, null, buyObject, false, paymentTag);
    }

    public override void ShowMark(float delay)
    {
        Mode = ItemMode.TaskComplete;
        base.ShowMark(delay);
    }

    protected override void HideMarks()
    {
        base.HideMarks();
        Mode = ItemMode.CantBuy;
    }

    protected override void WhenCreated()
    {
        base.WhenCreated();
        foreach (var button in new[] { BuyItemButton, BuyItemAltButton })
            if (button != null)
                button.Clicks.Add(BuyItem);
    }

    void ChooseMode(bool isComplete)
    {
        Mode = isComplete ? ItemMode.TaskComplete
            : Entry == null ? ItemMode.CantBuy
            : Entry.Settings.IsCurrency ? ItemMode.Currency
            : Entry.BasicPrice > 0 ? ItemMode.TaskNotComplete : ItemMode.CantBuy;
        // Prices only the missing part: 5 needed and 2 owned price 3, while 7 owned price 0. Money
        // leaves the label as it was.
        if (Price != null && Entry != null && !Entry.Settings.IsCurrency)
            Price.text = GamePricing.ItemPrice(new Item(Entry, Math.Max(initialCount - OwnedCount(Entry), 0))).ToStringShortened();
    }
}
