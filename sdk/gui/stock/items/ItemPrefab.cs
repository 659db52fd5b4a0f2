namespace Vantor.SDK;

/// <summary>
/// The cell that shows an item: its icon with a count, or with the owned and the needed count. A tap opens the item's hint. Each Init replaces
/// everything that the cell showed before.
/// </summary>
public class ItemPrefab : IconPrefab, IPointerDown, IPointerUp, IPointerClick, IBindableViewModel<IItem>,
    IBindableViewModel<Union<DatabaseEntry, IItem>>
{
    const string UndefinedPaymentTag = "purchase_item_undefined";

    // With more digits than this only the needed count is shown.
    const int LongestPair = 6;

    [Description("what moves when the cell is dragged; left out, the icon")] public Transform ClickTarget;
    [Description("a tap opens the item's hint")] public bool showHint;
    [Description("the hint offers to buy what is missing")] public bool isPurchasable;
    [Stored, Description("names that purchase in the statistics")] string _paymentHintTag = UndefinedPaymentTag;
    [Stored, Description("the pattern of the label for the forms that take one, such as x{0}")] string mask = "";
    [Description("leads to where a missing item comes from")] public Button InstantShowButton;
    [Description("that button also shows when nothing is missing")] public bool ShowFulfilled;

    // The owned and needed display, and the inventory that keeps it up to date.
    ItemData currentItem;
    double currentItemOwned, currentItemNeeded;
    bool currentItemIsActive, currentUseFontColorSettings;
    PlayerItems followed;
    Color? colorBeforeDisplay;

    /// <summary>While it has a handler, a tap calls that instead of opening the hint.</summary>
    public event Action<ItemPrefab> OnTapCustom;

    /// <summary>Null in an empty cell.</summary>
    public ItemData Entry { get; protected set; }

    public int EntryID => Item.IdOf(Entry);

    /// <summary>How many of the item the player owned at the last Init.</summary>
    public BDNumber CountInStorage { get; } = new();

    public string Mask
    {
        get => mask;
        set => mask = value;
    }

    protected bool HasCustomTap => OnTapCustom != null;

    object IBindableViewModel.DataContext
    {
        get => DataContext;
        set => DataContext = value;
    }

    IItem IBindableViewModel<IItem>.DataContext
    {
        get => dataContext as IItem;
        set => DataContext = value;
    }

    Union<DatabaseEntry, IItem> IBindableViewModel<Union<DatabaseEntry, IItem>>.DataContext
    {
        get => dataContext is Union<DatabaseEntry, IItem> union ? union : default;
        set => DataContext = value;
    }

    public virtual void Reset() { }

    /// <summary>The form in which the others end.</summary>
    public virtual void Init(ItemData entry, Color color, string text, bool isActive = true, bool useFontColorSettings = true)
    {
        Show(entry, entry == null ? null : entry.Icon, text, isActive);
        if (useFontColorSettings)
            ExtendedChangeColor(color, Text);
    }

    public virtual void Init(ItemData entry, string text = null, bool isActive = true, bool useFontColorSettings = true) =>
        Init(entry, StandartColor, text, isActive, useFontColorSettings);

    /// <summary>Shows "owned/needed" in the good or the bad colour, and follows the inventory until the cell is switched off.</summary>
    public virtual void Init(ItemData entryData, double needed, double owned, bool isActive = true, bool useFontColorSettings = true)
    {
        EndDisplay();
        var plainColor = LabelColor;
        string ownedText = owned.ToStringShortened(), neededText = needed.ToStringShortened();
        var text = ownedText.Length + neededText.Length <= LongestPair ? $"{ownedText}/{neededText}" : neededText;
        Init(entryData, owned >= needed ? GoodColor : BadColor, text, isActive, useFontColorSettings);
        ShowSourceButton(needed > owned || ShowFulfilled);

        (currentItem, currentItemOwned, currentItemNeeded) = (entryData, owned, needed);
        (currentItemIsActive, currentUseFontColorSettings) = (isActive, useFontColorSettings);
        colorBeforeDisplay = useFontColorSettings ? plainColor : null;
        followed = PlayerItems.Current;
        if (followed != null)
            followed.ItemsUpdatedEvent += OnItemsUpdate;
    }

    public virtual void Init(int itemId, string text = null, bool useFontColorSettings = true) =>
        Init(ItemDatabase.Get(itemId), text, true, useFontColorSettings);

    /// <param name="showWithOwnedCount">Shows the amount as needed, after the count that the player owns.</param>
    public void Init(IItem item, bool showWithOwnedCount = false, bool isActive = true, bool useFontColorSettings = true) =>
        Init(item?.Data, item?.Count ?? 0, showWithOwnedCount, isActive, useFontColorSettings);

    public void Init(ItemData itemData, double count, bool showWithOwnedCount = false, bool isActive = true, bool useFontColorSettings = true)
    {
        EndDisplay();
        if (itemData == null)
            Init(itemData, "?", isActive);
        else if (showWithOwnedCount)
            Init(itemData, count, OwnedCount(itemData), isActive, useFontColorSettings);
        else
            Init(itemData, LabelColor, count.ToStringShortened(), isActive, useFontColorSettings);
    }

    /// <summary>Puts the texts into the mask. Without a mask it shows the first.</summary>
    public void Init(ItemData entryData, string[] text, bool isActive = true, bool useFontColorSettings = true) =>
        Init(entryData, text.CountSafe() == 0 ? "" : ApplyMask(text), isActive, useFontColorSettings);

    /// <summary>Shows an item with another picture than its icon.</summary>
    public void Init(Sprite sprite, ItemData databaseEntry, string text = null, bool useFontColorSettings = true)
    {
        Show(databaseEntry, sprite, text, true);
        if (useFontColorSettings)
            ExtendedChangeColor(StandartColor, Text);
    }

    public override void Init(Sprite _sprite, string _text, bool _useFontColorSettings = false) => Init(_sprite, null, _text, _useFontColorSettings);

    /// <summary>Does nothing for money.</summary>
    public virtual void ShowHint()
    {
        if (!showHint || Entry == null || Entry.Settings.IsCurrency)
            return;
        var hint = CreateHint(Entry);
        if (ItemSources.CanShow(Entry))
            hint.buttons = [ItemSources.CreateButton(Entry)];
        if (ItemSources.CanGet(Entry) && isPurchasable && currentItem == Entry && currentItemNeeded > currentItemOwned)
            OfferPurchase(ref hint, new Item(Entry, currentItemNeeded - currentItemOwned));
        GUIController.ShowHint(Transform, hint);
    }

    public virtual void HideHint() => WindowBase.Close<UIItemHint>();

    public virtual void OnPointerDown(PointerEvent eventData) { }

    public virtual void OnPointerUp(PointerEvent eventData) { }

    public virtual void OnPointerClick(PointerEvent eventData)
    {
        if (!Active || eventData.Dragging || eventData.Entered == null || eventData.Pressed == null
            || !eventData.Entered.Transform.IsChildOf(eventData.Pressed.Transform))
            return;
        if (OnTapCustom != null)
            OnTapCustom(this);
        else
            ShowHint();
    }

    public void PlayAnimation(string name)
    {
        if (ItemAnim != null)
            ItemAnim.Play(name);
    }

    public void ShowItemSource() => ItemSources.Show(Entry);

    protected static double OwnedCount(ItemData item) => item == null || PlayerItems.Current == null ? 0 : PlayerItems.Current.ItemCount(item);

    /// <summary>A hint with the item's name, its description, the picture of its source, and the time until one comes back by itself.</summary>
    protected static HintData CreateHint(ItemData item)
    {
        item.GetDecription(ItemDescription.Type.info, out var text, out var icon);
        var hint = new HintData { targetItem = item, title = item.ObjectName, description = text, icon = icon, flags = [HintFlags.CleanDescription] };
        if (ItemRegenerators.Current != null && ItemRegenerators.Current.GetDataForItem(item).IsActive)
            hint.timer = () => Clocks.time + ItemRegenerators.Current.GetDataForItem(item).SecondsTill;
        return hint;
    }

    /// <summary>Hides what a derived cell added to the former item. Every Init calls it.</summary>
    protected virtual void HideMarks() { }

    protected string ApplyMask(params string[] values)
    {
        if (string.IsNullOrEmpty(mask))
            return values[0];
        var text = mask;
        for (var i = 0; i < values.Length; i++)
            text = text.Replace($"{{{i}}}", values[i]);
        return text;
    }

    protected override void ApplyDataContext(object _data)
    {
        if (_data is Union<DatabaseEntry, IItem> { Index: 0 } union)
            Init(union.Value0 == null ? null : union.Value0.Icon, null, false);
        else if (_data is Union<DatabaseEntry, IItem> amount)
            Init(amount.Value1);
        else if (_data is null or IItem)
            Init((IItem)_data);
        else
            base.ApplyDataContext(_data);
    }

    protected override void WhenCreated()
    {
        base.WhenCreated();
        if (ClickTarget == null)
            ClickTarget = Image.Transform;
        if (InstantShowButton != null)
            InstantShowButton.Clicks.Add(ShowItemSource);
    }

    protected override void WhenDisabled()
    {
        base.WhenDisabled();
        StopFollowing();
    }

    Color LabelColor => Text == null ? Color.White : Text.Color;

    void Show(ItemData entry, Sprite icon, string text, bool isActive)
    {
        EndDisplay();
        base.Init(icon, text, false);
        // An image without a sprite would draw a white square.
        Image.Enabled = icon != null;
        if (Text != null)
            Text.text = text ?? "";
        Active = isActive;
        Entry = entry;
        ShowSourceButton(ShowFulfilled);
        CountInStorage.Value = OwnedCount(entry);
        HideMarks();
    }

    void ShowSourceButton(bool isShown)
    {
        if (InstantShowButton != null)
            InstantShowButton.SceneObject.SetActive(isShown);
    }

    void OfferPurchase(ref HintData hint, Item missing)
    {
        List<Item> price = [Payment.GemPrice([missing])];
        var tag = string.IsNullOrEmpty(_paymentHintTag) ? UndefinedPaymentTag : _paymentHintTag;
        hint.purchasePrice = price;
        hint.purchaseAction = () => Payment.Pay(price, () => PlayerItems.Current.AddItem(missing, SceneObject, ProcessMethod.NoCheck), null,
            SceneObject, tag, tag);
    }

    void OnItemsUpdate(int id, double count)
    {
        // A cell that was filled but never switched on is destroyed without a callback.
        if (this == null)
            StopFollowing();
        // A window that closes after a payment must not say that now the player has too little.
        else if (followed != null && id == Item.IdOf(currentItem) && SceneObject.GetAbove<WindowBase>() is not { isClosing: true })
            Init(currentItem, currentItemNeeded, OwnedCount(currentItem), currentItemIsActive, currentUseFontColorSettings);
    }

    void EndDisplay()
    {
        StopFollowing();
        currentItem = null;
        if (colorBeforeDisplay is { } color)
            ExtendedChangeColor(color, Text);
        colorBeforeDisplay = null;
    }

    void StopFollowing()
    {
        if (followed != null)
            followed.ItemsUpdatedEvent -= OnItemsUpdate;
        followed = null;
    }
}
