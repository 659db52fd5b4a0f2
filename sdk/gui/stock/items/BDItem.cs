namespace Vantor.SDK;

/// <summary>An amount for binders, with its parts. As a flag it says whether there is an amount above 0.</summary>
public class BDItem : BindingDataType<IItem>, IBindingDataType<bool>
{
    Action markDirty;

    public BDItem() : this(new Item()) { }

    public BDItem(IItem item) : base(item) => BindParts();

    public BDItem(Func<IItem> getter) : base(getter) => BindParts();

    public BDSprite Icon { get; } = new();

    /// <summary>The key of the item's name.</summary>
    public BDString Name { get; } = new();

    public BDNumber Count { get; } = new();

    /// <summary>Whether the player owns the amount. It follows the inventory.</summary>
    public BDBool IsEnough { get; } = new();

    /// <summary>For the number of a price: red while the player owns too few.</summary>
    public BDColor PriceColor { get; } = new();

    /// <summary>How many the player owns. It follows the inventory.</summary>
    public BDNumber InStorage { get; } = new();

    bool IBindingDataType<bool>.Value
    {
        get => Value is { Count: > 0 } item && item.Data != null;
        set { }
    }

    protected override bool IsEquals(IItem _previous, IItem _value) => _previous == null || _value == null ? _previous == _value
        : _previous.id == _value.id && Math.Abs(_previous.Count - _value.Count) < 0.5;

    protected override void OnSubscribed()
    {
        PlayerItems.OnGlobalItemsUpdate += OnItemsUpdate;
        Player.OnLoaded += OnLoaded;
    }

    protected override void OnUnsubscribed()
    {
        PlayerItems.OnGlobalItemsUpdate -= OnItemsUpdate;
        Player.OnLoaded -= OnLoaded;
    }

    void BindParts()
    {
        BindNested(Icon, static item => item?.Icon);
        BindNested(Name, static item => item == null ? "NULL ()" : Item.NameOf(item.Data, item.id));
        BindNested(Count, static item => item?.Count ?? 0);
        BindNested(IsEnough, static item => PlayerItems.Current == null || PlayerItems.Current.CanRemoveItem(item), ref markDirty);
        BindNested(PriceColor, static item => PlayerItems.Current == null || PlayerItems.Current.CanRemoveItem(item) ? GUIItem.StandartColor : GUIItem.BadColor,
            ref markDirty);
        BindNested(InStorage, static item => item == null || PlayerItems.Current == null ? 0 : PlayerItems.Current.ItemCount(item.id), ref markDirty);
    }

    void OnItemsUpdate(int id, double count, SceneObject source)
    {
        if (id == Value?.id)
            markDirty();
    }

    void OnLoaded(Player player, bool isFirstLoad) => markDirty();
}
