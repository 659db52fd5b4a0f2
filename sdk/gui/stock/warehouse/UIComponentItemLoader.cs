/*
 * Takes a chosen amount of one good from the inventory and announces it, with the receiving
 * entity, through OnLoadItem. The panel starts when its window opens on an entity of a served
 * type, or through ShowPanel, which finds a receiver itself. A tap reported by the selector sets
 * selectedItem and maxCount, the amount buttons change the selection through ChangeAmount, and
 * both paths end in Refresh, which updates texts and mode. LoadItem checks goods and receiver
 * again, removes the goods and closes the panel.
 */
namespace Vantor.SDK;

/// <summary>A panel in which the player picks a good and an amount, and hands them to a building. The building listens to <see cref="OnLoadItem"/>.</summary>
public class UIComponentItemLoader : SceneComponent, IUIComponentPanel
{
    public enum Mode { Off = 0, Empty = 1, HasItem = 2 }

    [Stored, Description("an ITargetedWindow")] WindowBase uiOwner;
    [Stored, Description("reports taps on the list of goods; may be left out")] ItemPrefabSelector selector;
    [Stored, Description("its modes are Off, Empty and HasItem")] ModeSwitcher modeSwitcher;
    [Stored] Image icon;
    [Stored, MayBeLeftOut] Text itemName, sellPrice;
    [Stored] Text count;
    [Stored, Description("{0} is the amount, {1} the most that may be handed over")] string countPattern = "{0}/{1}";
    [Stored] Button addBtn, remBtn, loadBtn;
    [Stored, MayBeLeftOut] Button minBtn, maxBtn;
    [Stored, Description("the building types that it serves")] EntityData.Reference[] owners = [];

    /// <summary>The most that may be handed over. A handler of <see cref="OnSelectItem"/> may lower it.</summary>
    [NonSerialized] public double maxCount;

    /// <summary>Raised after the goods have left the inventory.</summary>
    public static event Action<EntityBase, Item> OnLoadItem;

    public event Action OnShow;
    public event Action OnHide;
    public event Action OnSelectItem;
    public event Action OnRefresh;

    /// <summary>The picked good with the chosen amount, or null.</summary>
    public Item selectedItem { get; private set; }

    /// <summary>The entity that receives the goods.</summary>
    public EntityBase ent { get; private set; }

    /// <summary>
    /// The switcher's modes must stand in the order of the enum, because the number is passed on as
    /// it is.
    /// </summary>
    public Mode mode
    {
        get => (Mode)modeSwitcher.Mode;
        set => modeSwitcher.Mode = (int)value;
    }

    /// <summary>Does nothing when the player has no working building that could receive goods.</summary>
    public void ShowPanel()
    {
        if (FindReceiver())
            Init();
    }

    public void HidePanel() => DeInit();

    public void Init()
    {
        if (selector != null)
        {
            // Init can run again without a DeInit, as when ShowPanel follows the opening of the
            // window. Removing the handler first keeps one tap from selecting twice.
            selector.OnTap -= SelectItem;
            selector.OnTap += SelectItem;
            selector.Init();
        }
        Clean();
        OnShow?.Invoke();
    }

    /// <summary>
    /// Can run when the panel is already off, for instance when the window closes and the component
    /// is then disabled. OnHide is raised each time, so its listeners must bear repeated calls.
    /// </summary>
    public void DeInit()
    {
        if (selector != null)
        {
            selector.OnTap -= SelectItem;
            selector.DeInit();
        }
        Clean();
        // Has to follow Clean, which sets the mode to Empty.
        mode = Mode.Off;
        OnHide?.Invoke();
    }

    public void Clean()
    {
        selectedItem = null;
        icon.Sprite = null;
        count.text = "";
        itemName.text = "";
        mode = Mode.Empty;
    }

    public void SelectItem(ItemPrefab itemPrefab)
    {
        // A good that the player does not own leaves the present selection as it was.
        if (PlayerItems.Current.GetItem(itemPrefab.Entry) is not { } owned)
            return;
        maxCount = owned.Count;
        // A new Item, so that the amount buttons change this one and not the inventory's value. It
        // starts at 1, or at the whole stock when that is smaller: 0.4 owned gives 0.4, which
        // Refresh shows as Empty.
        selectedItem = new Item(owned.Data, Math.Min(1, maxCount));
        icon.Sprite = owned.Data.Icon;
        itemName.text = owned.Data.ObjectName.Localize();
        Refresh();
        // Raised after the texts are written, so a handler that lowers maxCount has to call
        // Refresh for the label to follow at once.
        OnSelectItem?.Invoke();
    }

    public void Refresh()
    {
        if (selectedItem is null)
            return;
        var amount = selectedItem.Count;
        sellPrice.text = $"{amount * selectedItem.Data.BasicPrice}";
        // With no positive limit the label shows the amount alone.
        count.text = maxCount <= 0 ? amount.ToStringShortened() : string.Format(countPattern, amount.ToStringShortened(), maxCount.ToStringShortened());
        mode = amount >= 1 ? Mode.HasItem : Mode.Empty;
        OnRefresh?.Invoke();
    }

    /// <summary>
    /// Stops when less than one unit is left: with a limit of 4.5, 3 becomes 4 and 4 stays.
    /// SetMaxCount can still reach 4.5.
    /// </summary>
    public void AddItemCount() => ChangeAmount(amount => maxCount - amount >= 1 ? amount + 1 : amount);
    /// <summary>
    /// 2 becomes 1, while 1.5 and 1 stay, so a step down never ends below 1.
    /// </summary>
    public void RemItemCount() => ChangeAmount(static amount => amount >= 2 ? amount - 1 : amount);
    public void SetMinCount() => ChangeAmount(static _ => 1);
    public void SetMaxCount() => ChangeAmount(_ => maxCount);

    public void LoadItem()
    {
        // Kept in a local, because Clean empties selectedItem before the goods are used.
        var goods = selectedItem;
        // Both tests come before anything changes, so a refusal keeps the selection. FindReceiver
        // may also replace ent, when the former receiver has left the map.
        if (!PlayerItems.Current.CanRemoveItem(goods) || !FindReceiver())
            return;
        Clean();
        // Listeners hear only of goods that were really removed; the panel closes in either case.
        if (PlayerItems.Current.RemoveItem(goods, null, DisplayType.Hidden))
            OnLoadItem?.Invoke(ent, goods);
        DeInit();
    }

    protected override void WhenCreated()
    {
        if (uiOwner is not ITargetedWindow)
            return;
        uiOwner.OnThisOpened += OnOpen;
        uiOwner.OnThisClosed += DeInit;
        mode = Mode.Off;
        addBtn.Clicks.Add(AddItemCount);
        remBtn.Clicks.Add(RemItemCount);
        loadBtn.Clicks.Add(LoadItem);
        minBtn.Clicks.Add(SetMinCount);
        maxBtn.Clicks.Add(SetMaxCount);
    }

    protected override void WhenDisabled() => DeInit();

    protected override void WhenDestroyed()
    {
        if (uiOwner is not ITargetedWindow)
            return;
        uiOwner.OnThisOpened -= OnOpen;
        uiOwner.OnThisClosed -= DeInit;
    }

    void OnOpen()
    {
        // The window's list can hold null, hence the first test. Without an entity of a served
        // type the panel is not started.
        var target = ((ITargetedWindow)uiOwner).GetTargets().Find(entity => entity != null && Array.Exists(owners, type => type.ID == entity.EntityData.ID));
        if (target == null)
            return;
        ent = target;
        Init();
    }

    /// <summary>Keeps the last receiver while it is on the map, and otherwise looks for another one.</summary>
    bool FindReceiver()
    {
        var entities = PlayerEntities.Current.GetEntities();
        if (entities.Contains(ent))
            return true;
        foreach (var type in owners)
        {
            // The order of owners is the order of preference. A type without a working building
            // leaves ent null, and the next type is tried.
            ent = entities.Find(entity => EntitySpySwitcher.IsWorking(entity, type));
            if (ent != null)
                return true;
        }
        return false;
    }

    void ChangeAmount(Func<double, double> change)
    {
        if (selectedItem is null)
            return;
        // Changes the selected Item itself, so LoadItem later takes exactly this amount.
        selectedItem.Count = change(selectedItem.Count);
        Refresh();
    }
}
