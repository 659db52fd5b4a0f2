namespace Vantor.Game;

public partial class TaskData
{
    public abstract class WeightedItemBase
    {
        [Description("how likely each of its items is drawn, compared with others")] public double Weight = 1;
        [Description("the most draws from this group for one order")] public short MaxCount = 1;
        [Description("values that formulas see for its items, such as `N 4`")] public List<Expression.Arg> Arguments = [];

        /// <summary>In a parsed list, the entry covers the weight line from the left value up to, but without, the right one.</summary>
        [NonSerialized] public double WeightLeft, WeightRight;

        public abstract List<ItemData> GetItems();
    }

    /// <summary>A group of items in a designer's list.</summary>
    public class WeightedItems : WeightedItemBase
    {
        [Description("the player's level from which it takes part")] public int minLevel = 1;
        [Description("how much of an order's size one draw takes")] public float Size = 1;
        public QuestRewardVisibility Visibility = QuestRewardVisibility.Normal;
        [Description("an item can be drawn again for the same order")] public bool AllowDuplicates;
        [Description("items by name, or `{ TagMask: crop }` for all with those tags")] public List<TagItem> Items = [];
        [Description("the item databases in which tags are searched; empty means the game's own")] public string[] generateFrom = [];

        public override List<ItemData> GetItems()
        {
            var found = new List<ItemData>();
            foreach (var member in Items ?? [])
                if (member.IsTagMode)
                    found.AddRange(ItemDatabase.GetByTagFrom(generateFrom, member.TagMask, member.TagMaskNegate));
                else
                    found.Add(member.Item);
            return found;
        }
    }

    /// <summary>One item, or all items that have some tags and lack others.</summary>
    public class TagItem : IMadeFromText
    {
        [Stored("Item")] ItemData.Reference item;
        [ItemTagMask, Description("items with these tags are included")] public int TagMask = -1;
        [ItemTagMask, Description("items with these tags are left out")] public int TagMaskNegate;

        public ItemData Item
        {
            get => item;
            set => item = value;
        }

        public bool IsTagMode => Item == null;

        void IMadeFromText.MakeFromText(string text) => item = (int)new IdAttribute(typeof(ItemDatabase)).Read(text);
    }

    /// <summary>One item of a parsed list. Its MaxCount is the number of draws that its group has left.</summary>
    public class WeightedItem : WeightedItemBase
    {
        public WeightedItems SourceList;
        public ItemData Item;

        public override List<ItemData> GetItems() => [Item];

        public WeightedItem Clone() => (WeightedItem)MemberwiseClone();
    }
}
