namespace Vantor.Game;

/// <summary>A cell of the shop. Its button buys, and so does a drag out of the list.</summary>
public partial class ShopItem : GUIItem, IViewModel, IPooledScrollPanelItem
{
    public enum Modes : byte
    {
        Free = 0,
        Ready = 1,
        NeedLevel = 2,
        BoughtOut = 3,
        Hidden = 4,
        NeedParent = 5,
        InStorage = 6,
    }

    public enum SelectedMode : byte
    {
        Default = 0,
        Selected = 1,
    }

    const float PopInTime = 0.2f;

    [Stored] bool buyByDrag = true;

    [Stored, Description("the player confirms the place after a drag too; otherwise letting go buys")]
    bool confirmAfterDrag;

    [Stored] bool showHintOnHighlight;
    [Stored, MayBeLeftOut] SceneObject newBadge;

    [Stored, Description("follows the pointer during a drag")]
    Transform dragger;

    [Stored, Description("where the hint is attached; left out, the cell")]
    RectTransform hintPosition;

    ShopItemInfo info;
    ShopWindow window;

    /// <summary>Raised with the entity that the player now carries, and whether its place has to be confirmed.</summary>
    public static event Action<EntityBase, bool?> OnCreateBuilder = static (entity, showConfirm) => OnSetBuyEntity?.Invoke(entity.EntityData, showConfirm == false);

    /// <summary>The older form of <see cref="OnCreateBuilder"/>. Its flag is true when nothing is asked.</summary>
    public static event Action<EntityData, bool> OnSetBuyEntity;

    public BDSprite Icon { get; } = new();
    public BDItem Price { get; } = new();
    public BDString Name { get; } = new();
    public BDString CountText { get; } = new();
    public BDString NeedLevelText { get; } = new();

    /// <summary>Names the building that has to be built first.</summary>
    public BDString NeedParentText { get; } = new();

    /// <summary>The time of the construction; empty when there is none.</summary>
    public BDString TimeText { get; } = new();

    /// <summary>What it costs besides the price on its button, or what the next one will cost, for a <see cref="SpriteText"/>.</summary>
    public BDString CostText { get; } = new();

    public BDAction ShowInfo { get; } = new();
    public BDAction Select { get; } = new();
    public BDAction Buy { get; } = new();
    public BDEnum<Modes> Mode { get; } = new();
    public BDEnum<SelectedMode> Selected { get; } = new();
    public BDBool IsHighlighted { get; } = new();
    public BDBool IsActive { get; } = new();

    public EntityData entity => info?.Data;

    public object Data
    {
        get => info;
        set => info = (ShopItemInfo)value;
    }

    public void OnShow()
    {
        Selected.Value = SelectedMode.Default;
        Init(info);
        if (buyByDrag)
            TweenScaleMulti.Begin(dragger.SceneObject, PopInTime, Vector3.One, new(0.1f), new(1.1f), Vector3.One);
    }

    public void OnHide()
    {
        Selected.Value = SelectedMode.Default;
        Deinit();
    }

    public void Init(ShopItemInfo entry)
    {
        Init();
        info = entry;
        Transform.LocalScale = Vector3.One;
        ResetDragger();
        Icon.Value = entry.Data.IconGUI;
        Name.Value = entry.Name;
        Price.Value = entry.Price;
        CountText.Value = entry.FromStorage ? entry.StoredCount.ToString() : entry.CountText ?? "";
        newBadge.SetActive(entry.IsNew);
        window = ShopWindow.instance;
        window.OnItemSelect -= CheckSelectionMode;
        window.OnItemSelect += CheckSelectionMode;
        Mode.Value = entry.Mode;
        ShowTerms(entry);
        IsActive.Value = GetIsActive();
        IsHighlighted.Value = entry.IsHighlighted;
        if (entry.IsHighlighted && showHintOnHighlight)
            ShowHint();
    }

    public override void Deinit()
    {
        base.Deinit();
        if (window != null)
            window.OnItemSelect -= CheckSelectionMode;
    }

    public bool GetIsActive() => Mode.Value is Modes.Free or Modes.Ready or Modes.InStorage;

    public void CheckSelectionMode(ShopItem selected) => Selected.Value = selected == this ? SelectedMode.Selected : SelectedMode.Default;

    public void ShowHint() => window.HintShow(entity, hintPosition != null ? hintPosition : (RectTransform)Transform);

    /// <summary>Closes the shop and gives the player the entity to place. Without the money for it, the bank opens.</summary>
    public void BuyEntity(bool? showConfirm = null)
    {
        // The cell can still be tapped while the window plays its closing.
        if (!IsActive.Value || !window.IsOpened)
            return;
        var (entry, fromPointer) = (info, IsDragging);
        if (!entry.FromStorage && !ShoppingController.CheckMoney(entry.Data, entry.Price))
            return;
        window.Close();
        var created = ShoppingController.CreateDraggable(entry.Data, !entry.FromStorage, showConfirm, fromPointer, entry.Tag);
        OnCreateBuilder?.Invoke(created, showConfirm);
    }

    protected override void WhenCreated()
    {
        ShowInfo.Value = ShowHint;
        Buy.Value = () => BuyEntity(true);
        Select.Value = () => window.OnItemClick(this);
    }

    void ShowTerms(ShopItemInfo entry)
    {
        var mode = Mode.Value;
        var pack = mode switch
        {
            Modes.Free or Modes.Ready or Modes.NeedParent => entry.Pack,
            Modes.NeedLevel => new EntityBuildDataInstance(entry.ClosestPack, entry.OwnedCount),
            _ => null,
        };
        NeedLevelText.Value = mode == Modes.NeedLevel ? entry.GetNeedLevelText() : "";
        NeedParentText.Value = mode == Modes.NeedParent && pack?.Parent is { } parent ? Language.Get("shop_needs", [parent.ObjectName.Localize()]) : "";
        TimeText.Value = pack is { time: > 0 } ? Language.SecToTime(pack.time) : "";

        List<Item> costs = [.. pack?.FinalizePrice ?? []];
        var isPriceOnButton = GetIsActive();
        if (pack != null && !isPriceOnButton)
            costs.Insert(0, pack.Item);
        var text = string.Join("  ", costs.ConvertAll(static cost => $":{cost.Name}: {cost.Label}"));
        CostText.Value = !isPriceOnButton ? text : costs.Count > 0 ? "+ " + text
            : mode == Modes.Ready && entry.NextPrice is { } next ? Language.Get("shop_then", $":{next.Name}: {next.Label}") : "";
    }
}
