/*
 * Fills the category tabs and the goods list for the target storage, with currentCategory as the
 * state both share. When the owner switches storage, the category is cleared, FillTabs picks the
 * first one that fits, and FillItems lists the matching goods. That order matters, because
 * FillItems does nothing without a category. A tab click sets the category itself and then runs
 * the same two steps. While the panel is enabled, item updates go to FillItems alone.
 */
namespace Vantor.SDK;

/// <summary>The panel of a warehouse window that fills the category tabs and the list of goods, and reports taps on the cells.</summary>
public class UIStorageCategoriesAndItems : SceneComponent, IViewModel
{
    [Stored] UIStorageBase owner;
    [Stored, Description("a list of TabItem; without it the first category is shown")] GUIList tabs;
    [Description("in the order of their tabs")] public List<StorageCategories> Categories = [];
    [Stored, Description("a list of StorageItemPrefab")] PooledScrollPanel pooledScrollPanel;

    StorageCategories currentCategory;

    public event Action<StorageItemPrefab> OnItemSelect;
    public event Action<StorageItemPrefab> OnShowHint;
    public event Action<StorageCategories> OnTabSelect;
    public event Action<TabItem> OnTabSelectItem;

    public UIStorageBase Owner => owner;
    public PlayerItems.Storage TargetStorage => UIStorageBase.TargetStorage;
    public StorageCategories CurrentCategory => currentCategory;

    /// <summary>Whether the player has no goods of the current category.</summary>
    public BDBool IsEmpty { get; } = new();

    /// <summary>Whether the current category has goods that can be sold.</summary>
    public BDBool CanSell { get; } = new();

    public void OnItemClick(StorageItemPrefab cell)
    {
        OnItemSelect?.Invoke(cell);
        this.CallTimeout(pooledScrollPanel.ResetPositions);
    }

    public void OnShowHintClick(StorageItemPrefab cell) => OnShowHint?.Invoke(cell);

    /// <summary>
    /// The position is an index into Categories and into the tab list alike. The events come last,
    /// so their handlers see the new category and the updated IsEmpty and CanSell.
    /// </summary>
    public void OnTabClick(int position)
    {
        currentCategory = Categories[position];
        FillTabs();
        FillItems(true);
        OnTabSelect?.Invoke(currentCategory);
        OnTabSelectItem?.Invoke(tabs == null ? null : (TabItem)tabs[position]);
    }

    /// <summary>
    /// Bound from creation to destruction, not just while enabled, so a storage switch also reaches
    /// a disabled panel.
    /// </summary>
    protected override void WhenCreated() => owner.OnStorageSelect += OnStorageSelected;

    protected override void WhenEnabled() => PlayerItems.OnGlobalItemsUpdate += OnItemsChanged;

    protected override void WhenDisabled()
    {
        PlayerItems.OnGlobalItemsUpdate -= OnItemsChanged;
        StopAllCoroutines();
    }

    protected override void WhenDestroyed() => owner.OnStorageSelect -= OnStorageSelected;

    void OnStorageSelected(PlayerItems.Storage storage)
    {
        currentCategory = null;
        FillTabs();
        FillItems(true);
    }

    void OnItemsChanged(int id, double count, SceneObject source) => FillItems(false);

    void FillTabs()
    {
        if (tabs == null)
        {
            // Here the storage's filter is not consulted. Categories must hold at least one entry,
            // since First throws on an empty list.
            currentCategory = Categories.First();
            return;
        }
        tabs.SceneObject.SetActive(true);
        var usedTabs = 0;
        for (var i = 0; i < Categories.Count; i++)
        {
            var category = Categories[i];
            var tab = tabs.GetItem<TabItem>(i);
            // A category that shares no goods with the storage keeps its place and only has its
            // tab hidden, so tab i still belongs to Categories[i].
            if (!category.FilteredItems.Overlaps(TargetStorage.FilteredItems))
            {
                tab.SceneObject.SetActive(false);
                continue;
            }
            usedTabs++;
            // Keeps a clicked category, but takes the first usable one after a storage switch has
            // cleared it. It must run before Init, which is told whether this tab is the current
            // one.
            currentCategory ??= category;
            tab.Init(category.Icon, 0, category == currentCategory, i, OnTabClick, category.Name.Localize());
        }
        tabs.SceneObject.SetActive(usedTabs > 1);
    }

    /// <summary>Unless it is forced, it leaves the list alone while the same goods are in stock. Each cell keeps its own count up to date.</summary>
    void FillItems(bool forced)
    {
        if (currentCategory == null)
            return;
        var records = TargetStorage.Items.FindAll(item => item.Count > 0 && currentCategory.FilteredItems.Contains(item.id))
            .ConvertAll(item => new StorageItemPrefab.Info(item, this));
        IsEmpty.Value = records.Count == 0;
        CanSell.Value = records.Count > 0 && !currentCategory.BlockSell;
        if (forced)
            pooledScrollPanel.Set(records, true);
        else
            pooledScrollPanel.Replace(records);
    }
}
