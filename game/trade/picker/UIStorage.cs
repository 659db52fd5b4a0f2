namespace Vantor.Game;

/// <summary>Lists the goods of one storage at a time. Other windows open it to let the player pick an item, or an item and an amount.</summary>
public class UIStorage : EntityWindowBase
{
    const float FillSecondsAUnit = 0.2f, LongestFill = 2, UpdateSeconds = 3;

    [Description("the tabs; every storage needs one that has some of its items")]
    public StorageCategories[] Categories = [];

    [Stored] Button extendButton, leftButton, rightButton;
    [Stored, MayBeLeftOut] StorageLevelLock extendLock;
    [Stored, Description("a list of ItemPrefab")] GUIList items;
    [Stored, Description("a list of TabItem")] GUIList tabs;
    [Stored] Text storeName;
    [Stored] Image storeIcon;
    [Stored, Description("its modes are Browsing, Selecting and SingleSelecting")] ModeSwitcher storeModeSwitch;
    [Stored] UILoadGoods loadGoodsWindow;
    [Stored] UIValueSlider[] progressBars = [];
    [Stored, Description("its modes are Normal, Bigger and Unlimited")] ModeSwitcher _limitModeSwitcher;
    [Stored, MayBeLeftOut, Description("shows how much room the boost would add")] Text bonusSize;
    [Stored, MayBeLeftOut, Description("shown when the list is empty")] SceneObject emptyNote;
    [Stored, Description("browsing also lists goods that have run out")] bool showZeroCount;

    // How full each storage was when the window last closed on it, by the storage's name.
    readonly Dictionary<string, double> lastFill = [];
    StorageCategories currentCategory;
    List<Item> customItemList;
    Predicate<Item> isItemVisible;
    Func<ItemData, double> promisedCount;
    Coroutine loadItemRoutine, animRoutine;

    /// <summary>All storage windows share it.</summary>
    public static PlayerItems.Storage TargetStorage => UIStorageBase.TargetStorage;

    public StorageMode Mode
    {
        get => (StorageMode)storeModeSwitch.Mode;
        set => storeModeSwitch.Mode = (int)value;
    }

    public StorageLimitMode LimitMode
    {
        get => (StorageLimitMode)_limitModeSwitcher.Mode;
        set => _limitModeSwitcher.Mode = (int)value;
    }

    static bool isUnlimited => TargetStorage is not { Unlimited: false };

    /// <param name="storage">Null shows the player's first storage.</param>
    public static UIStorage Show(PlayerItems.Storage storage) => Show(storage, StorageMode.Browsing, null, null);

    /// <summary>Lets the player pick an item and an amount, which are written into the target. One of the two actions is called.</summary>
    /// <param name="itemLimiter">The most of an item that may be picked. Items with 0 are not listed.</param>
    /// <param name="loadedCount">How much of an item is promised elsewhere, apart from the target.</param>
    public static UIStorage GetItem(Item target, Action onSelected, Action onCanceled, Func<ItemData, double> itemLimiter = null,
        Func<Item, Item> priceCalculator = null, Func<ItemData, Item, double> loadedCount = null)
    {
        var window = Show(PlayerItems.Current.GetStorage(target.id), StorageMode.Selecting, null, itemLimiter == null ? null : item => itemLimiter(item.Data) > 0,
            loadedCount == null ? null : item => loadedCount(item, target));
        window.loadGoodsWindow.Init(target, true, onSelected, onCanceled, itemLimiter, priceCalculator, loadedCount);
        return window;
    }

    /// <summary>Lets the player pick a kind of item, also one that is not in stock.</summary>
    public static UIStorage GetItemData(Item target, Action onSelected, Action onCanceled, List<Item> allowedItems = null)
    {
        var window = Show(PlayerItems.Current.GetStorage(target.id), StorageMode.SingleSelecting, allowedItems, null);
        window.loadGoodsWindow.Init(target, false, onSelected, onCanceled);
        return window;
    }

    public override bool Open(EntityBase entity)
    {
        currentEntity = entity;
        return Show(PlayerItems.Get(entity.Player).GetStorage(entity.name)).IsOpened;
    }

    public override void OnOpen()
    {
        Player.OnUnload += OnPlayerUnloaded;
        ShowStorage();
    }

    public override void OnClose()
    {
        Player.OnUnload -= OnPlayerUnloaded;
        (isItemVisible, promisedCount, customItemList) = (null, null, null);
        StopAllCoroutines();
        if (TargetStorage is { } storage)
            lastFill[storage.StorageName] = storage.CurrentWeight;
    }

    /// <summary>Does nothing for an index without a storage.</summary>
    public void SwitchStorage(int index)
    {
        if (PlayerItems.Current.Storages.Get(index) is not { } storage)
            return;
        UIStorageBase.TargetStorage = storage;
        ShowStorage();
    }

    /// <param name="category">Null chooses the first one of the storage.</param>
    public void ChangeCategory(StorageCategories category)
    {
        currentCategory = category ?? Array.Find(Categories, IsInStorage);
        FillTabs(Array.IndexOf(Categories, currentCategory));
        items.Clear();
        this.StartCoroutine(FillItems(), ref loadItemRoutine);
    }

    public void OnTabClick(int index) => ChangeCategory(Categories[index]);

    public void ExtendStorage()
    {
        Close();
        TargetStorage.RequestUpgrade();
    }

    /// <summary>Lets the bars run from one fill to another.</summary>
    public void ShowFillAnimation(double from, double to)
    {
        if (Math.Abs(to - from) >= 0.000001)
            Animate(from, to, Math.Min((float)Math.Abs(to - from) * FillSecondsAUnit, LongestFill), fill => SetBars(fill, TargetStorage.Capacity));
    }

    /// <summary>Lets the bars run from one capacity to another.</summary>
    public void ShowUpdateAnimation(int from, int to) => Animate(from, to, UpdateSeconds, capacity => SetBars(TargetStorage.CurrentWeight, capacity));

    public void CheckLimitMode()
    {
        LimitMode = isUnlimited ? StorageLimitMode.Unlimited : TargetStorage.BonusIsActive ? StorageLimitMode.Bigger : StorageLimitMode.Normal;
        if (LimitMode == StorageLimitMode.Normal)
            bonusSize.text = $"+{TargetStorage.GetCapacityFromBonus() - TargetStorage.GetCapacity()}";
    }

    protected override void WhenCreated()
    {
        extendButton.Clicks.Add(ExtendStorage);
        leftButton.Clicks.Add(() => Step(-1));
        rightButton.Clicks.Add(() => Step(1));
        OnThisClosed += loadGoodsWindow.OnStorageClosed;
        base.WhenCreated();
    }

    protected override void WhenDestroyed()
    {
        Player.OnUnload -= OnPlayerUnloaded;
        base.WhenDestroyed();
    }

    // Until then the player still sees the window.
    protected override void OnAnimatorFinish()
    {
        items.Clear();
        Mode = StorageMode.Browsing;
    }

    static UIStorage Show(PlayerItems.Storage storage, StorageMode mode, List<Item> list, Predicate<Item> isVisible, Func<ItemData, double> promised = null)
    {
        var window = GetElement<UIStorage>();
        window.Close();
        UIStorageBase.TargetStorage = storage;
        (window.Mode, window.customItemList, window.isItemVisible, window.promisedCount) = (mode, list, isVisible, promised);
        window.Settings = mode == StorageMode.Browsing ? WindowSettings.Normal : WindowSettings.HideMainUI;
        window.Open();
        return window;
    }

    // The pick belongs to the profile that is being unloaded.
    void OnPlayerUnloaded(Player player) => CloseNow();

    void Step(int direction)
    {
        var storages = PlayerItems.Current.Storages;
        SwitchStorage((Array.IndexOf(storages, TargetStorage) + direction + storages.Length) % storages.Length);
    }

    void ShowStorage()
    {
        var storage = TargetStorage;
        (storeIcon.Sprite, storeName.text) = (storage.StorageIcon, storage.StorageName.CapitalLocalize());
        extendLock.Refresh(storage);
        CheckLimitMode();
        if (!lastFill.TryGetValue(storage.StorageName, out var fill))
            lastFill[storage.StorageName] = fill = storage.CurrentWeight;
        this.StopCoroutine(ref animRoutine);
        SetBars(isUnlimited ? 5 : fill, isUnlimited ? 10 : storage.Capacity);
        ShowFillAnimation(fill, storage.CurrentWeight);
        ChangeCategory(null);
    }

    /// <summary>A list that the caller gives leaves out the tabs that have none of its items.</summary>
    bool IsInStorage(StorageCategories category) => category.FilteredItems.Overlaps(TargetStorage.FilteredItems)
        && (customItemList == null || customItemList.Exists(item => category.FilteredItems.Contains(item.id)));

    void FillTabs(int selectedIndex)
    {
        tabs.SceneObject.SetActive(true);
        var used = 0;
        for (var i = 0; i < Categories.Length; i++)
            if (IsInStorage(Categories[i]))
                tabs.GetItem<TabItem>(used++).Init(Categories[i].Icon, 0, i == selectedIndex, i, OnTabClick, Categories[i].Name.Localize());
        tabs.Clear(used, false);
        tabs.SceneObject.SetActive(used > 1);
    }

    IEnumerator FillItems()
    {
        var showsZero = Mode == StorageMode.Browsing ? showZeroCount : Mode == StorageMode.SingleSelecting;
        var listed = (customItemList ?? TargetStorage.Items).ConvertAll(WithoutPromised).FindAll(item => currentCategory != null && currentCategory.FilteredItems.Contains(item.id)
            && (showsZero || item.Count > 0) && (isItemVisible == null || isItemVisible(item)));
        emptyNote.SetActive(listed.Count == 0);
        for (var i = 0; i < listed.Count; i++)
        {
            var cell = items.GetItem<ItemPrefab>(i);
            cell.Init(listed[i]);
            cell.OnTapCustom -= LoadOnTap;
            if (Mode != StorageMode.Browsing)
                cell.OnTapCustom += LoadOnTap;
            yield return null;
        }
    }

    /// <summary>What is promised elsewhere still lies in the storage, but the player can no longer pick it.</summary>
    Item WithoutPromised(Item item) => promisedCount == null ? item : new Item(item.Data, item.Count - promisedCount(item.Data));

    void LoadOnTap(ItemPrefab cell)
    {
        if (loadGoodsWindow.IsActiveAndEnabled && cell.Entry != null)
            loadGoodsWindow.SelectItem(cell.Entry);
        else
            cell.ShowHint();
    }

    void SetBars(double value, double max)
    {
        foreach (var bar in progressBars)
            bar.Set(value, max, true);
    }

    void Animate(double from, double to, float seconds, Action<double> show)
    {
        if (!isUnlimited)
            this.StartCoroutine(Run(), ref animRoutine);

        IEnumerator Run()
        {
            for (var elapsed = 0f; elapsed < seconds; elapsed += FrameTime.Delta)
            {
                show(Math.Round(from + (to - from) * Easing.easeInOutCirc(0, 1, elapsed / seconds)));
                yield return null;
            }
            show(to);
        }
    }
}
