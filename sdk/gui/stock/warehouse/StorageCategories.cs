/*
 * Decides which items of the database belong to one warehouse tab. An item belongs as soon as one
 * filter accepts it; FilteredItems tests the entries on its first read and keeps the ids. Init
 * must therefore run before that read, because later changes to the masks no longer reach the kept
 * set.
 */
namespace Vantor.SDK;

/// <summary>One tab of goods in a warehouse window.</summary>
public class StorageCategories
{
    [Description("the key of the tab's text")] public string Name = "";
    public Sprite Icon;
    [Description("it lists the items that one of these accepts")] public Filter[] Filters = [new()];
    [Stored, Description("its goods cannot be sold from their cells")] bool blockSell;

    HashSet<int> filteredItems;

    public bool BlockSell => blockSell;

    /// <summary>The ids of all items of the category.</summary>
    public HashSet<int> FilteredItems
    {
        get
        {
            if (filteredItems != null)
                return filteredItems;
            filteredItems = [];
            foreach (var item in ItemDatabase.EnumerateEntries())
                if (IsContained(item))
                    filteredItems.Add(item.ID);
            return filteredItems;
        }
    }

    public bool IsContained(ItemData item) => Array.Exists(Filters, filter => filter.Accepts(item));

    /// <summary>Removes the bits that stand for no tag from the masks.</summary>
    public void Init()
    {
        foreach (var filter in Filters)
        {
            filter.ItemTagInclude = ItemDatabase.Instance.ValidateTagMask(filter.ItemTagInclude);
            filter.ItemTagExclude = ItemDatabase.Instance.ValidateTagMask(filter.ItemTagExclude);
        }
    }

    public class Filter
    {
        /// <summary>
        /// An empty list accepts nothing, so a new filter stays without items until a category is
        /// entered.
        /// </summary>
        [Category, Description("the item categories that it accepts")] public List<int> ItemFilter = [];
        [ItemTagMask, Description("an item needs one of these tags")] public int ItemTagInclude = int.MaxValue;
        [ItemTagMask, Description("an item must have none of these tags")] public int ItemTagExclude;
        [Description("accepts items without any tag")] public bool IncludeUntagged;

        /// <summary>
        /// An untagged item skips both masks, and IncludeUntagged alone decides. For a tagged one
        /// exclusion wins: mask 6 with include 2 passes the first test (6 &amp; 2 = 2), but exclude
        /// 4 still refuses it (6 &amp; 4 = 4).
        /// </summary>
        public bool Accepts(ItemData item) => ItemFilter.Contains(item.Category)
            && (item.TagMask == 0 ? IncludeUntagged : (item.TagMask & ItemTagInclude) > 0 && (item.TagMask & ItemTagExclude) == 0);
    }
}
