namespace Vantor.Game;

/// <summary>Explains a kind of piece: its chain, where it comes from, and what it gives. In buy mode it also sells one.</summary>
public class MergeItemHintWindow : WindowBase, IPriceProvider
{
    /// <summary>The modes of the window's switcher.</summary>
    public enum HintMode
    {
        CommonWithRecipe = 0,
        SourceWithRecipe = 1,
        SourceWithDrop = 2,
        SourceWithRecipeAndDrop = 3,
        CommonWithRecipeAndDrop = 4,
    }

    [Stored, MayBeLeftOut] Image mainIcon;
    [Stored, MayBeLeftOut] Text titleText;
    [Stored, Description("a list of MergeHintItem")] GUIList recipeList;
    [Stored, Description("lists of item cells")] GUIList howToGetList, toolBoxItemList;
    [Stored, Description("its modes follow the order of HintMode")] ModeSwitcher windowSwitcher;
    [Stored, Description("mode 1 in buy mode")] ModeSwitcher buyModeSwitcher;
    [Stored] ItemPrefab priceItem;
    [Stored, MayBeLeftOut] Button buyButton;
    [Stored, Description("lists whole chains for a source, not only its drop table")] bool showEverythingThatSourceCanDrop;
    [Stored, Description("where a piece comes from goes into howToGetList, not into toolBoxItemList")] bool separateToolboxItemList;
    [Stored, Description("sources whose drop table is shown in place of a chain")] List<ElementData> customToolbox = [];
    [Stored, Description("pieces of which only the chain is shown")] List<ElementData> singleElementsOnlyForRecipeShow = [];

    IBoard board;
    ElementData _elementData;

    /// <summary>The list holds what the player lacks, and is null when nothing is lacking.</summary>
    public event Action<IPriceProvider, IReadOnlyList<Item>> OnPriceUpdate;

    Item Product => new(_elementData.Item, 1);

    /// <summary>Opens the hint window, if the scene has one and the piece is not null.</summary>
    public static void Show(IBoard board, ElementData element, bool buyMode = false)
    {
        var window = GetElement<MergeItemHintWindow>();
        if (window != null && board != null && element != null)
            window.Open(board, element, buyMode);
    }

    /// <summary>May be called while the window is open, to turn to another piece.</summary>
    public void Open(IBoard board, ElementData element, bool buyMode)
    {
        Open();
        (this.board, _elementData) = (board, element);
        recipeList.Clear();
        toolBoxItemList.Clear();
        if (howToGetList != null)
            howToGetList.Clear();
        if (element == null)
            return;
        mainIcon.Sprite = element.Icon;
        titleText.text = element.Label;
        ShowPrice(buyMode);
        windowSwitcher.Mode = (int)(element.ElementTemplate.FindToolBox() is { } source ? FillForSource(source) : FillForPiece());
    }

    public void OnRewarded()
    {
        UpdateADResource();
        Close();
    }

    public void UpdateADResource() => OnPriceUpdate?.Invoke(this, PlayerItems.Current.CanRemoveItem(Product) ? null : [Product]);

    protected override void WhenCreated() => buyButton.Clicks.Add(Buy);

    /// <summary>Returns whether there is anything to list.</summary>
    static bool SetupItems(GUIList list, List<ElementData> elements)
    {
        for (var i = 0; list != null && i < elements.Count; i++)
            list.GetItem<ItemPrefab>(i).Init(elements[i].Item, elements[i].Label, true, false);
        return elements.Count > 0;
    }

    HintMode FillForSource(ToolBoxState source)
    {
        var rows = source.BoxDatas.DropSettings;
        List<ElementData> drops = showEverythingThatSourceCanDrop
            ? MergeTools.WhatCanDrop.GetValueOrDefault(_elementData) ?? []
            : [.. rows.Select(static row => row.Element)];
        if (customToolbox.Contains(_elementData))
        {
            SetupItems(howToGetList, drops);
            for (var i = 0; i < rows.Length; i++)
                recipeList.GetItem<MergeHintItem>(i).Init(rows[i].Element, i + 1, rows[i].IsEnable ? ItemMode.Known : ItemMode.Locked, ItemMode.Locked, false);
            return HintMode.SourceWithDrop;
        }
        SetupItems(toolBoxItemList, drops);
        ShowChain();
        return separateToolboxItemList && SetupItems(howToGetList, MergeTools.FindSources(_elementData)) ? HintMode.SourceWithRecipeAndDrop : HintMode.SourceWithRecipe;
    }

    HintMode FillForPiece()
    {
        ShowChain();
        var hasSources = !singleElementsOnlyForRecipeShow.Contains(_elementData)
            && SetupItems(separateToolboxItemList ? howToGetList : toolBoxItemList, MergeTools.FindSources(_elementData));
        return hasSources ? HintMode.CommonWithRecipeAndDrop : HintMode.CommonWithRecipe;
    }

    void ShowChain()
    {
        var chain = board.GetRecipe(_elementData)?.Elements ?? [];
        for (var i = 0; i < chain.Count; i++)
        {
            var isCurrent = chain[i] == _elementData;
            ItemMode ModeOf(ElementData step) => isCurrent || board.ElementWasCreated(step) ? ItemMode.Known : ItemMode.Unknown;
            recipeList.GetItem<MergeHintItem>(i).Init(chain[i], i + 1, ModeOf(chain[i]), i + 1 < chain.Count ? ModeOf(chain[i + 1]) : null, isCurrent);
        }
    }

    void ShowPrice(bool buyMode)
    {
        if (buyModeSwitcher == null)
            return;
        buyModeSwitcher.Mode = buyMode ? 1 : 0;
        if (!buyMode)
            return;
        priceItem.Init(new Item(Item.Gem, GamePricing.ItemPrice(Product)));
        UpdateADResource();
    }

    // It charges the price that it shows, also when the player owns such a piece already.
    void Buy()
    {
        if (!IsOpened)
            return;
        var product = Product;
        Payment.Pay(new Item(Item.Gem, GamePricing.ItemPrice(product)), () =>
        {
            PlayerItems.Current.AddItem(product, SceneObject, ProcessMethod.NoCheck);
            OnRewarded();
        }, null, null, false, board.ParentContext.EntityData.Settings.PaymentTag);
    }
}
