namespace Vantor.Game;

/// <summary>The shop for buildings, plants and animals. It also gives back what the player has put away.</summary>
public partial class ShopWindow : WindowBase
{
    public List<ShopCategory> Categories = [];
    [Description("has no effect")] public bool isSeparateStorage;

    [Stored, MayBeLeftOut] Text titleText;

    [Stored, Description("the number of new entries in all tabs; its parent is the badge")]
    Text newInShopCountText;

    [Stored] GUIList tabs;
    [Stored] PooledScrollPanel items;
    [Description("always that of the items")] public ScrollView scroller;
    [Stored] ShopHint hint;

    [Stored, MayBeLeftOut, Description("is shown while the tab has no entries")]
    SceneObject emptyNote;

    [Stored, Description("groups the entries by the reason why they cannot be bought")]
    bool _useAvailableSorting;

    [Stored, Description("it refuses to open for a type that no tab lists")]
    bool checkForAvalableInCategories;

    [Stored, Description("leaves out types whose limit is reached and that have no current pack")]
    bool hideZeroCount;

    ShopCategory currentCategory;
    ShopSubCategory currentSubCategory;
    EntityData entityToShow;
    List<ShopItem.ShopItemInfo> currentLoadedItems = [];
    bool allTabsLoad;

    public static event Action OnCategoryChanged, OnSubcategoryChanged, OnAllItemsLoad;

    public event Action<ShopItem> OnItemSelect;
    public event Action<TabItem> OnTabSelect;

    public static ShopWindow instance { get; private set; }

    public PooledScrollPanel Items => items;

    /// <summary>The entries of the open tab, in their order.</summary>
    public IReadOnlyList<ShopItem.ShopItemInfo> Entries => currentLoadedItems;

    /// <summary>What it and the counters cover at the left, bottom, right and top, as fractions of the screen.</summary>
    internal Vector4 Margins => CoversMap.FindMargins() with { X = 0, Y = ((RectTransform)Transform).Rect.Height * 1.18f / GUIManager.RectTransform.Size.Y, Z = 0 };

    protected override bool ClosesWithProfile => true;

    public static void Show() => Show((EntityData)null);

    /// <summary>Opens the shop at a type, whether or not it can be bought.</summary>
    public static void Show(EntityData entity)
    {
        if (instance != null)
            instance.Open(entity);
    }

    /// <summary>Opens the shop. For a type that cannot be bought now, it does nothing.</summary>
    public static void Show(object data)
    {
        if (data is not EntityData type)
            Show();
        else if (type.GetData<ComponentShopData>() is { } shop && shop.CanBuy().Type == CanBuyResult.Success)
            Show(type);
    }

    /// <summary>Opens the shop at the first type of a category that can be bought, or else at the one whose level comes next.</summary>
    public static void Show(int category)
    {
        if (instance != null)
            Show(instance.FindBestOf(category));
    }

    public static int GetCountOfNew() => NewsReport.CurrentReport.NewEntities.Count + NewsReport.CurrentReport.IncreasedCapacity.Count;

    public bool Open(EntityData entity)
    {
        if (checkForAvalableInCategories && entity != null && GetItemPath(entity) == null)
            return false;
        entityToShow = entity;
        if (!IsOpened)
            return base.Open();
        ShowWanted();
        return true;
    }

    public override bool Open()
    {
        entityToShow = null;
        return base.Open();
    }

    public override bool Open(object _data) => _data is EntityData type ? Open(type) : Open();
    public override void _OpenFromUI() => Show();

    public override void OnOpen()
    {
        base.OnOpen();

        // A purchase that waits for its answer would count as owned.
        if (Map.DraggedObject is MapObject { data.Entity.IsTemporary: true })
            Map.Instance.DragCancel(true);
        items.Clear();
        tabs.Clear();
        allTabsLoad = false;
        ShowWanted();
    }

    public override void OnClose()
    {
        entityToShow = null;
        hint.Hide(true);
        ClearNews(currentCategory);
    }

    public void ChangeCategory(EntityData entity, bool keepOrder)
    {
        entityToShow = entity;
        ChangeCategory(GetItemPath(entity), keepOrder);
    }

    public void ChangeCategory(ShopItemPath path, bool keepOrder) => ChangeCategory(path?.Category, path?.Subcategory, keepOrder);
    public void ChangeCategory(int category, bool keepOrder) => ChangeCategory(GetItemPath(category), keepOrder);
    public void changeCategory(EntityData entity) => ChangeCategory(entity, false);

    /// <summary>Null stands for the first category or subcategory.</summary>
    /// <param name="keepOrder">When the tab is open already, its entries keep their order.</param>
    public void ChangeCategory(ShopCategory category, ShopSubCategory subCategory, bool keepOrder)
    {
        isLoading = true;
        var (prevCategory, prevSubCategory) = (currentCategory, currentSubCategory);
        currentCategory = category ?? Categories[0];
        currentSubCategory = subCategory ?? currentCategory.SubCategories.First();
        titleText.text = currentCategory.name;

        // On opening, the tab of the last visit may have news that the player has not seen.
        if (prevCategory != currentCategory && allTabsLoad)
            ClearNews(prevCategory);
        FillTabs();
        OnTabSelect?.Invoke(tabs.GetItem<TabItem>(Categories.IndexOf(currentCategory)));
        FillList(keepOrder && prevSubCategory == currentSubCategory);
        isLoading = false;
        OnAllItemsLoad?.Invoke();
        OnCategoryChanged?.Invoke();
        if (prevCategory == currentCategory && prevSubCategory != currentSubCategory)
            OnSubcategoryChanged?.Invoke();
    }

    public void HintShow(EntityData entity, RectTransform target, Vector2? pivot = null)
    {
        hint.SetPosition(target, pivot);
        hint.Init(entity);
    }

    public void HintShow(EntityData entity, Vector3 position)
    {
        hint.SetPosition(position);
        hint.Init(entity);
    }

    public void HintHide() => hint.Hide(false);

    public void OnItemClick(ShopItem item)
    {
        OnItemSelect?.Invoke(item);
        items.ResetPositions();
    }

    public void OnTabClick(int index) => ChangeCategory(Categories[index], null, false);

    /// <summary>Shows a number on a badge, which is the parent of its text, or hides the badge for 0.</summary>
    internal static void ShowBadge(Text label, int count)
    {
        if (label == null)
            return;
        label.Transform.Parent.SceneObject.SetActive(count > 0);
        label.text = count.ToString();
    }

    protected override void WhenCreated()
    {
        base.WhenCreated();
        instance = this;
        scroller = items.Scroller;
        BuildSubCategories();
        GUIController.CallShop += Show;
    }

    protected override void WhenDestroyed()
    {
        GUIController.CallShop -= Show;
        base.WhenDestroyed();
    }

    static void ClearNews(ShopCategory category)
    {
        foreach (var id in category?.Category ?? [])
            NewsReport.CurrentReport.RemoveFromNews(id);
    }

    void ShowWanted()
    {
        if (entityToShow != null)
            ChangeCategory(entityToShow, true);
        else
            ChangeCategory(currentCategory, currentSubCategory, false);
    }

    void FillTabs()
    {
        var news = NewsReport.CurrentReport;
        var countOfNew = 0;
        for (var i = 0; i < Categories.Count; i++)
        {
            var category = Categories[i];
            var count = news.NewEntities.FindAll(category.Lists).Count + news.IncreasedCapacity.FindAll(more => category.Lists(more.Entity)).Count;
            countOfNew += count;
            var tab = tabs.GetItem<TabItem>(i);
            if (allTabsLoad)
                tab.Reset(category == currentCategory, count);
            else
                tab.Init(category.icon, count, category == currentCategory, i, OnTabClick, category.name);
        }
        allTabsLoad = true;
        ShowBadge(newInShopCountText, countOfNew);
    }

    void FillList(bool keepOrder)
    {
        List<Comparison<ShopItem.ShopItemInfo>> comparers = [ShopUtils.PriorityItemsComparer(currentCategory.PriorityItems)];
        if (keepOrder)
            comparers.Add(ShopUtils.KeptOrderComparer(currentLoadedItems));
        if (_useAvailableSorting)
            comparers.Add(ShopUtils.AvailableComparer);
        comparers.Add(ShopUtils.BaseComparer);
        var entries = ListEntries();
        ShopUtils.Sort(entries, comparers);
        currentLoadedItems = entries;

        var shownIndex = entries.FindIndex(entry => entry.Data == entityToShow);
        if (shownIndex >= 0)
            entries[shownIndex].IsHighlighted = entries[shownIndex].Pump = true;
        entityToShow = null;
        // After a visit to the bank, the player finds what he wanted to buy where he tapped it.
        items.Set(entries, !keepOrder);
        if (shownIndex >= 0)
            items.ScrollIntoView(shownIndex);
        emptyNote.SetActive(entries.Count == 0);
    }

    List<ShopItem.ShopItemInfo> ListEntries()
    {
        var ids = currentSubCategory?.items ?? [];
        var types = currentCategory.isForStorage
            ? PlayerEntities.Current.GetEntitiesInStorage(type => ids.Contains(type.ID))
            : ids.ConvertAll(static id => EntityDatabase.Get(id));
        var entries = new List<ShopItem.ShopItemInfo>();
        foreach (var type in types)
        {
            if (type == null || type.GetData<ComponentShopData>() == null)
                continue;
            var entry = new ShopItem.ShopItemInfo(type) { Tag = currentCategory.customPurchaseTag };
            var isZeroCount = hideZeroCount && entry.Buyable.Type == CanBuyResult.FailLimitReached && entry.ShopData.GetMaximum() == 0;
            if (entry.Buyable.Type != CanBuyResult.FailNotBuyable && !isZeroCount)
                entries.Add(entry);
        }
        return entries;
    }
}
