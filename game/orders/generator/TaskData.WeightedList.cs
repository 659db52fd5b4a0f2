/*
 * Turns a designer's groups into a line of weighted entries, on which a random point picks an
 * item. ParseListCached builds the line and shares it for a few seconds; ParseList copies it for
 * callers that consume. Such a caller passes each drawn entry to Use, which takes the draw off the
 * group and the limits and rebuilds the line from what is left. Append keeps the entries back to
 * back, which the search in FindRandom relies on.
 */
namespace Vantor.Game;

public partial class TaskData
{
    /// <summary>Groups of items from which a generator draws.</summary>
    public class WeightedList
    {
        const int CacheSeconds = 3;

        [Description("items that the player cannot make yet are left out")] public bool CheckItemLevels = true;
        public List<WeightedItems> SourceList = [];
        [Description("limits that hold across the groups")] public List<Limitation> Limitations = [];

        long lastCalculation = -1;
        int lastProfile;
        ParsedList lastList;

        public static bool CanBeProduced(ItemData _item) => _item.CanBeProduced(Player.Current);

        /// <summary>Draws by weight, and consumes nothing. Returns null for an empty list.</summary>
        public static WeightedItem FindRandom(ParsedList _cache)
        {
            var entries = _cache.List;
            if (entries.Count == 0)
                return null;
            // Weights 1 and 3 lie at 0 to 1 and 1 to 4. A fraction of 0.2 gives the point 0.8 and
            // the first entry; 0.25 gives 1 and the second, since a right border belongs to the
            // next entry. A point at the very end still yields the last one.
            var point = _cache.MaxWeight * Dice.Fraction;
            int low = 0, high = entries.Count - 1;
            while (low < high)
            {
                var middle = (low + high) / 2;
                if (point >= entries[middle].WeightRight)
                    low = middle + 1;
                else
                    high = middle;
            }
            return entries[low];
        }

        /// <summary>
        /// An item that is in several groups gives the entry of the first.
        /// </summary>
        public static WeightedItem Find(ParsedList _cache, ItemData _item) => _cache.List.Find(entry => entry.Item == _item);

        public ItemData FindRandom(Expression _weightFormula) => FindRandom(ParseListCached(_weightFormula))?.Item;
        public WeightedItem Find(ItemData _item, Expression _weightFormula) => Find(ParseListCached(_weightFormula), _item);

        public double GetTotalWeight(Expression _weightFormula, List<Expression.Arg> _customArguments = null) =>
            ParseListCached(_weightFormula, _customArguments).MaxWeight;

        /// <summary>Returns the items of all groups, also of those above the player's level.</summary>
        public List<ItemData> GetItems()
        {
            var found = new List<ItemData>();
            foreach (var group in SourceList)
                found.AddRange(ItemsOf(group));
            return found;
        }

        /// <summary>Returns a copy that the caller may consume.</summary>
        public ParsedList ParseList(Expression _weightFormula, List<Expression.Arg> _customArguments = null) =>
            new(ParseListCached(_weightFormula, _customArguments));

        /// <summary>Returns a shared list that must not be changed. For three seconds it is the same, whatever the formula and arguments.</summary>
        public ParsedList ParseListCached(Expression _weightFormula, List<Expression.Arg> _customArguments = null)
        {
            // The lower bound drops the list when the clock has gone back, and the profile number
            // drops it around a load.
            if (lastList != null && lastProfile == profileNumber && Clocks.time - lastCalculation is >= 0 and <= CacheSeconds)
                return lastList;
            var parsed = new ParsedList { Limitations = Limitations.ConvertAll(static limit => new LimitationParsed(limit, limit.GetItems())) };
            foreach (var group in SourceList)
            {
                if (ReferenceLevel < group.minLevel)
                    continue;
                foreach (var item in ItemsOf(group))
                {
                    // Without a formula the group's weight counts. Custom arguments go past the
                    // cache of CalculateWeight, whose keys do not include them.
                    var weight = _weightFormula?.IsDefined() != true ? group.Weight
                        : _customArguments == null ? CalculateWeight(_weightFormula, item, group)
                        : CalculateWeightWithArguments(_weightFormula, item, group, _customArguments);
                    // A NaN or infinite weight would spoil the borders of the entries after it.
                    // What is left out here cannot be found by Find either.
                    if (weight > 0 && double.IsFinite(weight))
                        parsed.Append(new WeightedItem { Item = item, SourceList = group, Weight = weight, MaxCount = group.MaxCount });
                }
            }
            (lastCalculation, lastProfile) = (Clocks.time, profileNumber);
            return lastList = parsed;
        }

        List<ItemData> ItemsOf(WeightedItems group) => CheckItemLevels ? group.GetItems().FindAll(CanBeProduced) : group.GetItems();

        /// <summary>Limits the draws of items with some tags.</summary>
        public class Limitation
        {
            [Description("the most draws; L is the player's level")] public ExpressionSavedArgs MaxCount = new("1");
            [ItemTagMask, Description("items with these tags are included")] public int TagMask = -1;
            [ItemTagMask, Description("items with these tags are left out")] public int TagMaskNegate;
            [Description("the item databases in which tags are searched; empty means the game's own")] public string[] generateFrom = [];

            public List<ItemData> GetItems() => ItemDatabase.GetByTagFrom(generateFrom, TagMask, TagMaskNegate);
        }

        public class LimitationParsed(Limitation owner, List<ItemData> items)
        {
            public readonly Limitation Owner = owner;
            public readonly List<ItemData> Items = items;

            /// <summary>The draws that are left.</summary>
            public double MaxCount = owner.MaxCount.Evaluate(new("L", ReferenceLevel));
        }

        /// <summary>The items that can be drawn now. They lie back to back on a line from 0 to the total weight.</summary>
        public class ParsedList
        {
            public List<WeightedItem> List = [];
            public List<LimitationParsed> Limitations = [];
            public double MaxWeight;

            public ParsedList() { }

            public ParsedList(ParsedList source)
            {
                // Use and Append write to entries, so the copy needs its own. Its limits start
                // again from their formulas at the current level, not from the counts left in the
                // source; their item lists are shared and only read.
                MaxWeight = source.MaxWeight;
                List = source.List.ConvertAll(static entry => entry.Clone());
                Limitations = source.Limitations.ConvertAll(static limit => new LimitationParsed(limit.Owner, limit.Items));
            }

            /// <summary>Counts a draw, and removes the entries that can no longer be drawn.</summary>
            public void Use(WeightedItem _item)
            {
                foreach (var limit in Limitations)
                    if (limit.Items.Contains(_item.Item))
                        limit.MaxCount--;
                // MaxCount belongs to the group, so all its entries go down together. With 2 and
                // no duplicates, drawing wheat removes wheat and leaves corn one draw.
                foreach (var entry in List)
                    if (entry.SourceList == _item.SourceList)
                        entry.MaxCount--;
                // Without duplicates only this entry goes; the same item in another group can
                // still be drawn.
                var left = List.FindAll(entry => entry.MaxCount >= 1 && (entry != _item || entry.SourceList.AllowDuplicates) && !IsLimited(entry.Item));
                // They close the gaps in the line.
                (List, MaxWeight) = ([], 0);
                left.ForEach(Append);
                // Spent limits may go only after the filter above, which needs them to bar their
                // items.
                Limitations.RemoveAll(static limit => limit.MaxCount <= 0);
            }

            /// <summary>
            /// Overwrites the borders of the entry, so they are right only for the line it was last
            /// appended to.
            /// </summary>
            internal void Append(WeightedItem entry)
            {
                entry.WeightLeft = MaxWeight;
                entry.WeightRight = MaxWeight += entry.Weight;
                List.Add(entry);
            }

            /// <summary>
            /// Fractions round up: a limit of 1.5 falls to 0.5, which is still open, and the second
            /// draw takes it to -0.5.
            /// </summary>
            bool IsLimited(ItemData item) => Limitations.Exists(limit => limit.MaxCount <= 0 && limit.Items.Contains(item));
        }
    }
}
