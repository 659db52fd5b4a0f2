namespace Vantor.SDK;

// What the cell shows of a recipe: its lock, its count and its hints.
public partial class DragItemPrefab
{
    /// <summary>Whether a recipe grows seeds from the same seeds. The fields set it.</summary>
    public static Func<ItemCraftData, bool> IsSeedCraft;

    /// <summary>Whether the player has no seed with that id left, not even in the ground. The fields set it.</summary>
    public static Func<int, bool> IsAllSpent;

    [Stored, Description("the hint says that a product with the tag below is free")] bool useBonusTag;
    [Stored, ItemTagMask] int tagFreeSeed;
    [Stored, Description("the name of the effect that makes seeds free")] string freeSeedsEffect = "";

    [Stored, MayBeLeftOut, Description("says how long a recipe takes while it is dragged, as its hint is gone then")] Text timeInHand;

    [Stored, MayBeLeftOut, Description("shown while the label counts how many of a recipe's item the player owns: the storage in which they lie")] Image ownedSign;

    // Redraws the label after every movement, because listeners spend items during a drag.
    Action ActionOnDrag;

    /// <summary>Null in the cell of a plain item or a basket.</summary>
    public ItemCraftData Recipe { get; private set; }

    /// <summary>The seconds that the hint shows. A window sets them when a booster shortens the recipe's time.</summary>
    public int RecipeTime { get; set; }

    /// <summary>The product or the component whose picture is shown.</summary>
    public Item RecipeItemShown { get; private set; }

    /// <param name="componentIndex">Shows that component instead of the product.</param>
    /// <param name="isActive">True shows the recipe unlocked at any level.</param>
    public void Init(ItemCraftData recipe, Database.Settings ownerCategory, bool showItemCount = false, int componentIndex = -1, bool? isActive = null)
    {
        if (recipe == null)
        {
            IsInitialized = true;
            return;
        }
        var isLocked = isActive != true && Player.Current.level < recipe.Level;
        var showsCount = showItemCount && !isLocked;
        Init(recipe.Item.Data, DefaultTextColor, showsCount ? "?" : null, !isLocked);
        (OwnerSettings, Recipe, RecipeTime) = (ownerCategory, recipe, recipe.Time);
        RecipeItemShown = recipe.Components.Get(componentIndex, recipe.Item);
        Image.Sprite = RecipeItemShown.Icon;
        if (isLocked)
        {
            ShowLock(recipe.Level.ToString(CultureInfo.InvariantCulture), true);
            Mode = ItemMode.Inactive;
        }
        if (showsCount)
        {
            UpdateTextOnDrag();
            ActionOnDrag();
            ShowOwnedSign(true);
        }
    }

    /// <summary>Makes the label follow the owned count during a drag.</summary>
    public void UpdateTextOnDrag() => ActionOnDrag = Recipe != null ? ShowRecipeCount : () => ShowCount(OwnedCount(Entry), DefaultTextColor);

    /// <summary>Shows the owned count of a recipe's item as it is now, if the cell shows one.</summary>
    public void UpdateRecipeCount()
    {
        if (Recipe != null)
            ActionOnDrag?.Invoke();
    }

    public override void ShowHint()
    {
        if (Recipe == null)
            ShowToolHint();
        else if (Recipe.Item.Count > 0 && RecipeItemShown.Data != null)
            GUIController.ShowHint(Transform, CreateRecipeHint(Recipe));
    }

    void ShowTimeInHand(bool isShown)
    {
        timeInHand.SceneObject.SetActive(isShown && Recipe != null && RecipeTime > 0);
        timeInHand.text = Language.SecToTime(RecipeTime);
    }

    void ShowOwnedSign(bool isShown)
    {
        ownedSign.SceneObject.SetActive(isShown);
        if (isShown)
            ownedSign.Sprite = PlayerItems.Current.GetStorage(RecipeItemShown.Data).StorageIcon;
    }

    void ShowRecipeCount()
    {
        var owned = OwnedCount(RecipeItemShown.Data);
        var isSeed = IsSeedCraft?.Invoke(Recipe) == true;
        if (isSeed && EffectDatabase.Get(freeSeedsEffect) is var effect && effect != null && effect.IsActive)
            ShowCount(owned, WarningColor);
        else if (isSeed && owned <= 0 && IsAllSpent?.Invoke(RecipeItemShown.id) == true)
            ShowCount(1, WarningColor);
        else if (RecipeItemShown.Data != Entry && RecipeItemShown.Count >= 0)
        {
            var isEnough = owned >= RecipeItemShown.Count;
            ShowCount(owned, isEnough ? DefaultTextColor : BadColor);
            Mode = isEnough ? ItemMode.Enough : ItemMode.NotEnough;
        }
        else
        {
            ShowCount(owned, DefaultTextColor);
            Mode = PlayerItems.Current.CanRemoveItems(Recipe.Components) ? ItemMode.Enough : ItemMode.NotEnough;
        }
    }

    void ShowCount(double count, Color color)
    {
        if (Text != null)
            Text.text = count.ToStringShortened();
        ExtendedChangeColor(color, Text);
    }

    HintData CreateRecipeHint(ItemCraftData recipe)
    {
        var hint = CreateHint(RecipeItemShown.Data);
        if (RecipeItemShown.IsSameType(recipe.Item))
        {
            (hint.icon, hint.items, hint.timer) = (null, recipe.Components, () => RecipeTime);
            hint.flags.Add(HintFlags.TimerStopped);
            if (useBonusTag && (Entry.TagMask & tagFreeSeed) != 0)
                hint.flags.Add(HintFlags.Bonus);
        }
        else if (ItemSources.CanShow(Entry))
            hint.buttons = [ItemSources.CreateButton(RecipeItemShown.Data)];
        return hint;
    }

    void ShowToolHint()
    {
        if (Entry == null)
            return;
        var hint = CreateHint(Entry);
        if (hint.timer == null)
        {
            base.ShowHint();
            return;
        }
        hint.icon = null;
        GUIController.ShowHint(Transform, hint);
    }
}
