namespace Vantor.SDK;

/// <summary>Base of the tables that give a value to the items chosen by category and tags.</summary>
public abstract class ValueByTag
{
    /// <summary>Returns the first entry whose filter accepts the item, or null.</summary>
    public static T GetByItem<T>(T[] values, ItemData item) where T : FilteredValueBase =>
        item == null ? null : Array.Find(values, value => value.Filter.CheckFilter(item));

    protected static void RefreshFilters(IEnumerable<FilteredValueBase> values)
    {
        foreach (var value in values)
            value.Filter.ValidateTagMask();
    }

    public class Filter
    {
        [Category, Description("the categories that pass; empty for all")] public int[] CategoryFilter = [];
        [ItemTagMask, Description("an item needs one of these tags; left out, any tag will do")] public int TagInclude = int.MaxValue;
        [ItemTagMask, Description("an item must have none of these tags")] public int TagExclude;
        [Description("items without any tag pass, too")] public bool IncludeUntagged;

        public bool CheckFilter(ItemData item)
        {
            if (CategoryFilter.Length > 0 && Array.IndexOf(CategoryFilter, item.Category) < 0)
                return false;
            return (item.TagMask == 0 && IncludeUntagged) || ((item.TagMask & TagInclude) > 0 && (item.TagMask & TagExclude) == 0);
        }

        /// <summary>Clears the bits that stand for no tag.</summary>
        public void ValidateTagMask()
        {
            if (ItemDatabase.Instance is var database && database != null)
                (TagInclude, TagExclude) = (database.ValidateTagMask(TagInclude), database.ValidateTagMask(TagExclude));
        }
    }

    public class FilteredValueBase
    {
        public Filter Filter = new();
    }
}
