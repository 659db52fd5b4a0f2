namespace Vantor.SDK;

/// <summary>What a hint tells. All of it may be left out.</summary>
public struct HintData
{
    /// <summary>What the hint is about.</summary>
    public ItemData targetItem;

    public StringLocale title, description;
    public Sprite icon;
    public string itemsCountFormat;

    /// <summary>Such as the parts of a recipe, or a reward.</summary>
    public ICollection<Item> items;

    public ICollection<ButtonData> buttons;
    public ICollection<HintFlags> flags;

    /// <summary>Tells the second of the clock to count down to.</summary>
    public Func<long> timer;

    public string timerDescription;
    public List<Item> purchasePrice;
    public Action purchaseAction;
    public HintDispalyOption forceViewType;
}
