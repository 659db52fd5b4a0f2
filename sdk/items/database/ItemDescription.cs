namespace Vantor.SDK;

/// <summary>A text about an item, with a picture.</summary>
public class ItemDescription
{
    public enum Type : byte
    {
        /// <summary>What the item is.</summary>
        info = 0,
        /// <summary>Where it comes from or what it is for.</summary>
        info_use = 1,
    }

    /// <summary>The usual keys, by type.</summary>
    public static readonly string[] Defaults = ["{0}_" + nameof(Type.info), "{0}_" + nameof(Type.info_use)];

    /// <summary>Finds the building that makes the item with an id. The production code sets it.</summary>
    public static Func<int, DatabaseEntry> GetParentEntry;

    public Type TagType;

    [Description("the key of the text, in which {0} is the item's name and {1} its producer's; empty for the category's")]
    public string Tag = "";

    [Description("left out: the category's, the producer's or the item's own picture")]
    public Sprite Icon;

    string cachedTag;
    Sprite cachedIcon;

    /// <summary>In the text, {0} becomes the item's name for players and {1} its producer's.</summary>
    public static void GetDecription(ItemData item, ItemDescription description, out string text, out Sprite icon)
    {
        var parent = GetParentEntry?.Invoke(item.ID);
        text = parent == null ? Language.Get(description.KeyFor(item), item.Label) : Language.Get(description.KeyFor(item), item.Label, parent.Label);
        if (description.cachedIcon == null)
        {
            var inherited = description.DefaultFor(item)?.Icon;
            description.cachedIcon = description.Icon != null ? description.Icon
                : inherited != null ? inherited
                : parent != null ? parent.Icon : item.Icon;
        }
        icon = description.cachedIcon;
    }

    public static string GetDecription(ItemData item, ItemDescription description)
    {
        GetDecription(item, description, out var text, out _);
        return text;
    }

    internal static ItemDescription[] CreateAll(bool withDefaultTags) =>
        Array.ConvertAll(Enum.GetValues<Type>(), type => new ItemDescription { TagType = type, Tag = withDefaultTags ? Defaults[(int)type] : "" });

    /// <summary>The key with the item's name filled in.</summary>
    internal string TagFor(ItemData item)
    {
        var tag = !string.IsNullOrEmpty(Tag) ? Tag : DefaultFor(item)?.Tag ?? Defaults[(int)TagType];
        return tag.Replace("{0}", item.ObjectName);
    }

    string KeyFor(ItemData item)
    {
        if (cachedTag != null)
            return cachedTag;
        var parent = GetParentEntry?.Invoke(item.ID);
        return cachedTag = parent == null ? TagFor(item) : TagFor(item).Replace("{1}", parent.ObjectName);
    }

    ItemDescription DefaultFor(ItemData item) => Array.Find(item.Settings.DefaultDescriptions, other => other?.TagType == TagType);
}
