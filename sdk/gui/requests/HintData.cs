namespace Vantor.SDK;

/// <summary>The content of a hint. All fields are optional.</summary>
public struct HintData
{
    [Description("what the hint is about")]
    public ItemData targetItem;

    public StringLocale title, description;
    public Sprite icon;
    public string itemsCountFormat;

    [Description("such as the parts of a recipe, or a reward")]
    public ICollection<Item> items;

    public ICollection<ButtonData> buttons;
    public ICollection<HintFlags> flags;

    /// <summary>Returns the clock time to count down to.</summary>
    public Func<long> timer;

    public string timerDescription;
    public List<Item> purchasePrice;
    public Action purchaseAction;
    [Description("places the hint beside its target, or above or below it; None lets the hint choose")] public HintDispalyOption forceViewType;
}
