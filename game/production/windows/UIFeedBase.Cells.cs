namespace Vantor.Game;

public abstract partial class UIFeedBase
{
    /// <summary>Below this player level a locked recipe is shown only as the first cell of a page.</summary>
    public const int minLevelShowNext = 4;

    /// <summary>The page on which each entity type was left.</summary>
    static readonly Dictionary<int, int> savedPages = [];

    [Stored, Description("an item that does the work of every tool of this window")]
    protected ItemData.Reference toolBonus;

    [Stored, Description("for these entity types every cell shows this picture")]
    List<CustomEntityIcon> customIcons = [];

    [Stored] SceneObject pagesPanel;
    [Stored] GUIList pagesIndicators;
    [Stored] Button nextPageButton;
    [Stored] SceneObject nextArrowImage;

    [Stored, Description("the cells on a page in landscape and in portrait")]
    IntPair itemOnPageCount = new(5, 4);

    int currentPageNumber, pageNumber;

    public int ItemOnPagesCount => GUIManager.IsLandscape ? itemOnPageCount.Left : itemOnPageCount.Right;

    public bool ToolBonusExists => toolBonus.Entry != null;

    public bool ToolBonusIsActive => ToolBonusExists && PlayerItems.Current.ItemCount(toolBonus) > 0;

    /// <summary>What the player was led to a building for. The next panel that offers it opens on its page.</summary>
    public static ItemData Wanted { get; set; }

    /// <summary>The cell of an item in the open production window; a null item means the basket. Lessons point at it.</summary>
    public static SceneObject GetItemObject(ItemData item, bool returnFirstIfNotFound)
    {
        if (CurrentFeedWindow == null)
            return null;
        SceneObject first = null;
        foreach (var cell in CurrentFeedWindow.Cells())
        {
            if (cell.EntryID == (item == null ? -1 : item.ID))
                return cell.SceneObject;
            if (first == null)
                first = cell.SceneObject;
        }
        return returnFirstIfNotFound ? first : null;
    }

    public int GetPageCount(FeedUIResult info)
    {
        var cells = info.HarvestSprite != null ? 1 : 0;
        foreach (var recipe in info.Receipes ?? [])
            if (recipe.Level <= Player.Current.level)
                cells++;
        return (cells + ItemOnPagesCount - 1) / ItemOnPagesCount;
    }

    public void NextPage()
    {
        currentPageNumber = (currentPageNumber + 1) % Math.Max(pageNumber, 1);
        UpdateUI();
    }

    public Sprite GetSawingIcon(EntityBase entity) => customIcons.Find(custom => custom.Entity == entity.EntityData)?.Icon;

    public void AddBonusToRecipes(FeedUIResult info, ItemData bonusItem) => AddBonusToRecipes(info, bonusItem == null ? -1 : bonusItem.ID);

    /// <summary>Adds a cell for the tool bonus, with the time until the player gets the next one.</summary>
    public void AddBonusToRecipes(FeedUIResult info, int bonusItem)
    {
        if (bonusItem == -1)
            return;
        var owned = new Item(bonusItem, PlayerItems.Current.ItemCount(bonusItem));
        // The list may be an entity's own recipe list, which must not grow.
        info.Receipes = [.. info.Receipes ?? [], new ItemCraftData(owned)];
        info.ItemSetActive(bonusItem, owned.Count >= 1);
        if (owned.Count < 1)
        {
            info.ItemSetInactiveText(bonusItem, "vip".Localize());
            info.ItemShowItemCount(bonusItem, false);
        }
        else
            info.ItemShowRegeneration(owned.Data);
    }

    /// <summary>Draws the recipes of the current page, and at most one locked recipe as a preview.</summary>
    protected virtual void InitReciept(List<ItemCraftData> recipes, FeedUIResult fullInfo)
    {
        if (target == null)
            return;
        recipes = recipes.FindAll(recipe => recipe.Level != ItemCraftData.NeverAvailable);
        if (Wanted != null && recipes.FindIndex(static recipe => recipe.Item.Data == Wanted) is >= 0 and var wanted)
            (currentPageNumber, Wanted) = (Math.Min(wanted / ItemOnPagesCount, Math.Max(pageNumber - 1, 0)), null);
        var (level, start) = (Player.Current.level, ItemOnPagesCount * currentPageNumber);
        for (var i = 0; i < ItemOnPagesCount && start + i < recipes.Count; i++)
        {
            var recipe = recipes[start + i];
            var isLocked = fullInfo.HideHighLevelItems && level < recipe.Level;
            if (isLocked && level < minLevelShowNext && i > 0)
                break;
            InitRecipeItem(recipeItems.GetItem<DragItemPrefab>(), i, recipe, fullInfo.ItemFindSettings(recipe.Item.id), fullInfo);
            if (isLocked)
                break;
        }
    }

    protected virtual void InitBasket(Sprite spr, FeedUIResult fullInfo)
    {
        if (target != null)
            recipeItems.GetItem<DragItemPrefab>().Init(spr, target.EntityData.Settings, fullInfo.HarvestActive);
    }

    /// <summary>The cells in use, whether they are shown or hidden for a drag.</summary>
    protected IEnumerable<DragItemPrefab> Cells()
    {
        foreach (var item in recipeItems)
            yield return (DragItemPrefab)item;
    }

    static void ForgetPages(Player player, bool isFirst)
    {
        if (!player.IsCurrent)
            return;
        savedPages.Clear();
        Wanted = null;
    }

    /// <summary>Draws a tool, a seed or anything else that is used as it is.</summary>
    static void InitPlainItem(DragItemPrefab cell, Item item, FeedUIResult.CustomSettings custom, bool showOwned)
    {
        var count = PlayerItems.Current.ItemCount(item.id);
        var owned = showOwned ? count.ToStringShortened() : null;
        var needed = custom is { ShowRecipeItemCount: true } ? item.Count.ToStringShortened() : null;
        var (text, color) = owned != null && needed != null
            ? ($"{owned}/{needed}", item.Count <= count ? GUIItem.GoodColor : GUIItem.BadColor)
            : (owned ?? needed ?? "", GUIItem.StandartColor);
        cell.Init(item.Data, color, text, custom?.IsActive ?? Player.Current.level >= item.Data.Level, true);
        cell.UpdateTextOnDrag();
    }

    void InitRecipeItem(DragItemPrefab cell, int index, ItemCraftData recipe, FeedUIResult.CustomSettings custom, FeedUIResult fullInfo)
    {
        cell.index = index;
        var showCount = custom?.ShowItemCount ?? fullInfo.ShowRecipeItemCount;
        if (recipe.Components.Count > 0 || recipe.Time > 0)
        {
            cell.Init(recipe, target.EntityData.Settings, showCount, fullInfo.ShowRecipeComponent - 1, custom?.IsActive);
            if (targetJob != null)
                cell.RecipeTime = targetJob.GetRecipeTime(recipe);
        }
        else
            InitPlainItem(cell, recipe.Item, custom, showCount);
        if (GetSawingIcon(target) is var icon && icon != null)
            cell.Image.Sprite = icon;
        if (!fullInfo.RecipesActive)
            cell.SetActive(false);
        if (custom == null)
            return;
        if (custom.IsActive is { } isActive)
            cell.SetActive(isActive);
        if (!cell.Active && custom.CustomInactiveText != null)
            cell.SetInactiveText(custom.CustomInactiveText);
        if (custom.Timer >= Clocks.time && custom.TimerLength > 0)
            cell.StartTimer(custom.Timer, custom.TimerLength, OnCellTimerEnd);
    }

    // During a drag the first target may be gone already, and starting anew would close the window.
    void OnCellTimerEnd()
    {
        if (IsDragging)
            redrawsAfterDrag = true;
        else
            Init(_openTarget);
    }

    void UpdatePageIndicators()
    {
        if (pagesPanel == null || pageNumber < 2)
            return;
        nextArrowImage.Transform.LocalScale = new(currentPageNumber < pageNumber - 1 ? 1 : -1, 1, 1);
        pagesIndicators.Clear();
        for (var page = 0; page < pageNumber; page++)
            pagesIndicators.GetItem<SpriteToggle>(page).Active = page == currentPageNumber;
    }

    void RestorePage() => currentPageNumber = _openTarget == null ? 0 : savedPages.GetValueOrDefault(_openTarget.EntityData.ID);

    /// <summary>A basket or a timer has no pages, and must not overwrite the page of the recipes.</summary>
    void SavePage()
    {
        if (_openTarget != null && pageNumber > 1)
            savedPages[_openTarget.EntityData.ID] = currentPageNumber;
    }

    void OnItemsUpdate(int itemId, double change, SceneObject source)
    {
        if (ToolBonusExists && itemId == toolBonus.ID)
            Redraw();
        else
            foreach (var cell in Cells())
                cell.UpdateRecipeCount();
    }

    public class CustomEntityIcon
    {
        public EntityData Entity;
        public Sprite Icon;
    }
}
