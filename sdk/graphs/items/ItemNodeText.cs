namespace Vantor.SDK;

/// <summary>The titles of the graph nodes that deal with items.</summary>
static class ItemNodeText
{
    /// <summary>Returns the item's name, or the text of where its id comes from when there is no such item.</summary>
    public static string Label(int id, object source) => ItemDatabase.Get(id) is var item && item != null ? item.ObjectName : source.ToString();

    public static string Change(string label, double count) =>
        $"{(count >= 0 ? "Add" : "Remove")} {label}{(Math.Abs(count) > 1 ? " x " + Math.Abs(count).ToStringShortened() : "")}";
}
