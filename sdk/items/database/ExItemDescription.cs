namespace Vantor.SDK;

/// <summary>Returns an item's description of a given type.</summary>
public static class ExItemDescription
{
    public static void GetDecription(this ItemData item, ItemDescription.Type type, out string text, out Sprite icon) =>
        ItemDescription.GetDecription(item, Find(item, type), out text, out icon);

    public static string GetDecription(this ItemData item, ItemDescription.Type type) => ItemDescription.GetDecription(item, Find(item, type));

    /// <summary>The key of the text.</summary>
    public static string GetDescriptionTag(this ItemData item, ItemDescription.Type type) => Find(item, type).TagFor(item);

    // Designers list only the descriptions that differ from the category's.
    static ItemDescription Find(ItemData item, ItemDescription.Type type) =>
        Array.Find(item.ItemDescriptions, description => description?.TagType == type) ?? new ItemDescription { TagType = type };
}
