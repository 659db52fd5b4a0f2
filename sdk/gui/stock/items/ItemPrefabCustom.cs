namespace Vantor.SDK;

/// <summary>An item cell with named modes, which offers its item to binders: `interface/named-cell`.</summary>
public class ItemPrefabCustom : ItemPrefab
{
    [Stored, MayBeLeftOut] protected ModeSwitcher modeSwitcher;
    [Stored, MayBeLeftOut, Description("shows the item's name")] Text itemName;
    [Stored, Description("a count of 1 is not shown")] bool showIfMoreThanOneItem;

    public BDItem Item { get; } = new();
    public ItemData ItemData => Entry;
    public string ItemText => Text.text;

    /// <summary>In the mask, {0} is the amount and {1} the count that the player owns.</summary>
    public virtual void Init(IItem item, string mode = "")
    {
        Item.Value = item;
        var data = item?.Data;
        var isCounted = item != null && (!showIfMoreThanOneItem || item.Count > 1);
        Show(data, isCounted ? ApplyMask(Format(item.Count), Format(OwnedCount(data))) : "", mode);
    }

    public void Init(ItemData itemData, string text, string mode = "") => Show(itemData, ApplyMask(text ?? ""), mode);

    /// <summary>An empty or unknown name selects the first mode.</summary>
    public void SetMode(string mode)
    {
        modeSwitcher.ResetMode();
        if (string.IsNullOrEmpty(mode) || !modeSwitcher.SetMode(mode))
            modeSwitcher.Mode = 0;
    }

    protected override void ApplyDataContext(object _data)
    {
        if (_data is IItem item)
            Init(item, "");
        else
            base.ApplyDataContext(_data);
    }

    static string Format(double count) => count.ToString(CultureInfo.InvariantCulture);

    void Show(ItemData data, string text, string mode)
    {
        Init(data == null ? null : data.Icon, data, text, false);
        itemName.text = data == null ? "???" : data.Label;
        SetMode(mode);
    }
}
