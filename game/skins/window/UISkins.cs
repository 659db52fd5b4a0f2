namespace Vantor.Game;

/// <summary>The window in which the player chooses a category, an owner and a skin, and buys it or puts it on.</summary>
public partial class UISkins : WindowBase
{
    public enum WindowState : byte
    {
        Default = 0,
        Preview = 1,
    }

    /// <summary>The levels of the window. Each includes the bits of those below it.</summary>
    [Flags]
    public enum Element
    {
        None = 0,
        Skins = 16,
        Owners = 24,
        Categories = 28,
        Counters = 30,
        All = -1,
    }

    // A tab that is given this count keeps its badge.
    const int KeepBadge = -1;

    [Stored, Description("TabItem cells")]
    GUIList categoryList, ownerList;

    [Stored, Description("UISkinItem cells")]
    GUIList skinList;

    [Stored, Description("IconPrefab cells for the price of the selected skin; may be left out")]
    GUIList priceList;

    [Stored, Description("may be left out")]
    UISkinPreview preview;

    [Stored, MayBeLeftOut]
    Button showPreviewButton, hidePreviewButton, buyButton, activateButton;

    [Stored, MayBeLeftOut, Description("its modes are Default and Preview")]
    ModeSwitcher previewSwitcher;

    [Stored, MayBeLeftOut, Description("its modes are Activated, Unlocked, Locked and Buyable")]
    ModeSwitcher buttonsSwitcher;

    int currentCategory = -1, currentOwner = -1, currentSkin = -1;

    // What the next redraw updates, and what it builds anew.
    Element refreshFlags, clearFlags;

    public WindowState WindowMode
    {
        set => previewSwitcher.Mode = (int)value;
    }

    static SkinManager Manager => SkinManager.Current;
    protected override bool ClosesWithProfile => true;

    /// <summary>Opens the window at the skins of that type, or at its beginning when the type is null or has none.</summary>
    public bool Open(EntityData entityData)
    {
        var selected = (currentCategory, currentOwner, currentSkin);
        currentCategory = entityData == null ? -1 : CategoryOf(entityData);
        currentOwner = currentCategory < 0 ? -1 : entityData.ID;
        currentSkin = -1;
        if (Open())
            return true;
        (currentCategory, currentOwner, currentSkin) = selected;
        return false;
    }

    public override void OnOpen()
    {
        refreshFlags = clearFlags = Element.All;
        SyncCurrent();
        Refresh();
        SkinManager.OnSkinLocked += OnSkinLocked;
    }

    public override void OnClose() => Unsubscribe();

    public void SelectCategory(int category)
    {
        if (category == currentCategory)
            return;
        currentCategory = category;
        refreshFlags |= Element.Categories;
        clearFlags |= Element.Owners;
        SelectOwner(ActiveOwners(category)[0].ID);
    }

    public void SelectOwner(int owner)
    {
        if (owner == currentOwner)
            return;
        refreshFlags |= NewSkinsObserver.RemoveByOwner(currentOwner) ? Element.Counters : Element.Owners;
        currentOwner = owner;
        clearFlags |= Element.Skins;
        SelectSkin(Manager.GetByOwner(owner)[0].ID);
    }

    public void SelectSkin(int skin)
    {
        currentSkin = skin;
        if (NewSkinsObserver.Remove(skin))
            refreshFlags |= Element.Counters;
        RefreshSkins();
    }

    public void TryBuySkin() => Manager.GetById(currentSkin).Buy(RefreshCounters);

    public void TryActivateSkin()
    {
        Manager.TryActivateByID(currentSkin);
        RefreshCounters();
    }

    public void ShowPreview()
    {
        if (preview == null)
            return;
        WindowMode = WindowState.Preview;
        RefreshSkins();
    }

    public void HidePreview()
    {
        if (preview == null)
            return;
        WindowMode = WindowState.Default;
        preview.Deinit();
    }

    protected override bool TryOpen()
    {
        if (Player.Active == null || !Player.Active.IsCurrent)
            return false;
        PrepareData();
        SyncActivity();
        return activeCategories.Count > 0;
    }

    protected override void WhenCreated()
    {
        buyButton.Clicks.Add(TryBuySkin);
        activateButton.Clicks.Add(TryActivateSkin);
        showPreviewButton.Clicks.Add(ShowPreview);
        hidePreviewButton.Clicks.Add(HidePreview);
    }

    protected override void WhenDestroyed()
    {
        Unsubscribe();
        base.WhenDestroyed();
    }

    void Unsubscribe() => SkinManager.OnSkinLocked -= OnSkinLocked;

    void OnSkinLocked(Skin skin) => RefreshCounters();

    void RefreshSkins()
    {
        refreshFlags |= Element.Skins;
        Refresh();
    }

    // Buying, wearing and losing a skin all change the new marks, and with them the badges of the tabs.
    void RefreshCounters()
    {
        refreshFlags |= Element.Counters;
        if (IsOpened)
            Refresh();
    }

    void Refresh()
    {
        if (refreshFlags.HasFlag(Element.Categories))
            DrawCategories();
        if (refreshFlags.HasFlag(Element.Owners))
            DrawOwners();
        if (refreshFlags.HasFlag(Element.Skins))
            DrawSkins();
        refreshFlags = clearFlags = Element.None;
    }

    void DrawCategories()
    {
        var isRebuilt = ClearIfMarked(categoryList, Element.Categories);
        for (var i = 0; i < activeCategories.Count; i++)
        {
            var index = activeCategories[i];
            var count = 0;
            foreach (var owner in ownersInCategories[index])
                count += NewSkinsObserver.Count(owner.ID);
            var tab = categoryList.GetItem<TabItem>(i);
            if (isRebuilt)
                tab.Init(categories[index].Icon, count, index == currentCategory, index, SelectCategory, categories[index].Name.Localize());
            else
                tab.Reset(index == currentCategory, BadgeCount(count));
        }
    }

    void DrawOwners()
    {
        var isRebuilt = ClearIfMarked(ownerList, Element.Owners);
        var owners = ActiveOwners(currentCategory);
        for (var i = 0; i < owners.Count; i++)
        {
            var (owner, tab) = (owners[i], ownerList.GetItem<TabItem>(i));
            var count = NewSkinsObserver.Count(owner.ID);
            if (isRebuilt)
                tab.Init(owner.Icon, count, owner.ID == currentOwner, owner.ID, SelectOwner, owner.Label);
            else
                tab.Reset(owner.ID == currentOwner, BadgeCount(count));
        }
    }

    void DrawSkins()
    {
        var isRebuilt = ClearIfMarked(skinList, Element.Skins);
        var skins = Manager.GetByOwner(currentOwner);
        for (var i = 0; i < skins.Count; i++)
        {
            var (skin, cell) = (skins[i], skinList.GetItem<UISkinItem>(i));
            if (isRebuilt)
                cell.Init(skin, NewSkinsObserver.Contains(skin), skin.ID == currentSkin, SelectSkin);
            else
                cell.Reset(skin.ID == currentSkin, NewSkinsObserver.Contains(skin));
        }

        var selected = Manager.GetById(currentSkin);
        buttonsSwitcher.Mode = (int)selected.GetState();
        if (priceList != null && selected.GetState() == SkinState.Buyable)
            selected.ShowPrice(priceList);
        if (preview != null && preview.IsActiveAndEnabled)
            preview.Init(currentOwner, currentSkin, SelectSkin);
    }

    bool ClearIfMarked(GUIList list, Element level)
    {
        var isMarked = clearFlags.HasFlag(level);
        if (isMarked)
            list.Clear();
        return isMarked;
    }

    int BadgeCount(int count) => refreshFlags.HasFlag(Element.Counters) ? count : KeepBadge;
}
