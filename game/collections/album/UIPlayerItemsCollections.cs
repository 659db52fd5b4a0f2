namespace Vantor.Game;

/// <summary>The album: the sets of one category at a time, and the bar that leads to the next bonus.</summary>
public class UIPlayerItemsCollections : EntityWindowBase, IViewModel
{
    public enum WindowState
    {
        Default = 0,
        Reward = 1,
    }

    public enum CollectionCategoryMode
    {
        NotAvailable = 0,
        Available = 1,
    }

    [Stored, Description("presents a bonus; without it the bonus is given at once")]
    UIRewardBox boxReward;

    [Stored, Description("may be left out")]
    ScrollView scroll;

    EntityCollections entity;
    Dictionary<int, List<ItemCollections>> collectionsCached = [];
    int currentCategoryId;

    public BDList<ItemCollections> Collections { get; } = new();

    /// <summary>The bonuses, the highest first.</summary>
    public BDList<CollectionsRewardData> Gifts { get; } = new();

    /// <summary>The filled amount of the bar and its length.</summary>
    public BDArray GiftsSlider { get; } = new();

    public BDNumber GiftsMax { get; } = new();
    public BDNumber GiftsCountStaged { get; } = new();
    public BDList<ItemPrefabCustom> Lootboxes { get; } = new();
    public BDEnum<WindowState> State { get; } = new();
    public BDEnum<CollectionCategoryMode> CategoryShowMode { get; } = new();
    public BDAction GoNextCategory { get; } = new();
    public BDAction GoPrevCategory { get; } = new();
    public BDString CurrentFolderName { get; } = new();

    public static void OpenCollectionsWindow() => Open<UIPlayerItemsCollections>(EntityCollections.Current);

    /// <summary>Opens the window on the page of a set.</summary>
    public static void OpenAt(ItemCollections set)
    {
        OpenCollectionsWindow();
        var window = GUIManager.GetOpened<UIPlayerItemsCollections>();
        if (window == null || !window.collectionsCached.ContainsKey(set.Data.Category))
            return;
        window.currentCategoryId = set.Data.Category;
        window.ShowPage();
    }

    /// <summary>How much of the bar is filled. The markers of the bonuses stand at equal distances, whatever their thresholds are.</summary>
    /// <param name="thresholds">In ascending order. The last one is the length of the bar.</param>
    public static float BarFill(IReadOnlyList<int> thresholds, int completed)
    {
        if (thresholds is not [.., > 0 and var max])
            return 0;
        var position = EntityCollections.PositionInCycle(completed, max);
        var step = (float)max / thresholds.Count;
        var (filled, previous) = (0f, 0);
        foreach (var threshold in thresholds)
        {
            if (position < threshold)
                return filled + (position - previous) * step / (threshold - previous);
            filled += step;
            previous = threshold;
        }
        return filled;
    }

    public override void _OpenFromUI() => Open(EntityCollections.Current);

    public override void OnOpen()
    {
        base.OnOpen();
        entity = EntityCollections.Current;
        if (entity == null)
            return;
        collectionsCached = CollectionDatabase.GetGroupedCollections(entity.Collections);
        State.Value = WindowState.Default;
        if (collectionsCached.Count == 0)
            return;
        currentCategoryId = UniqueCategories()[0];
        Subscribe();
        GoNextCategory.Value = NextCategory;
        GoPrevCategory.Value = PrevCategory;
        entity.FlushPendingItems();
        entity.CheckBonusRewards(currentCategoryId);
        ShowPage();
    }

    public override void OnClose()
    {
        Unsubscribe();
        if (State.Value != WindowState.Reward)
            return;
        // The window was forced to close. The bonus stays due until it opens again.
        boxReward.StopAllCoroutines();
        State.Value = WindowState.Default;
        if (entity != null)
            entity.CallOnCollectionCompleted();
    }

    public void NextCategory() => TurnPage(1);

    public void PrevCategory() => TurnPage(-1);

    public List<ItemCollections> CurrentPageCollections() => [.. collectionsCached.GetValueOrDefault(currentCategoryId) ?? []];

    /// <summary>The ids of the categories in ascending order, which is the order of the pages.</summary>
    public List<int> UniqueCategories()
    {
        var categories = new List<int>(collectionsCached.Keys);
        categories.Sort();
        return categories;
    }

    public void RefreshViews()
    {
        var page = CurrentPageCollections();
        Collections.Clear();
        Gifts.Clear();
        Lootboxes.Clear();
        if (page.Count == 0)
            return;
        CategoryShowMode.Value = collectionsCached.Count > 1 ? CollectionCategoryMode.Available : CollectionCategoryMode.NotAvailable;
        CurrentFolderName.Value = page[0].Data.Settings.CategoryName.Localize();
        Collections.Value = [.. System.Linq.Enumerable.OrderBy(page, static record => record.Data.Requests.Count - record.CurrentProgress)];

        var rows = entity.CurrentRewardsByCategory(currentCategoryId);
        Gifts.Value = [.. System.Linq.Enumerable.OrderByDescending(rows, static row => row.RequireCompleted)];
        var thresholds = rows.ConvertAll(static row => row.RequireCompleted);
        thresholds.Sort();
        // The bar shows the total of all categories, because that is what makes a bonus due.
        double filled = BarFill(thresholds, entity.GlobalCompletedCount());
        double max = EntityCollections.CycleLength(rows);
        GiftsSlider.Value = new[] { filled, max };
        GiftsMax.Value = max;
        GiftsCountStaged.Value = filled;
    }

    public void CollectBonusReward(CollectionsRewardData row)
    {
        if (boxReward == null)
        {
            row.Collect();
            entity.CallOnCollectionCompleted();
            return;
        }
        State.Value = WindowState.Reward;
        boxReward.Init([.. row.Rewards], () =>
        {
            row.Collect();
            State.Value = WindowState.Default;
            entity.CallOnCollectionCompleted();
            Close();
        });
    }

    protected override bool TryClose() => State.Value != WindowState.Reward;

    protected override void WhenDestroyed()
    {
        Unsubscribe();
        base.WhenDestroyed();
    }

    void TurnPage(int direction)
    {
        var categories = UniqueCategories();
        currentCategoryId = categories[(categories.IndexOf(currentCategoryId) + direction + categories.Count) % categories.Count];
        ShowPage();
    }

    void ShowPage()
    {
        RefreshViews();
        if (scroll != null)
            scroll.NormalizedPosition = scroll.NormalizedPosition with { Y = 1 };
    }

    void Subscribe()
    {
        EntityCollections.OnCollectionCompleted += OnCollectionChanged;
        EntityCollections.OnCollectionEnabled += OnCollectionChanged;
        EntityCollections.OnCollectionDisabled += OnCollectionChanged;
        EntityCollections.OnCollectionCanCompleted += OnCollectionChanged;
        GUIManager.OnWindowClosed += OnOtherWindowClosed;
        Player.OnUnload += OnUnload;
    }

    void Unsubscribe()
    {
        EntityCollections.OnCollectionCompleted -= OnCollectionChanged;
        EntityCollections.OnCollectionEnabled -= OnCollectionChanged;
        EntityCollections.OnCollectionDisabled -= OnCollectionChanged;
        EntityCollections.OnCollectionCanCompleted -= OnCollectionChanged;
        GUIManager.OnWindowClosed -= OnOtherWindowClosed;
        Player.OnUnload -= OnUnload;
    }

    void OnCollectionChanged(ItemCollections record) => RefreshViews();

    void OnOtherWindowClosed(WindowBase window)
    {
        if (window is UILootboxReward)
            RefreshViews();
    }

    void OnUnload(Player player)
    {
        entity = null;
        Close(true);
    }
}
