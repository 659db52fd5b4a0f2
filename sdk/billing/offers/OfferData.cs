namespace Vantor.SDK;

[AssetHome("databases/offers")]
public class OfferData : DatabaseEntry<OfferDatabase, OfferData, OfferSettings>, IComparable<OfferData>
{
    [Stored, Description("the key of its title; left out, its name")] string title = "";
    [Stored, Description("the key of its description")] string description = "";
    [Stored, Description("switched off, it never starts")] bool isActive = true;
    [Stored, Description("offers with a higher priority come first")] int priority;
    [Stored, Description("it starts as soon as its condition becomes true")] bool autoStart;
    [Stored, Description("the offer can start only while this is true")] ICondition condition = new ConditionList();
    [Stored, Description("their class decides the kind of offer")] LimitedOfferOptions options;

    public string Title => string.IsNullOrEmpty(title) ? ObjectName : title;
    public string Description => description;
    public bool IsActive => isActive;
    public int Priority => priority;
    public bool AutoStart => autoStart;
    public ICondition UnlockCondition => condition;
    public LimitedOfferOptions Options => options;

    /// <summary>Higher priorities come first, and then lower ids.</summary>
    public int CompareTo(OfferData other) => other == null ? 1 : priority != other.priority ? other.priority.CompareTo(priority) : ID.CompareTo(other.ID);

    /// <summary>Shows its icon and title, and the mode that is named like it. Each widget may be null.</summary>
    public void Show(Image icon, Text titleText, ModeSwitcher offerSwitcher)
    {
        if (icon != null)
            icon.Sprite = Icon;
        if (titleText != null)
            titleText.text = Title.Localize();
        if (offerSwitcher != null)
            offerSwitcher.Mode = Math.Max(offerSwitcher.ModeIndex(ObjectName), 0);
    }
}
