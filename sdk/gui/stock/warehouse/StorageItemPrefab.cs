/*
 * Shows one good in a pooled list and sells it from its cell. OnShow reads the element in Data,
 * fills the bound values and subscribes to inventory changes and selections; OnHide and
 * WhenDestroyed end the subscriptions. Pressing starts a coroutine that sells at each step or
 * counts sellingAmount up, and in the second case the release sells that amount. IsHolding ties
 * the steps together: whatever clears it first also keeps the later release from selling.
 */
namespace Vantor.SDK;

/// <summary>
/// One good in a warehouse list. The pointer events of its sell control call the three hold methods: a tap sells one unit, and holding counts the
/// amount up.
/// </summary>
public class StorageItemPrefab : ItemPrefab, IPooledScrollPanelItem, IViewModel
{
    public enum Modes { Default = 0, Selected = 1 }

    public enum SellModes { NoSell = 0, CanSell = 1 }

    [Stored, Description("the shortest step while the control is held, in seconds")] float minHoldWaitTime = 0.15f;
    [Stored, Description("the first and longest step")] float maxHoldWaitTime = 0.3f;
    [Stored, Description("how much shorter each step is than the one before")] float holdTimeDecreasingStep = 0.03f;
    [Stored, Description("sells one unit at each step, instead of counting up and selling on release")] bool sellWhileHold;
    [Stored, Description("what a sale pays; left out, coins")] ItemData sellCurrency;
    [Stored, Sound, Description("heard when the amount counts up")] string countSound = "";

    UIStorageCategoriesAndItems storageItems;
    IItem shownItem;
    Coroutine holdRoutine;
    double sellingAmount = 1;
    Info data;

    public BDSprite SellCurrencyIcon { get; } = new();
    public BDItem Item { get; } = new();
    public BDString Name { get; } = new();
    public BDString Price { get; } = new();
    public BDString Count { get; } = new();
    public BDString SellingAmountText { get; } = new();
    public BDSprite Icon { get; } = new();
    public BDEnum<Modes> Mode { get; } = new();
    public BDEnum<SellModes> SellMode { get; } = new();
    public BDBool IsHolding { get; } = new();

    /// <summary>Whether a goal, such as the next step of a room, needs this good.</summary>
    public BDBool IsWanted { get; } = new();

    public BDAction Selection { get; } = new();
    public new BDAction ShowHint { get; } = new();

    public ItemData SellCurrency => sellCurrency != null ? sellCurrency : ItemDatabase.Instance.basicCurrency;

    public double SellingAmount
    {
        get => sellingAmount;
        set
        {
            // The field is set first because SellingPrice reads it. Count must already have its
            // text, which is why Fill sets the amount last: 3 chosen of 12 reads 3/12.
            sellingAmount = value;
            SellingAmountText.Value = $"{value}/{Count.Value}";
            Price.Value = $"{SellingPrice}";
        }
    }

    public object Data
    {
        get => data;
        // A value of another type becomes null, and OnShow then leaves the cell as it is.
        set => data = value as Info;
    }

    double SellingPrice => GamePricing.ItemPrice(new Item(Entry, sellingAmount));

    public void Init(IItem item, UIStorageCategoriesAndItems storageItems)
    {
        if (storageItems == null)
            return;
        // Must come before the field changes, since Unsubscribe uses the old storageItems.
        // Otherwise a reused cell would keep listening to its former window, or listen twice to
        // the same one.
        Unsubscribe();
        this.storageItems = storageItems;
        shownItem = item;
        Fill();
        storageItems.OnItemSelect += CheckSelectionMode;
        PlayerItems.OnGlobalItemsUpdate += OnItemsChanged;
    }

    public void OnShow()
    {
        if (data != null)
            Init(data.Item, data.StorageItems);
    }

    public void OnHide() => Unsubscribe();

    public void SellByClick() => SellItem();

    /// <summary>Does nothing when the player lacks the goods or has no room for the payment.</summary>
    public void SellItem()
    {
        var inventory = PlayerItems.Current;
        // Both values are fixed before the inventory changes. An update of this good runs Fill,
        // which puts the amount back to 1, and a payment worked out afterwards would cover one
        // unit only.
        var (goods, payment) = (new Item(Entry, sellingAmount), new Item(SellCurrency, SellingPrice));
        // Room for the payment is tested before the goods go, so a full storage costs the player
        // nothing. The payment is added only when the removal succeeded, and it needs no second
        // check.
        if (inventory.CanAddItem(payment.id, payment.Count) && inventory.RemoveItem(goods, SceneObject))
            inventory.AddItem(payment, SceneObject, ProcessMethod.NoCheck);
    }

    public void StartHoldSellRoutine()
    {
        // Stops a routine that is still running, so that two never count at once. The flag has to
        // be set before the new routine starts, because its loop ends when the flag is false.
        ResetHold();
        IsHolding.Value = true;
        SellingAmount = 1;
        holdRoutine = StartCoroutine(HoldSellRoutine());
    }

    /// <summary>A hold that was cancelled, or ended by a change of the good, sells nothing.</summary>
    public void StopHoldSellRoutine()
    {
        // Read before ResetHold clears the flag. With sellWhileHold the steps do the selling, so
        // the release adds no sale.
        var sells = IsHolding.Value && !sellWhileHold;
        ResetHold();
        if (sells)
            SellItem();
    }

    public void CancelHoldSellRoutine()
    {
        // Without a running hold the chosen amount stays untouched.
        if (!IsHolding.Value)
            return;
        ResetHold();
        SellingAmount = 1;
    }

    public void ResetHold()
    {
        // Clearing the flag would not be enough: after its wait, the routine takes one more step
        // before it tests the flag again.
        this.StopCoroutine(ref holdRoutine);
        IsHolding.Value = false;
    }

    public void CheckSelectionMode(StorageItemPrefab storageItem)
    {
        // Each subscribed cell hears of the selection, so the tapped one lights up while the
        // others fall back to Default.
        Mode.Value = storageItem == this ? Modes.Selected : Modes.Default;
        SellingAmount = 1;
        ResetHold();
    }

    protected override void WhenDisabled()
    {
        base.WhenDisabled();
        // A cell that is switched off in mid-hold must not keep its flag, or a later release would
        // still sell.
        ResetHold();
    }

    protected override void WhenDestroyed()
    {
        base.WhenDestroyed();
        Unsubscribe();
    }

    void Fill()
    {
        // Calls the inherited overload with four parameters, not the Init above, so it makes no
        // subscriptions.
        Init(shownItem, false, true, true);
        // Without a current category the pattern does not match, and selling stays allowed.
        SellMode.Value = storageItems.CurrentCategory is { BlockSell: true } ? SellModes.NoSell : SellModes.CanSell;
        SellCurrencyIcon.Value = SellCurrency.Icon;
        Item.Value = shownItem;
        Name.Value = Entry.ObjectName;
        Count.Value = $"{shownItem.Count}";
        Icon.Value = Entry.Icon;
        IsWanted.Value = ItemTargets.Current != null && ItemTargets.Current.Contains(Entry);
        Mode.Value = Modes.Default;
        Selection.Value = () => storageItems.OnItemClick(this);
        ShowHint.Value = () => storageItems.OnShowHintClick(this);
        SellingAmount = 1;
    }

    IEnumerator HoldSellRoutine()
    {
        // With the default values the waits are 0.3, 0.27, 0.24, 0.21, 0.18 and then 0.15 seconds
        // for the rest of the hold. A release within the first 0.3 seconds comes before any step
        // and finds the amount at 1.
        for (var wait = maxHoldWaitTime; IsHolding.Value; wait = Math.Clamp(wait - holdTimeDecreasingStep, minHoldWaitTime, maxHoldWaitTime))
        {
            yield return Yield.Seconds(wait);
            if (sellWhileHold)
                SellItem();
            else if (SellingAmount < shownItem.Count)
                CountUp();
        }
    }

    void CountUp()
    {
        SellingAmount++;
        Sound.Play(countSound);
    }

    void OnItemsChanged(int id, double count, SceneObject source)
    {
        if (id != EntryID)
            return;
        Fill();
        // Fill has just put the amount back to 1, so a counting hold ends here and its release
        // sells nothing. With sellWhileHold the hold goes on, because its own sales change the
        // count of this good.
        if (!sellWhileHold)
            ResetHold();
    }

    void Unsubscribe()
    {
        // The event is static: a cell that stayed on it would be kept in memory and refilled while
        // hidden.
        PlayerItems.OnGlobalItemsUpdate -= OnItemsChanged;
        if (storageItems != null)
            storageItems.OnItemSelect -= CheckSelectionMode;
    }

    /// <summary>An element of the list. The item is the storage's own value, so its count is always the present one.</summary>
    public record Info(IItem Item, UIStorageCategoriesAndItems StorageItems);
}
